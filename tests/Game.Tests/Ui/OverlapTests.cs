/*
 * Opens notes and windows on screens of several shapes and compares the rectangles of what is
 * drawn. Each case starts with Arrive, which sets the screen size and lets the game settle.
 * AreasOf then turns a scene object into the areas of its graphics, and the tests look for
 * overlaps among these.
 */
using System.Numerics;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Objects;
using Keepshore.Game.Characters.Hints;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Inventory.Windows;
using Keepshore.Game.Progression.Days;
using Keepshore.Game.Services;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Localization;
using Keepshore.Playtest.Players;
using Xunit;

namespace Keepshore.Game.Tests.Ui;

/// <summary>Notes and titles leave the panels that are always visible in view, and each other, in windows of all shapes.</summary>
public sealed class OverlapTests : IDisposable
{
    /// <summary>
    /// xUnit creates the class anew for each row of data, so each screen shape gets a game of its
    /// own.
    /// </summary>
    private readonly GameFixture _game = new(stage: PreparedGame.SecondChapter);

    [Theory]
    [InlineData(1280, 720)]
    [InlineData(1280, 800)]
    [InlineData(1920, 1080)]
    [InlineData(900, 700)]
    public void NotesCoverNeitherPanelsNorEachOther(int width, int height)
    {
        Arrive(width, height);
        var (help, hint, note) = (_game.Get<UiJoystickTutorialView>(), _game.Get<UiHintsView>().hintSimpleNotificationView,
            _game.Get<ProjectObjects>().uiAdvertCorner);
        // The three notes are shown together, since they can only be compared with each other
        // while all of them have their place.
        _game.Get<IUiJoystickTutorialViewPresenter>().ActivateScreenHelp(null);
        _game.Get<UiHintsViewPresenter>().ShowSimpleHint(_game.Get<ILocalizationProvider>().Get("hint_chop"));
        note.ShowAnimation(null);
        _game.Wait(1);
        var parts = new[] { help.Body, hint.Body, note.Body }.Select(body => _game.Loop.Canvases.AreaOf(body)).ToList();
        // The notes take the indexes 0 to 2, and the panels follow from 3 on.
        parts.AddRange(AreasOf(_game.Get<IUiCanvasProvider>().Canvas.Object.FindNamed("Panels")!));
        // Each note is compared only with what comes after it, so each pair is checked once: at i
        // = 1, the hint meets the advert note and the panels. Panels aren't compared with one
        // another.
        for (int i = 0; i < 3; i++)
            Assert.DoesNotContain(parts.Skip(i + 1), other => other.Overlaps(parts[i]));
    }

    /// <summary>The player reads there what a window gives him or takes.</summary>
    [Theory]
    [InlineData(1280, 720)]
    [InlineData(1280, 800)]
    [InlineData(1920, 1080)]
    [InlineData(900, 700)]
    public void TitlesLeaveTheCountersInView(int width, int height)
    {
        Arrive(width, height);
        var counters = AreasOf(_game.Get<UiPlayerResourcesView>().Object.FindNamed("Important")!);
        // With no counters, the overlap check below would pass without testing anything.
        Assert.NotEmpty(counters);
        foreach (var open in (Action[])
        [
            () => _game.Give("Experience", 1000), () => _game.Get<UiCharacterUpgradeViewPresenter>().Open(),
            () => _game.Get<IUiDailyActivityViewPresenter>().Open(),
        ])
        {
            open();
            // The experience opens its window only some time later, so the test waits for whatever
            // window takes the focus.
            _game.StepUntil(() => _game.Loop.Canvases.FocusHolder is not null, "the window");
            _game.Wait(1);
            var window = _game.Loop.Canvases.FocusHolder!.Object;
            var title = AreasOf(window.FindNamed("Title")!);
            Assert.DoesNotContain(title, part => part.OverlapsAny(counters));
            // One step back may not be enough to leave all windows. If one stayed open, the next
            // round would take it for its own window.
            while (_game.Loop.Canvases.FocusHolder is not null)
            {
                _game.Loop.Canvases.Presses.Back.Go();
                _game.Wait(1);
            }
        }
    }

    public void Dispose() => _game.Dispose();

    private void Arrive(int width, int height)
    {
        // The size comes first, so that the game already arrives on a screen of this shape.
        _game.Loop.Screen.Size = new Vector2(width, height);
        _game.Arrive();
        _game.Wait(2);
    }

    private List<Area> AreasOf(SceneObject item)
    {
        var areas = new List<Area>();
        _game.Loop.Canvases.CollectGraphicAreas(item, areas);
        return areas;
    }
}
