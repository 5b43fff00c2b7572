/*
 * Checks the scripted player against a whole game in debug mode. xUnit creates the class anew for
 * each test, so each one gets its own game and disposes of it. The tests first arrive in the
 * level, then let the player find views, press controls, count entities or push the stick. Where a
 * check must fail, they expect a ScriptException and mostly compare its text, since that text is
 * what tells the reader of a script what went wrong.
 */
using System.Numerics;
using Keepshore.Engine.Loop;
using Keepshore.Game.Characters;
using Keepshore.Game.Ecs;
using Keepshore.Game.Progression.Levels;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Shell.Settings;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Localization;
using Keepshore.Playtest.Harness;
using Keepshore.Playtest.Scenarios.Shell;
using Xunit;

namespace Keepshore.Game.Tests.Playtest;

public sealed class ScriptedPlayerTests : IDisposable
{
    private readonly GameFixture _game = new(isDebug: true);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void AScriptPressesByNamesAndSeesWhichViewIsOpen()
    {
        var player = _game.Player;
        _game.Arrive();
        player.AssertViewInactive<UiSettingsView>();
        player.Press("UiSettingsOpenView/Settings");
        player.AssertViewActive<UiSettingsView>();
        Assert.Throws<ScriptException>(() => player.AssertViewInactive<UiSettingsView>());
        player.AssertViewInactive<UiLoadingView>(projectScope: true);
        // The loading view belongs to the project, not to the scene. Without projectScope the
        // player does not find it and throws, although the view is inactive.
        Assert.Throws<ScriptException>(() => player.AssertViewInactive<UiLoadingView>());
        // Hidden objects don't match a name.
        Assert.Equal("Operation timed out (2s): ObjectAppeared(UiShopView)", Assert.Throws<ScriptException>(() => player.Press("UiShopView")).Message);
        // The name is found, but it belongs to a plain button, so the fault must name the missing
        // Toggle.
        Assert.Contains("Toggle", Assert.Throws<ScriptException>(() => player.PressToggle("UiSettingsOpenView/Settings")).Message);
    }

    [Fact]
    public void AScriptChecksEntities()
    {
        _game.Arrive();
        var player = _game.Player;
        // There is no offer yet, only the entity that observes all offers.
        player.AssertEntityMatch<OfferEntity>("offers").SetCount(1).Build();
        // A timeout of 0 means that the count and the match must hold at once, without waiting for
        // the game to change.
        player.AssertEntityMatch<GameEntity>("things of the island").SetCount(static count => count > 20)
            .SetEntityMatch(static entity => entity.IsEnabled).SetTimeout(0).Build();
        // The two faults differ in their cause: here the entities fail the match, below their
        // number is wrong and the text gives the actual count. The second has no timeout set and
        // so waits for 2 seconds first.
        var fault = Assert.Throws<ScriptException>(() => player.AssertEntityMatch<GameEntity>("castles").SetCount(1)
            .SetEntityMatch(static entity => entity.HasTownHall).SetTimeout(0).Build());
        Assert.Equal("[EntityMatchCase] Failed: EntityMatch(castles : Unexpected entity match case)", fault.Message);
        fault = Assert.Throws<ScriptException>(() => player.AssertEntityMatch<OfferEntity>("offers").SetCount(3).Build());
        Assert.Equal("Operation timed out (2s): EntityMatch(offers : Unexpected count case, actual count: 1)", fault.Message);
    }

    [Fact]
    public void AfterLoadingTheSaveAgainTheStickMovesInEachDirection()
    {
        _game.Arrive();
        var pushes = new List<Vector2>();
        // This player has its own step callback, which also watches the stick after each step of
        // the game.
        MoveTest.Test(new ScriptedPlayer(_game.Loop, CharactersHelper.MainPlayerTag, () =>
        {
            _game.Step();
            // Only changes are noted, however many steps a push lasts. The first value is taken in
            // any case, so the list begins with the stick at rest and ends there once the finger
            // is lifted.
            if (pushes.Count == 0 || pushes[^1] != _game.Loop.Input.Stick)
                pushes.Add(_game.Loop.Input.Stick);
        }), _game.Get<LevelSwitch>());
        Assert.Equal([default, Vector2.UnitY, -Vector2.UnitY, Vector2.UnitX, -Vector2.UnitX, default], pushes);
    }

    [Fact]
    public void WindowsAreTranslatedWithoutAGame()
    {
        _game.Arrive();
        _game.Get<ISceneController>().LoadLevel(SceneNames.UiDevelop);
        _game.StepUntil(() => _game.Scene == SceneNames.UiDevelop, "the windows");
        _game.Player.AssertViewInactive<UiLoadingClouds>(projectScope: true);
        // Its buttons need the services for adverts, which exist without a game.
        Assert.Single(_game.Loop.Scene.FindAll<UiLevelUpView>(alsoInactive: true));
        var words = _game.Get<ILocalizationProvider>();
        foreach (string language in (string[])["German", "English"])
        {
            words.ChangeLanguage(language);
            // Hidden windows are included, since most windows are closed here. Each label must
            // follow the change of language by itself, without its window being opened again.
            Assert.All(_game.Loop.Scene.FindAll<UiView>(alsoInactive: true).SelectMany(static view => view.LocalizationFields),
                label => Assert.Equal(words.Get(label.Key), label.Text));
        }
    }
}
