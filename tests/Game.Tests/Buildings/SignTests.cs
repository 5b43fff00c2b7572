/*
 * Plays a simulated town and checks what the player sees at buildings: signs, the price plates and
 * ground prices of marks, and the screen panels around them. The constructor brings a town with
 * several finished buildings to rest, and most tests then place or walk the hero, let game time
 * pass and only then read visibility or screen areas. That order matters, because the checks read
 * the state that the steps have produced. AreasOf supplies the areas for overlap checks. The two
 * tests about panels and cut prices start a game of their own at a later stage.
 */
using System.Numerics;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Devices;
using Keepshore.Engine.Objects;
using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters.Hints;
using Keepshore.Game.Construction.Upgrades;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Progression.Days;
using Keepshore.Game.Progression.Hints;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Localization;
using Keepshore.Playtest.Players;
using R3;
using Xunit;

namespace Keepshore.Game.Tests.Buildings;

/// <summary>The signs at buildings, as the player sees them.</summary>
public sealed class SignTests : IDisposable
{
    /// <summary>
    /// xUnit creates a new instance of this class for each case, so a changed screen size, language
    /// or building level does not reach the next case.
    /// </summary>
    private readonly GameFixture _game = new();

    public SignTests()
    {
        _game.Arrive();
        // The tests look up zones and signs of these buildings, so they have to stand before any
        // test body runs.
        foreach (string id in (string[])["BuildingHouse1", "BuildingTradeTent", "BuildingSawmill", "BuildingCart", "BuildingGateWest",
            "BuildingMarket", "BuildingBallista"])
            _game.Building(id).LevelUp(1);
        _game.Wait(5);
        // Several tests project positions through the camera, which gives meaningful places only
        // once the director no longer moves it.
        _game.StepUntil(() => _game.Loop.Director.IsIdle, "the camera to return", 200);
        // The cart unlocks the daily goals.
        _game.StepUntil(_game.Get<UiAccentHandView>().IsShow, "the end of the news");
    }

    [Theory]
    [InlineData(1920, 1080)]
    [InlineData(1024, 768)]
    [InlineData(800, 1200)]
    public void SignsDoNotOverlapEachOtherOrPanels(int width, int height)
    {
        // The size is set before the hero walks, so the steps that follow run at the new size
        // before any area is measured.
        _game.Loop.Screen.Size = new Vector2(width, height);
        // Each entry names a building, the child to which the hero walks and a sign that must be
        // seen there. The house comes twice because its upgrade zone has to show two signs.
        foreach (var (building, zone, expected) in ((string, string, string)[])
            [("BuildingHouse1", "Upgrade", "Board"), ("BuildingHouse1", "Upgrade", "Help"), ("BuildingCart", "Gift", "Gift sign"),
                ("BuildingSawmill", "Intake", "Work"), ("BuildingMarket", "Sell", "Prices")])
        {
            var place = _game.Building(building).Object.Children.First(child => child.Name == zone);
            _game.WalkTo(place.Transform.Position);
            // The market's sign grows when everything is sold.
            _game.Wait(4);
            // Signs of neighbouring buildings are kept too if they are in view, so they also count
            // in the overlap check.
            var seen = _game.Loop.Scene.FindAll<BuildingSign>().Where(sign => sign.IsSeen && _game.Loop.Cameras.View.Sees(sign.Transform.Position, 0)).ToList();
            // Without this, the overlap check would pass when no sign is shown at all. The
            // building is compared as well as the name, since other buildings may have a sign
            // called the same.
            Assert.True(seen.Exists(item => item.Object.Name == expected && item.Object.FindAbove<BuildingView>() == _game.Building(building)),
                $"{building}: {expected}");
            var canvases = seen.ConvertAll(item => AreasOf(item.Object));
            // The interface joins as one more entry. Areas within one entry are not compared, so
            // panels may overlap each other but not a sign.
            canvases.Add(AreasOf(_game.Get<IUiCanvasProvider>().Canvas.Object));
            // Each list is compared only with later ones, which covers every pair once. Shrinking
            // the other area by 2 lets neighbours pass that merely touch.
            for (int i = 0; i < canvases.Count; i++)
                Assert.DoesNotContain(canvases[i], area => canvases.Skip(i + 1).Any(others => others.Exists(other => other.Expanded(-2).Overlaps(area))));
        }
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(0, -1.2f)]
    [InlineData(-1.2f, 0)]
    [InlineData(1, 1)]
    public void ThePriceIsVisibleAndHidesNeitherTheHeroNorTheMark(float x, float z)
    {
        var zone = _game.Building("BuildingHouse1").Entity.UpgradeTrigger.Data.UpgradeTriggerZone!;
        _game.WalkTo(zone.Transform.Position.X + x, zone.Transform.Position.Z + z);
        _game.Wait(2);
        var sign = zone.Object.FindAll<BuildingSign>().Single(static sign => sign.Object.Name == "Board");
        Assert.True(sign.IsSeen);
        var view = _game.Loop.Cameras.View;
        // Feet and head, 1.8 above them, may project to an area as thin as a line, so it is
        // widened by 4 to stand for a body.
        var hero = new Area(view.ToScreen(_game.Hero).Place, view.ToScreen(_game.Hero + Vector3.UnitY * 1.8f).Place).Expanded(4);
        var mark = _game.Loop.Canvases.AreaOf(zone.Object.FindAll<Canvas>().First(static canvas => canvas.Object.Name == "Ground").Rect);
        Assert.DoesNotContain(AreasOf(sign.Object), area => area.Overlaps(hero) || area.Overlaps(mark));
        // An arrow that would cover the price is hidden.
        var arrow = _game.Get<ITargetIndicatorsController>().CreateIndicator(sign.Object, -3.4f);
        // The arrow hides itself during game steps, so its marker is read only after some have
        // passed.
        _game.Wait(.5f);
        Assert.Equal((true, false), (sign.IsSeen, arrow.Marker.IsActive));
    }

    /// <summary>The offsets from the middle of the mark are in metres.</summary>
    [Theory]
    [InlineData(13, 6, "")]
    [InlineData(3, 0, "ground")]
    [InlineData(1.1f, 0, "plate")]
    public void AMarkShowsMoreToAHeroWhoIsNearer(float x, float z, string expected)
    {
        var zone = _game.Building("BuildingHouse1").Entity.UpgradeTrigger.Data.UpgradeTriggerZone!;
        _game.WalkTo(zone.Transform.Position.X + x, zone.Transform.Position.Z + z);
        _game.Wait(.5f);
        var mark = (CanvasBuild)zone.CanvasTriggerZone!;
        var plate = zone.Object.FindNamed("Board")!;
        (string Name, bool IsShown)[] parts =
        [
            ("ground", mark.Prices.Any(static price => price.Object.IsActiveInScene)), ("plate", plate.FindNamed("Prices")!.IsActiveInScene),
        ];
        // All shown parts are joined, so each case also says what must be hidden. At 1.1 m "plate"
        // passes only if the ground prices are gone, and at (13, 6), about 14.3 m away, neither
        // part may show.
        Assert.Equal(expected, string.Join(", ", parts.Where(static part => part.IsShown).Select(static part => part.Name)));
    }

    /// <summary>Elsewhere, it would seem to belong to another plot. Only a hero right below it makes it move aside.</summary>
    [Theory]
    [InlineData(1920, 1080)]
    [InlineData(1280, 720)]
    public void TheSignOfALockedBuildingStaysAtIt(int width, int height)
    {
        const float MaxShift = 1;
        _game.Loop.Screen.Size = new Vector2(width, height);
        var gate = _game.Building("BuildingGateNorth");
        var sign = gate.Object.FindNamed("Required")!.Require<BuildingSign>();
        // Taken before the hero comes near, as the resting place from which every later shift is
        // measured.
        var place = sign.Transform.Position;
        // Eleven places in a row 4 m south of the gate, from 5 m west to 5 m east.
        for (float x = -5; x <= 5; x++)
        {
            _game.Put(gate.Transform.Position + new Vector3(x, 0, -4));
            _game.Wait(1);
            Assert.True(sign.IsSeen);
            Assert.InRange(Vector3.Distance(place, sign.Transform.Position), 0, MaxShift);
        }
        // Here the hero walks up from 6 m south. Only visibility is checked, because the sign may
        // move aside for him.
        _game.Put(gate.Transform.Position - new Vector3(0, 0, 6));
        _game.Player.HoldKeys(2, Key.W);
        _game.Wait(1);
        Assert.True(sign.IsSeen);
    }

    [Fact]
    public void ABuildingInWorkHasNoSignOfALockedOneAfterARestart()
    {
        _game.Building("CharacterLevel").LevelUp(13);
        _game.Building("BuildingBakery").LevelUp(1);
        // The start time is written straight into the save, under the building's Guid, before the
        // restart, so the loaded level finds work in progress.
        _game.Save.LevelVo.BuildingsBuildProcessStart[_game.Building("BuildingTavern").Guid] = _game.Loop.Clock.UtcNow;
        _game.Restart();
        _game.Arrive();
        var tavern = _game.Building("BuildingTavern");
        Assert.Equal((true, false), (tavern.HasBuildProcess, tavern.Object.FindNamed("Required")!.IsActive));
    }

    /// <summary>The barracks' mark appears under the hero, who has just paid for them there. It opens no window before he comes again.</summary>
    [Fact]
    public void AMarkThatOpensAWindowShowsItsPriceWhileItDoesNot()
    {
        var barracks = _game.Building("BuildingSquad1");
        var zone = barracks.Entity.UpgradeTrigger.Data.UpgradeTriggerZone!;
        // The hero has to stand here before the barracks are built, so that the mark appears
        // beneath him and not in front of him.
        _game.Put(zone.Transform.Position);
        _game.Wait(1);
        barracks.LevelUp(1);
        _game.Wait(6);
        Assert.False(_game.Get<UiBarracksUpgradeView>().IsShow());
        Assert.True(zone.Object.FindNamed("Board")!.FindNamed("Prices")!.IsActiveInScene);
    }

    /// <summary>A sign is painted into a texture, which cuts whatever is beyond its edge.</summary>
    [Fact]
    public void EveryPriceSaysWhatItBringsAndNoWordsAreCutInAnyLanguage()
    {
        var localization = _game.Get<ILocalizationProvider>();
        // Faults are collected and asserted once at the end, so one run reports all languages,
        // buildings and levels.
        var faults = new List<string>();
        var shown = _game.Building("BuildingHouse1").Entity.UpgradeTrigger.Data.UpgradeTriggerZone!;
        _game.WalkTo(shown.Transform.Position);
        var plate = (CanvasBuild)shown.CanvasTriggerZone!;
        foreach (string language in localization.GetAvailableLanguages)
        {
            localization.ChangeLanguage(language);
            var texts = new HashSet<string>();
            foreach (var entity in _game.Get<IBuildingsProvider>().GetUpgradeTriggerEntities())
            {
                var (building, before) = (entity.Building, entity.Building.Level);
                if (entity.UpgradeTrigger.Data.UpgradeTriggerZone?.CanvasTriggerZone is not CanvasBuild mark)
                    continue;
                // Missing upgrade data makes the condition false at once. With data for levels 1
                // to 3, the building is set to 1, 2 and 3, and the words are reported as those of
                // levels 2 to 4.
                for (int level = 1; building.UpgradeData?.HasDataForLevel(level, out _) == true; level++)
                {
                    building.SetLevel(level);
                    if (mark.Gain.Text.Length == 0)
                        faults.Add($"{building.BuildingData.Id}, level {level + 1}: no words");
                    // The words are read without a step in between, so SetLevel has to update them
                    // at once. The set drops repeated texts.
                    texts.Add(mark.Gain.Text);
                }
                // Restores the level, so that the next language starts from the same town.
                building.SetLevel(before);
            }
            _game.Wait(1);
            Assert.True(plate.Gain.Object.IsActiveInScene);
            CheckNote(plate.Gain, texts, below: plate.Advice);
            var notes = _game.Loop.Scene.FindAll<Label>(alsoInactive: true).Where(static label => label.Object.Parent?.Parent?.Name == "Advice").ToList();
            // One visible label stands in for all advice labels: it is given each distinct text in
            // turn and measured.
            CheckNote(notes.First(static label => label.Object.Parent!.Parent!.IsActiveInScene), notes.ConvertAll(static label => label.Text).Distinct());
        }
        Assert.Empty(faults);

        // Tries each text in one label and records where its note, or the one below, leaves the
        // sign. It overwrites the label's text and leaves the notes inactive.
        void CheckNote(Label words, IEnumerable<string> texts, SceneObject? below = null)
        {
            SceneObject[] notes = below is null ? [words.Object.Parent!] : [words.Object.Parent!, below];
            Array.ForEach(notes, static note => note.IsActive = true);
            foreach (string text in texts)
            {
                words.Text = text;
                foreach (var note in notes)
                {
                    var (area, sign, place) = (note.Require<Rect>().Local, note.Parent!.Require<Rect>().Local, note.Transform.LocalPosition);
                    // The note's local edges are shifted by its place before they are compared
                    // with the sign. With place -40 and edges -30 and 30, the lower edge is at
                    // -70, which is a fault if the sign ends at -60.
                    if (area.Size.Y < words.Size || place.Y + area.Min.Y < sign.Min.Y || place.Y + area.Max.Y > sign.Max.Y || area.Size.X > sign.Size.X)
                        faults.Add($"{note.Name} with {text}: {area.Size} at {place} in {sign.Size}");
                }
            }
            Array.ForEach(notes, static note => note.IsActive = false);
        }
    }

    [Fact]
    public void PlatesAppearOnlyWhenTheHeroStops()
    {
        var zone = _game.Building("BuildingHouse1").Entity.UpgradeTrigger.Data.UpgradeTriggerZone!;
        var (place, plate) = (zone.Transform.Position, zone.Object.FindNamed("Board")!.FindNamed("Prices")!);
        _game.WalkTo(place.X + 4, place.Z);
        // The key is held directly because WalkTo would end in a stop. The hero crosses the mark
        // from 4 m east to 3 m west, and each step is checked.
        _game.Loop.Input.Frame.SetKey(Key.Left, true);
        while (_game.Hero.X > place.X - 3)
        {
            _game.Step();
            Assert.False(plate.IsActiveInScene);
        }
        _game.Loop.Input.Frame.SetKey(Key.Left, false);
        _game.WalkTo(place.X, place.Z);
        _game.Wait(.5f);
        Assert.True(plate.IsActiveInScene);
    }

    /// <summary>Uses a late game, in which all panels and several special offers are visible.</summary>
    [Theory]
    [InlineData(1280, 720)]
    [InlineData(1280, 800)]
    [InlineData(2560, 1440)]
    public void PanelsCoverOnlyASmallPartOfTheScreen(int width, int height)
    {
        using var game = new GameFixture(stage: PreparedGame.LateGame);
        game.Loop.Screen.Size = new Vector2(width, height);
        game.Arrive();
        game.Wait(30);
        // The keys are explained only until the hero walks.
        game.Get<IUiJoystickTutorialViewPresenter>().EndScreenHelp();
        game.Wait(1);
        // The lower bound makes the test fail if hardly any panel is shown or measured.
        Assert.InRange(game.Get<ScreenPanels>().MeasureShare(), .02f, .15f);
    }

    /// <summary>
    /// A number that a panel or the edge of the screen hides in part reads as another number. The hero stops around all marks, near enough to think of
    /// paying.
    /// </summary>
    [Theory]
    [InlineData(1280, 720)]
    [InlineData(1280, 800)]
    public void NothingHidesAPartOfAPriceThatThePlayerCanRead(int width, int height)
    {
        using var game = new GameFixture(stage: PreparedGame.SecondChapter);
        game.Loop.Screen.Size = new Vector2(width, height);
        game.Arrive();
        game.Wait(30);
        var (panels, canvases) = (game.Get<ScreenPanels>(), game.Loop.Canvases);
        var marks = game.Loop.Scene.FindAll<CanvasBuild>();
        var (covered, screen) = (new SortedSet<string>(), new Area(Vector2.Zero, game.Loop.Screen.Size));
        foreach (var mark in marks)
        {
            foreach (float distance in (float[])[4, 7])
            {
                for (int i = 0; i < 8; i++)
                {
                    // Eight directions, 45 degrees apart. For i = 2 the sine is 1 and the cosine
                    // 0, so the hero stands due east of the mark.
                    var (sin, cos) = MathF.SinCos(i * MathF.PI / 4);
                    game.Put(mark.Transform.Position + new Vector3(sin, 0, cos) * distance);
                    game.Wait(1);
                    // Some marks open a window.
                    if (canvases.FocusHolder is not null)
                        game.Press(Key.Escape);
                    if (mark.Prices.Any(price => price.Object.IsActiveInScene && IsCut(canvases.AreaOf(price.Object.Require<Rect>()))))
                        covered.Add($"{mark.Object.FindAbove<BuildingView>()!.Object.Name} from ({sin * distance:0}, {cos * distance:0})");
                }
            }
        }
        Assert.Empty(covered);

        // A price wholly off the screen is not cut, since nobody can misread it. On a screen 1280
        // wide, one from 1270 to 1300 is cut, while one from 1300 to 1330 is not.
        bool IsCut(Area price) => panels.Cover(price) || screen.Overlaps(price) && !(screen.Contains(price.Min) && screen.Contains(price.Max));
    }

    /// <summary>The zone appears during play, or is there from the start of the level, when no hand points at the gifts any more.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheFirstTabAtAPriceLeadsToItsHelpUnlessAHandPointsElsewhere(bool isRestarted)
    {
        if (isRestarted)
        {
            _game.Restart();
            _game.Arrive();
        }
        var zone = _game.Building("BuildingHouse1").Entity.UpgradeTrigger.Data.UpgradeTriggerZone!;
        _game.WalkTo(zone.Transform.Position);
        _game.Wait(1);
        _game.Press(Key.Tab);
        if (!isRestarted)
        {
            // Without a restart the hand still points at the gifts, so the first Tab lands on
            // their button. Only after the hand has left them does another Tab lead to the price.
            var (gifts, focus) = (_game.Get<UiDailyRewardsButtonView>(), _game.Loop.Canvases.Presses.Focus);
            Assert.Same(gifts.button, focus.Widget);
            _game.Get<IUiAccentHandViewPresenter>().Leave(gifts.place);
            focus.WalkOn();
            _game.Press(Key.Tab);
        }
        _game.Press(Key.Enter);
        _game.Wait(1);
        Assert.True(_game.Get<UiPopupNotEnoughRwView>().IsShow());
    }

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Returns a new list for each call, so signs stay separate. The areas are in screen
    /// coordinates, comparable with points from ToScreen.
    /// </summary>
    private List<Area> AreasOf(SceneObject item)
    {
        var areas = new List<Area>();
        _game.Loop.Canvases.CollectGraphicAreas(item, areas);
        return areas;
    }
}
