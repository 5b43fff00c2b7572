/*
 * Follows a building from its locked plot through payment in its zone to the finished house,
 * including the camera flight that presents a new plot. The tests act through a Town, which fills
 * and empties the purse, places the hero in or beside a zone and restarts the game. Payment
 * depends on the hero staying in the zone and on what the purse holds, and the save keeps the
 * amounts already paid under the building's guid. Most tests therefore arrange the purse first,
 * then move the hero, and compare purse, level and zone after some game time.
 */
using System.Numerics;
using System.Text;
using Keepshore.Engine.Devices;
using Keepshore.Engine.Objects;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Construction;
using Keepshore.Game.Construction.Zones;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Monetization;
using Keepshore.Game.Progression.Levels;
using Keepshore.Game.Services.Remote;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Tests.Buildings;
using Xunit;

namespace Keepshore.Game.Tests.Construction;

public sealed class BuildZoneTests : IDisposable
{
    /// <summary>
    /// Building the house opens the plot of the tent, while the woodcutter's zone stays hidden at
    /// that point.
    /// </summary>
    private const string House = "BuildingHouse1", Tent = "BuildingTradeTent", Woodcutter = "BuildingWoodcutter";

    private readonly Town _town = new();

    public void Dispose() => _town.Dispose();

    [Fact]
    public void ANewHouseUnlocksTheNextPlotWhichTheCameraShows()
    {
        var built = _town.Game.RecordSignals<SignalBuildingBuild>();
        _town.AssertShown(true, _town.BuildZone(House));
        _town.AssertShown(false, _town.BuildZone(Tent));
        // Read before the house is built, since its reward of 10 is measured as a difference.
        long experience = _town.GetAmount("Experience");

        _town.Build(House);
        Assert.Equal((0, House), (_town.GetAmount("Wood"), Assert.Single(built).Building.BuildingData.Id));
        _town.AssertShown(false, _town.BuildZone(House));

        // The tent is unlocked by the time the camera sets off, but its zone stays hidden until
        // the camera is back. A check of IsLocked alone would miss this difference.
        _town.Game.StepUntil(() => !_town.Game.Loop.Director.IsIdle, "a flight of the camera");
        Assert.False(_town[Tent].IsLocked);
        _town.AssertShown(false, _town.BuildZone(Tent));
        _town.Game.StepUntil(() => _town.Game.Loop.Director.IsIdle, "the camera's return");
        _town.AssertShown(true, _town.BuildZone(Tent));
        Assert.Equal(experience + 10, _town.GetAmount("Experience"));
    }

    [Fact]
    public void ABuildingAddedDuringPlayGivesItsReward()
    {
        // The late building shares the data of the house but has a guid of its own.
        var late = _town.Game.Services.Copy(new Template<BuildingView>("Late",
            static () => new SceneObject("Late", new MapGuid("late")).Add(new BuildingView(House))));
        // The game looks for new buildings whenever one levels up.
        _town["Castle"].LevelUp();
        _town.Game.Wait(.1f);
        // Read after the castle's new level has been dealt with, so that the awaited 10 can come
        // from the late building.
        long experience = _town.GetAmount("Experience");
        late.Build();
        _town.Game.StepUntil(() => _town.GetAmount("Experience") == experience + 10, "the reward", timeout: 5);
    }

    [Theory]
    [InlineData(EStoreType.Amazon)]
    [InlineData(EStoreType.GooglePlay)]
    public void TheGameAsksForARatingAfterTheConfiguredBuilding(EStoreType store)
    {
        // This text in the events file shows that the publisher has been told to ask at the start
        // of the home island.
        const string AtStart = "showCustomRateAppPopup";
        (_town.Config.useRemoteConfig, _town.Config.storeType, _town.Config.buildingBuildIdRateUs) = (true, store, Tent);
        var window = _town.Game.Get<UiRateUsView>();
        // The house is not the configured building, so it must not bring up the question. The tent
        // is.
        _town.Build(House);
        Assert.False(window.IsShow());
        _town.Build(Tent);
        _town.Game.StepUntil(window.IsShow, "the question");
        _town.Game.Press(window.laterBtn);
        Assert.False(window.IsShow());
        // The tent brings a new level, whose window would take the key.
        _town.Game.StepUntil(_town.Game.Get<UiLevelUpView>().IsShow, "the new level");
        // The tent can't be built a second time, so the window is opened directly to try the
        // Escape key as another way to close it.
        _town.Game.Get<UiRateUsPresenter>().Open();
        _town.Game.StepUntil(window.IsShow, "the question");
        _town.Game.Wait(1);
        _town.Game.Press(Key.Escape);
        Assert.False(window.IsShow());

        // From now on, the publisher may ask at each start of the home island.
        Assert.DoesNotContain(AtStart, SentToPublisher());
        _town.Game.Get<ISceneController>().LoadGameLevel();
        _town.Game.Arrive();
        Assert.Contains(AtStart, SentToPublisher());

        // After a start of the program, the home island is ready before the publisher.
        _town.Game.Files.Files[Pelorin.EventsFile] = [];
        // The settings are made again after the restart, and before Arrive, because the home
        // island reads them while it starts.
        _town.Game.Restart();
        (_town.Config.useRemoteConfig, _town.Config.storeType, _town.Config.buildingBuildIdRateUs) = (true, store, Tent);
        _town.Game.Arrive();
        _town.Game.StepUntil(() => SentToPublisher().Contains(AtStart, StringComparison.Ordinal), "the publisher's question", timeout: 5);

        // Reads the whole file anew at each call, so it also sees events written since the last
        // one.
        string SentToPublisher() => Encoding.UTF8.GetString(_town.Game.Files.Files[Pelorin.EventsFile]);
    }

    [Fact]
    public void EveryBuildZoneCanBeReached()
    {
        // Zones behind closed gates could not be reached, so the gates are opened first, and the
        // wait below lets the ways through them become usable.
        foreach (string gate in (string[])["BuildingGateEast", "BuildingGateNorth", "BuildingGateWest"])
            _town[gate].LevelUp();
        _town.Game.Wait(1.5f);
        var path = new List<Vector3>();
        foreach (var entity in _town.Game.Get<IBuildingsProvider>().GetBuildTriggerEntities())
        {
            // Such buildings need no visit by the hero, so their zones may lie out of reach.
            if (entity.BuildTrigger.Data.AutoBuild)
                continue;
            var zone = entity.BuildTrigger.Data.BuildTriggerZone.Transform.Position;
            // A path may end short of its goal, so its last point is compared with the zone as
            // well. The point is read only after a path was found, and the building's id names the
            // culprit if the test fails.
            Assert.True(_town.Game.Loop.Navigation.FindPath(_town.Game.Hero, zone, path) && Vector3.Distance(path[^1], zone) < .5f,
                entity.Building.BuildingData.Id);
        }
    }

    [Fact]
    public void OpenZonesAreRestoredWithoutACameraFlight()
    {
        _town.Build(House);
        _town.StepAside();
        _town.Restart();
        _town.AssertShown(true, _town.BuildZone(Tent));
        _town.AssertShown(false, _town.BuildZone(House));
        _town.AssertShown(false, _town.BuildZone(Woodcutter));
        // A flight begins after a delay, so an idle camera right after the restart would prove
        // nothing.
        _town.Game.Wait(2);
        Assert.True(_town.Game.Loop.Director.IsIdle);
    }

    [Fact]
    public void ABuildingUnlockedDuringACameraFlightIsShownNext()
    {
        _town.Build(House);
        _town.Game.StepUntil(() => !_town.Game.Loop.Director.IsIdle, "a flight of the camera");
        _town.Game.Wait(2);
        // Enough experience for the fifth level, which unlocks the cart.
        _town.Give("Experience", 300);
        // The check is called directly so that the cart is unlocked while the camera is still away
        // for the tent.
        _town.Game.Get<IBuildingsController>().CheckUnlockBuildings();
        _town.AssertShown(false, _town.BuildZone("BuildingCart"));
        // The zone has to wait for the rest of the first flight and then for its own, hence the
        // longer timeout.
        _town.Game.StepUntil(() => _town.BuildZone("BuildingCart").Object.IsActiveInScene, "the cart's zone", 15);
        _town.AssertShown(true, _town.BuildZone(Tent));
        _town.StepAside();
    }

    [Fact]
    public void PassingThroughAZoneOrStandingBesideItPaysNothing()
    {
        _town.Give("Wood", 15);
        var zone = _town.BuildZone(House).Transform.Position;
        _town.Game.WalkTo(zone.X + 4, zone.Z);
        _town.Game.WalkTo(zone);
        // Standing in the zone for this short moment must not start the payment. The place 2.8
        // beside its centre is already outside, so the 2 s spent there cost nothing either.
        _town.Game.Wait(.15f);
        _town.Game.WalkTo(zone.X + 2.8f, zone.Z);
        _town.Game.Wait(2);
        Assert.Equal(15, _town.GetAmount("Wood"));
    }

    [Fact]
    public void APartialPaymentIsKeptAndContinuedAfterARestart()
    {
        _town.Give("Wood", 15);
        _town.StopIn(_town.BuildZone(House));
        _town.Game.StepUntil(() => _town.GetAmount("Wood") < 15, "some wood in the zone");
        _town.StepAside();
        long left = _town.GetAmount("Wood");
        // Both limits matter: at least one log must be paid and at least one left, or there would
        // be no partial payment to continue.
        Assert.InRange(left, 1, 14);
        // Gives pieces still on their way time to land, and shows that nothing more is taken once
        // he has left.
        _town.Game.Wait(1);
        Assert.Equal((left, 0), (_town.GetAmount("Wood"), _town[House].Level));

        _town.Restart();
        Assert.Equal(left, _town.GetAmount("Wood"));
        _town.StopIn(_town.BuildZone(House));
        _town.Game.StepUntil(() => _town[House].Level == 1, "the house");
        // The house costs 15 logs in total. The purse reaches 0 just as the house stands, so the
        // part paid before the restart was counted.
        Assert.Equal(0, _town.GetAmount("Wood"));
    }

    /// <summary>An update of the game may lower a price of which the player has already paid a part. The house costs 15 logs.</summary>
    [Theory]
    [InlineData(40, 1, 25)]
    [InlineData(10, 0, 0)]
    public void WhatWasPaidAboveALoweredPriceComesBack(long paid, int level, long returned)
    {
        const int Coins = 7;
        // Written straight into the save and taken up by the restart. Of 40 logs, 15 pay for the
        // house and 25 come back; 10 are too few, so they stay in the zone and the house stays
        // unbuilt. The house costs no coins, so the 7 come back in both cases.
        _town.Game.Save.LevelVo.BuildZoneAccumulated[_town[House].Guid] = new() { ["Wood"] = paid, ["RegularCoins"] = Coins };
        long coins = _town.GetAmount("RegularCoins");
        _town.Restart();
        _town.Game.Wait(2);
        Assert.Equal((level, returned, coins + Coins), (_town[House].Level, _town.GetAmount("Wood"), _town.GetAmount("RegularCoins")));
    }

    [Fact]
    public void PaymentContinuesWhenThePurseIsRefilled()
    {
        _town.Build(House);
        _town.Build(Tent);
        // The coins for the second level have to arrive before the purse is emptied.
        _town.Game.StepUntil(() => _town["CharacterLevel"].Level == 2, "the second level");
        _town.Game.Wait(5);
        _town.StepAside();
        _town.TakeAll("RegularCoins");
        _town.Give("RegularCoins", 15);
        _town.Give("Wood", 60);
        _town.StopIn(_town.BuildZone(Woodcutter));
        // Long enough to use up all 15 coins and the full price of 50 logs, which leaves 10 of the
        // 60 logs. The missing coins alone hold up the building now.
        _town.Game.Wait(6);
        Assert.Equal((0, 10, 0), (_town.GetAmount("RegularCoins"), _town.GetAmount("Wood"), _town[Woodcutter].Level));

        // The price is 80 coins, of which 15 are paid. The remaining 65 are taken from the 100
        // without the hero stepping out and in again, which leaves 35.
        _town.Give("RegularCoins", 100);
        _town.Game.StepUntil(() => _town[Woodcutter].Level == 1, "the woodcutter");
        Assert.Equal((35, 10), (_town.GetAmount("RegularCoins"), _town.GetAmount("Wood")));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ABuildingBuiltInAnotherWayRefundsPartialPayments(bool isPresented)
    {
        var built = _town.Game.RecordSignals<SignalBuildingBuild>();
        _town.Give("Wood", 15);
        _town.StopIn(_town.BuildZone(House));
        _town.Game.StepUntil(() => _town.GetAmount("Wood") <= 12, "some wood in the zone");
        // Both ways finish the house without the rest of the payment, but only the presented one
        // sends SignalBuildingBuild.
        if (isPresented)
            _town.Game.Get<IBuildTriggerZoneAddedReactiveSystem>().Build(_town[House].Entity);
        else
            _town[House].LevelUp();
        // The refund is complete at once, so the logs in the zone and those in the purse add up to
        // 15 again.
        Assert.Equal(15, _town.GetAmount("Wood"));
        _town.AssertShown(false, _town.BuildZone(House));
        // The hero still stands where the zone was. Fresh logs must stay in his purse, which gives
        // 15 + 50 = 65 at the end.
        _town.Give("Wood", 50);
        _town.Game.Wait(1);
        _town.StepAside();
        // A finished building is not built again.
        _town.Game.Get<IBuildTriggerZoneAddedReactiveSystem>().Build(_town[House].Entity);
        Assert.Equal((65, 1, isPresented ? 1 : 0), (_town.GetAmount("Wood"), _town[House].Level, built.Count));
    }

    [Fact]
    public void PiecesThatLandAfterThePurseWasEmptiedPayNothing()
    {
        _town.Give("Wood", 15);
        _town.StopIn(_town.BuildZone(House));
        _town.Game.StepUntil(() => _town.GetAmount("Wood") == 12, "three pieces in the zone");
        _town.TakeAll("Wood");
        // A log is booked when it lands. Three were booked while the purse went from 15 to 12, and
        // those that land during this wait find it empty and add nothing.
        _town.Game.Wait(2);
        Assert.Equal(3, _town.Game.Save.LevelVo.BuildZoneAccumulated[_town[House].Guid]["Wood"]);
    }

    [Fact]
    public void APlotOpensWhenItsLastStumpIsCleared()
    {
        foreach (string id in (string[])[House, Tent, Woodcutter, "BuildingBlacksmithUnlock"])
            _town.Build(id);
        var sawmill = _town["BuildingSawmill"];
        _town.Game.Wait(1);
        // The required buildings stand, so the stumps are what still keeps the plot closed.
        Assert.True(sawmill.IsLocked);
        var plot = sawmill.Entity.UnlockBuildingByDestroyResources.Value;
        plot.ShowBacklight(true);
        var (plants, light) = (plot.hiddenDuringConstructionRoot!, plot.lightingCuttingAreaOvroAnimator!.Object);
        Assert.Equal((false, true), (plants.IsGone, light.IsActive));
        // Looped over a copy, because clearing a stump may change the list. The large damage fells
        // each in one blow.
        foreach (var stump in plot.Resources.ToArray())
            stump.ApplyDamage(1000, _town.Game.Get<ICharactersController>().PlayerMain, isBaseTarget: false);
        _town.Game.Step(2);
        Assert.False(sawmill.IsLocked);
        // The plot is unlocked within two steps, while the plants and the light are given about a
        // second to disappear.
        _town.Game.Wait(1.1f);
        Assert.Equal((true, false), (plants.IsGone, light.IsActive));
        _town.Build("BuildingSawmill");
    }
}
