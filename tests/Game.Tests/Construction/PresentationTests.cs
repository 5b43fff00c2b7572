/*
 * Starts the game's ways to present a building, such as a page, a staged rise, a gate's opening or
 * a highlight, and checks what they leave behind. Show starts one of them by its key and returns
 * the building, while the list passed to it records which ones have reported. ControlAlwaysReturns
 * combines them in pairs and expects the controls, the canvas and the hero's layer to be restored.
 * Other tests restart the game midway, because a level must not depend on its presentation being
 * watched to the end.
 */
using Keepshore.Engine.Cameras;
using Keepshore.Engine.Input;
using Keepshore.Engine.Objects;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Construction;
using Keepshore.Game.Construction.Presentations;
using Keepshore.Game.Tests.Buildings;
using Keepshore.Game.Ui;
using Xunit;

namespace Keepshore.Game.Tests.Construction;

/// <summary>Everything that takes control of the camera and the hero to present a building.</summary>
public sealed class PresentationTests : IDisposable
{
    private const string House = "BuildingHouse1", Tent = "BuildingTradeTent", Barracks = "BuildingSquad3", Pier = "BuildingPier", Gate = "BuildingGateEast";

    private readonly Town _town = new();

    public void Dispose() => _town.Dispose();

    private UiBuildingAccentView Page => _town.Game.Get<UiBuildingAccentView>();
    private CameraDirector Director => _town.Game.Loop.Director;

    [Fact]
    public void TheRewardOfANewHouseIsSafeWhileItsPageIsOpen()
    {
        // The row in the table has to be changed before the house is built, since the build
        // decides whether a page opens.
        GivePage(House);
        _town.Game.ClosesPages = false;
        // Recording starts before the wood is paid, so a signal sent too early would be noticed.
        var built = _town.Game.RecordSignals<SignalBuildingBuild>();
        _town.Give("Wood", 15);
        _town.StopIn(_town.BuildZone(House));
        _town.Game.StepUntil(Page.IsShow, "the page");
        Assert.Equal(("Red house", "1", true), (Page.textCaption.Text, Page.textLevel.Text, _town[Tent].IsLocked || !_town.BuildZone(Tent).Object.IsActive));
        // While the page is open, the build signal is held back, the hero is on no layer and the
        // canvas is hidden.
        Assert.Equal((0, Layers.None, false),
            (built.Count, _town.Game.Get<ICharactersController>().PlayerMain!.Object.Layer, _town.Game.Get<IUiCanvasProvider>().Canvas.IsVisible));
        // The page hides the hero, but not the soldiers near the building.
        var seen = _town.Game.Loop.Cameras.View.Layers;
        // The camera still draws the players' layer, which the soldiers use too. That is why the
        // hero is hidden by his own layer and not by the camera's.
        Assert.Equal((true, false), (seen.Overlap(CharactersHelper.LayerPlayer), seen.Overlap(Layers.Signs)));
        _town.Game.Wait(20);
        Assert.True(Page.IsShow());

        // The page is still open at this point. After the restart the house must have its level,
        // the experience must be paid and the tent's zone must be shown, though the page was never
        // closed.
        _town.Restart();
        _town.Game.Wait(4);
        Assert.Equal((1, 10), (_town[House].Level, _town.GetAmount("Experience")));
        _town.AssertShown(true, _town.BuildZone(Tent));
    }

    /// <summary>Each presentation alone, two at once, and with a target that disappears midway.</summary>
    [Theory]
    [InlineData("page")]
    [InlineData("staged")]
    [InlineData("gate")]
    [InlineData("castle")]
    [InlineData("barracks")]
    [InlineData("highlight")]
    [InlineData("page", "page")]
    [InlineData("page", "castle")]
    [InlineData("staged", "page")]
    [InlineData("castle", "staged")]
    [InlineData("gate", "staged")]
    [InlineData("highlight", "page")]
    [InlineData("castle", "highlight")]
    [InlineData("page", "gone")]
    [InlineData("staged", "gone")]
    [InlineData("gate", "gone")]
    [InlineData("castle", "gone")]
    [InlineData("highlight", "gone")]
    public void ControlAlwaysReturns(string first, string second = "")
    {
        var seen = new List<string>();
        var building = Show(first, seen);
        if (second == "gone")
        {
            // The building is destroyed only after the presentation has taken the hero's movement
            // and run for another half second. Any earlier, there would be nothing to interrupt.
            _town.Game.StepUntil(() => !_town.Game.Loop.Control.IsFree(Controls.Movement), "the flight");
            _town.Game.Wait(.5f);
            building.Object.Destroy();
        }
        else if (second.Length > 0)
        {
            // Starts without a step in between, so the second presentation meets the first one at
            // its very beginning.
            Show(second, seen);
        }
        // The windows of the player's new levels take time as well.
        _town.Game.Wait(10);
        _town.Game.StepUntil(() => Director.IsIdle && !_town.Game.Get<IBuildingsController>().BlockUnlockBuilding, "the end");
        var hero = _town.Game.Get<ICharactersController>().PlayerMain!.Object;
        Assert.Equal((Controls.None, true, CharactersHelper.LayerPlayer, false),
            (_town.Game.Loop.Control.Taken, _town.Game.Get<IUiCanvasProvider>().Canvas.IsVisible, hero.Layer, Page.IsShow()));
        // A page adds its entry only from its closing callback, so for pages this proves that the
        // callback ran exactly once, even if the building is gone.
        Assert.Equal(second is "gone" or "" ? 1 : 2, seen.Count);
        _town.StepAside();
    }

    [Fact]
    public void AStagedBuildingRisesWhenTheCameraArrivesAndSurvivesARestart()
    {
        Show("staged", []);
        // The signal only prepares the building. Its level must wait for the camera, or the player
        // would miss the rise.
        Assert.Equal(0, _town[Pier].Level);
        // The camera looks at a point 10 m in front of the pier.
        _town.Game.StepUntil(() => Director.Focus.Transform.Position.Z == -33, "the camera");
        Assert.Equal(0, _town[Pier].Level);
        _town.Game.Wait(1);
        Assert.Equal(1, _town[Pier].Level);
        Show("gate", []);
        // The signpost is found while it is still inactive, and it may appear only after the
        // camera's focus has passed X 44.
        var signpost = _town[Gate].Object.FindNamed("Signpost")!;
        Assert.False(signpost.IsActive);
        _town.Game.StepUntil(() => Director.Focus.Transform.Position.X > 44, "the land behind the gate");
        _town.Game.StepUntil(() => signpost.IsActive, "the signpost there");
        _town.Game.StepUntil(() => Director.IsIdle, "the camera's return");

        _town["BuildingGateNorth"].Unlock();
        _town.Game.Fire(new SignalBuildingBuildPrepare(_town["BuildingGateNorth"]));
        // Restarts before a single step has run, so the presentation never gets to play. The gate
        // must be open nevertheless, and the camera must not make up for the flight.
        _town.Game.Restart();
        _town.Game.Arrive();
        Assert.Equal((1, true), (_town["BuildingGateNorth"].Level, Director.IsIdle));
        // The signpost is looked up again, because the one found above belongs to the game before
        // the restart.
        Assert.True(_town[Gate].Object.FindNamed("Signpost")!.IsActive);
    }

    [Theory]
    [InlineData("BuildingFarm", "farmer_upgraded_attack cooldown_decreased collection_zone_capacity_increased", "8", "13")]
    [InlineData("BuildingSawmill", "production_currency_speed_increased collection_zone_capacity_increased", "+0%", "+28%")]
    [InlineData(House, "bot_purchase_order_price", "+0%", "+25%")]
    public void APageComparesTheLevelWithTheOneBefore(string id, string captions, string before, string after)
    {
        var changes = BuildingComparison.Compare(_town[id], 2, _town.Game.Get<IBuildingsProvider>()).ToList();
        // Cuts the common prefix from each key by its length, then joins the rest, so the order of
        // the changes matters too.
        Assert.Equal(captions, string.Join(' ', changes.Select(static change => change.CaptionKey["ui_buildingaccent_".Length..])));
        // Only the first change is compared by value. For the farm that is 8 at level 1 and 13 at
        // level 2.
        Assert.Equal((before, after), (changes[0].Before, changes[0].After));
    }

    /// <summary>Gives the first level of a building a page, whatever the table says.</summary>
    private void GivePage(string id) => _town.Config.GetBuildingsTableData().BuildingTable.First(row => row.BuildingID == id).ShowInfo = true;

    /// <param name="seen">Receives an entry for a page when it has closed, and for any other presentation at once.</param>
    /// <returns>The presented building.</returns>
    private BuildingView Show(string what, List<string> seen)
    {
        // Keys without a case of their own, such as "highlight", end in the default branch.
        switch (what)
        {
            case "page":
                // Two pages at once belong to different buildings.
                string id = seen.Count == 0 && _town[House].Entity.BuildingInfo.Data.IsShowInfo ? Tent : House;
                _town[id].Entity.BuildingInfo.Data.ShowInfo(() => seen.Add(id));
                return _town[id];
            case "staged" or "gate" or "barracks":
                var building = _town[what switch { "gate" => Gate, "staged" => Pier, _ => Barracks }];
                building.Unlock();
                _town.Game.Fire(new SignalBuildingBuildPrepare(building));
                seen.Add(what);
                return building;
            case "castle":
                _town.Game.Fire(new SignalStartBuildingUpgrade(_town["Castle"].Entity));
                // Unlike a staged building, the castle has its new level as soon as the signal is
                // fired.
                Assert.Equal(2, _town["Castle"].Level);
                seen.Add(what);
                return _town["Castle"];
            default:
                _town.Game.Get<ICameraHighlightController>().AddInQueue(_town[House], _ => { });
                seen.Add(what);
                return _town[House];
        }
    }
}
