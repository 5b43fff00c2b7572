/*
 * Plays through the ways in which a building gains a level: by payment in its zone, by a timed
 * construction, by a claim or a ticket, and in the small window for coins or an advert. The tests
 * act on a simulated town, moving the hero and the clock forward, and then compare levels, purse
 * and signs. A payment needs the hero to step aside and stop in the zone anew, so the order of
 * those two calls matters. Tests of timed construction share one preparation, which ends as soon
 * as the fourth level of the house is under way.
 */
using System.Numerics;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Devices;
using Keepshore.Engine.Solids;
using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Hints;
using Keepshore.Game.Construction.Upgrades;
using Keepshore.Game.Construction.Zones;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Platform;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Shell.Settings;
using Keepshore.Game.Tests.Buildings;
using R3;
using Xunit;

namespace Keepshore.Game.Tests.Construction;

public sealed class UpgradeTests : IDisposable
{
    private const string House = "BuildingHouse1";

    /// <summary>Wood that the second level of the house costs, and as many coins.</summary>
    private const int SecondLevelPrice = 60;

    /// <summary>
    /// xUnit creates a new instance of the class for each test, so no test sees the buildings, the
    /// purse or the changed settings of another.
    /// </summary>
    private readonly Town _town = new();

    public void Dispose() => _town.Dispose();

    [Fact]
    public void EachLevelIsPaidInTheZoneAfterANewStop()
    {
        _town.Build(House);
        _town.Give("Wood", 500);
        _town.StepAside();
        _town.StopIn(_town.UpgradeZone(House));
        _town.Game.StepUntil(() => _town[House].Level == 2, "the second level");
        // Exactly one level has been paid: 500 - 60 = 440.
        Assert.Equal(500 - SecondLevelPrice, _town.GetAmount("Wood"));

        // The third level needs a higher castle.
        _town.AssertShown(false, _town.UpgradeZone(House));
        // The argument is the level to reach, not a number of levels to add: a house that was just
        // built and gets LevelUp(3) is at level 3.
        _town["Castle"].LevelUp(2);
        _town.AssertShown(true, _town.UpgradeZone(House));
        // The hero has been standing here since the last payment. The zone is open again, but the
        // wood must stay at 440 until he leaves and returns.
        _town.Game.Wait(5);
        Assert.Equal(500 - SecondLevelPrice, _town.GetAmount("Wood"));
        _town.StepAside();
        _town.StopIn(_town.UpgradeZone(House));
        // Only the start of the payment matters here, so any amount below 440 ends the wait.
        _town.Game.StepUntil(() => _town.GetAmount("Wood") < 500 - SecondLevelPrice, "a payment");
    }

    [Fact]
    public void TheZoneSaysWhatThePriceBringsAtThePlayersLevel()
    {
        const string Tent = "BuildingTradeTent";
        Assert.Equal("Red house", ((CanvasBuild)_town.BuildZone(House).CanvasTriggerZone!).Gain.Text);
        _town.Build(House);
        _town.Build(Tent);
        AssertPileGrows();
        // Kept to compare with the text after the player's level has risen, while the tent itself
        // stays at its level.
        string first = GainOf(Tent);
        // The pile also grows with the player.
        _town.Give("Experience", 285);
        _town.Game.StepUntil(() => _town["CharacterLevel"].Level >= 4, "the player's level");
        Assert.NotEqual(first, GainOf(Tent));
        AssertPileGrows();
        // No value of the castle changes.
        Assert.Equal("With stone walls, the way east can be cleared.", GainOf("Castle"));

        void AssertPileGrows()
        {
            var pile = _town[Tent].Entity.BuildingCollectionZone.Data;
            // The expected numbers come from the pile's current data, so the check holds at both
            // levels of the player. The non-breaking spaces must match too, as the texts are
            // compared character by character.
            Assert.Equal($"Pile holds {pile.MaxResourceAmount(1)}\u00A0▶\u00A0{pile.MaxResourceAmount(2)}", GainOf(Tent));
        }

        string GainOf(string id) => ((CanvasBuild)_town.UpgradeZone(id).CanvasTriggerZone!).Gain.Text;
    }

    [Fact]
    public void AZoneThatReopensAtOnceTakesNothingForTheNextLevel()
    {
        _town.Build(House);
        // With the castle raised in advance, the third level of the house isn't locked, so its
        // zone can open again right after the second level is done.
        _town["Castle"].LevelUp(3);
        _town.Game.Wait(8);
        _town.Config.showBuildingsInfo = false;
        _town.Give("Wood", 500);
        _town.StepAside();
        _town.StopIn(_town.UpgradeZone(House));
        _town.Game.StepUntil(() => _town[House].Level == 2, "the second level");
        _town.AssertShown(true, _town.UpgradeZone(House));
        // The hero hasn't moved, and there is wood left for more. If the open zone took his old
        // stop for a new one, the amount would fall below 440.
        _town.Game.Wait(3);
        Assert.Equal(500 - SecondLevelPrice, _town.GetAmount("Wood"));
    }

    [Fact]
    public void ThePriceOfTheNextLevelIsShownEvenAfterARestart()
    {
        _town.Build(House);
        // One entry is for wood and one for coins, and both are 60.
        Assert.Equal([$"{SecondLevelPrice}", $"{SecondLevelPrice}"], Prices());
        _town.Restart();
        Assert.Equal([$"{SecondLevelPrice}", $"{SecondLevelPrice}"], Prices());

        // Looks up the zone at each call, so that the second check reads the sign that exists
        // after the restart.
        IEnumerable<string> Prices() => ((CanvasBuild)_town.UpgradeZone(House).CanvasTriggerZone!).Prices.Select(price => price.textAmount.Text);
    }

    [Fact]
    public void TheRemainingPriceOfABarracksFollowsItsLevel()
    {
        // Coins for the second and the third level.
        _town["BuildingSquad1"].LevelUp(1);
        Assert.Equal(90, GetPrice());
        _town["BuildingSquad1"].LevelUp(2);
        Assert.Equal(160, GetPrice());

        // Besides returning the amount, Assert.Single makes the test fail if the price has more
        // than one currency or none.
        long GetPrice() => Assert.Single(_town.Game.Get<IUpgradeTriggerZoneAddedReactiveSystem>()
            .GetCurrencyAmountsLeftToComplete(_town["BuildingSquad1"].Entity)).Amount;
    }

    [Fact]
    public void ATimedUpgradeContinuesAfterARestart()
    {
        PayForTheFourthLevel();
        _town.AssertShown(false, _town.UpgradeZone(House));
        _town.Game.Wait(5);
        var (path, house) = (new List<Vector3>(), _town[House].Transform.Position);
        // The way counts as blocked if no path is found, or if the path ends at least 1 away from
        // the middle of the house. The last point is read only if there is a path.
        Assert.False(_town.Game.Loop.Navigation.FindPath(_town.Game.Hero, house, path) && Vector3.Distance(path[^1], house) < 1,
            "The hero can walk into the construction site");

        _town.Restart();
        // A restart in the middle must neither drop the construction nor complete it early.
        Assert.Equal((true, 3), (_town[House].HasUpgradeProcess, _town[House].Level));
        _town.AssertShown(false, _town.UpgradeZone(House));
        // The recording starts after the restart and before the time is skipped, so it covers the
        // moment of completion.
        var sounds = _town.Game.RecordSignals<SignalPlaySoundFx>();
        // The hero goes away because the upgrade must also complete, with its sound, when he isn't
        // near. The assertion after it makes sure that he really is far enough.
        _town.Game.WalkTo(16, -16);
        Assert.False(_town.Game.Get<ICharactersController>().CheckPlayerMainDistancePosition(house), "The hero is too close for this test");
        // Each run starts the test clock at the same date, so the restart has set it back.
        _town.Game.Loop.Clock.SkipDate(TimeSpan.FromMinutes(5));
        _town.Game.Step(2);
        Assert.Equal((false, 4), (_town[House].HasUpgradeProcess, _town[House].Level));
        Assert.Contains(sounds, static sound => sound.SoundFxData?.Id == "building-upgrade");

        // A second restart shows that the completed level was saved, and not only the running
        // construction.
        _town.Restart();
        Assert.Equal(4, _town[House].Level);
    }

    [Fact]
    public void TheConstructionSiteStandsInPlaceOfTheBuildingUntilItIsDone()
    {
        PayForTheFourthLevel();
        Assert.Equal((true, false), Shown());
        // The construction takes 60 seconds, and the limit of 70 leaves some room.
        _town.Game.StepUntil(() => _town[House].Level == 4, "the fourth level", timeout: 70);
        // The site disappears beside the new building.
        Assert.Equal((true, true), Shown());
        _town.Game.Wait(.3f);
        Assert.Equal((false, true), Shown());

        (bool Site, bool House) Shown() => (_town[House].ConstructionView!.IsActive, _town[House].LevelView!.Object.IsActive);
    }

    [Fact]
    public void AnUpgradeThatEndedWhileTheGameWasClosedIsCompleteWhenThePlayerArrives()
    {
        PayForTheFourthLevel();
        // The restart sets the clock back, so the time of return is noted before it. If 8 seconds
        // have passed since the start of the clock, the skip below is 5 minutes and 8 seconds.
        // Skipping just 5 minutes would lose those 8.
        var returnTime = _town.Game.Loop.Clock.UtcNow + TimeSpan.FromMinutes(5);
        // Restarts the game without letting the player arrive, which leaves time to move the clock
        // and to subscribe before the level opens.
        _town.Game.Restart();
        _town.Game.Loop.Clock.SkipDate(returnTime - _town.Game.Loop.Clock.UtcNow);
        int levelAtOpening = 0;
        // Notes the level at the moment of the signal, so an upgrade that completes only later
        // doesn't pass. If the signal doesn't come, the value stays 0 and the test fails as well.
        _town.Game.Application.Project.Get<SignalBus>().GetStream<SignalLevelPrepareComplete>().Subscribe(_ => levelAtOpening = _town[House].Level);
        _town.Game.Arrive();
        Assert.Equal(4, levelAtOpening);
    }

    [Fact]
    public void SettingTheClockBackDoesNotExtendAnUpgrade()
    {
        PayForTheFourthLevel();
        _town.Game.Wait(5);
        // If the end were a fixed date, the construction would now last two hours longer. The 62
        // seconds that follow are enough for the whole minute of building.
        _town.Game.Loop.Clock.SkipDate(TimeSpan.FromHours(-2));
        _town.Game.Wait(62);
        Assert.Equal(4, _town[House].Level);
    }

    [Fact]
    public void ThePlayerClaimsAnUpgradeIfItDoesNotCompleteByItself()
    {
        // Set before the construction starts, so that it applies to the whole of it.
        _town.Config.buildTimeAutocomplete = false;
        PayForTheFourthLevel();
        var claim = _town[House].Entity.UpgradeTrigger.Data.UiTimerBuildingView!.buttonClaim;
        var dust = _town[House].ConstructionDust!;
        Assert.Equal((false, true), (claim.IsLive, dust.IsActiveInScene));
        _town.Game.Wait(60);
        // The time is over and the dust has gone, but the level stays at 3 until the claim.
        Assert.Equal((3, false), (_town[House].Level, dust.IsActiveInScene));
        claim.Click();
        // The second click must have no effect: the level is 4 afterwards, not 5.
        claim.Click();
        Assert.Equal(4, _town[House].Level);
    }

    [Fact]
    public void ThePlayerCanSkipTheTimeAtTheConstructionSite()
    {
        PayForTheFourthLevel();
        // Read after the payment for the level, so the difference of 1 at the end is the price of
        // the skip alone.
        long tickets = _town.GetAmount("Tickets");
        var speedUp = _town[House].Entity.UpgradeTrigger.Data.UiTimerBuildingView!.buttonSpeedup;
        _town.Game.StepUntil(() => speedUp.IsLive, "the offer to skip");
        // Remembers where the hero stands, since the offer disappears when he leaves and must
        // return when he comes back to this spot.
        var site = _town.Game.Hero;
        _town.StepAside();
        Assert.False(speedUp.Object.IsActive);
        _town.Game.WalkTo(site);
        _town.Game.StepUntil(() => speedUp.IsLive, "the offer to skip again");
        speedUp.Click();
        var window = _town.Game.Get<UiTimerSpeedUpPopupView>();
        _town.Game.Wait(.6f);
        _town.Game.Press(window.buttonTicketsClaim);
        _town.Game.StepUntil(() => !window.IsShow(), "the window to close");
        Assert.Equal((4, tickets - 1), (_town[House].Level, _town.GetAmount("Tickets")));
    }

    [Fact]
    public void TheMilitiaYardIsUpgradedForItsPriceOrAnAdvert()
    {
        const int Price = 1200;
        var window = _town.Game.Get<UiButtonsUpgradeView>();
        _town["Castle"].LevelUp(2);
        _town["BuildingMilitia"].LevelUp(1);
        _town.Give("RegularCoins", Price);
        _town.Give("Stone", 120);
        // Read after the gifts, because the town may already own coins and tickets. The stone
        // needs no such value: the 120 are the exact price, so 0 must remain.
        var (coins, tickets) = (_town.GetAmount("RegularCoins"), _town.GetAmount("Tickets"));
        _town.Game.Get<IUiButtonsUpgradeViewPresenter>().Open(_town["BuildingMilitia"].Entity, hasUpgradeBeforeOpen: false);
        _town.Game.Wait(1);
        Assert.Equal(("Men", "2", "3", false), (window.statCaption.Text, window.statCurrent.Text, window.statNext.Text, window.maxLevelObject.IsActive));
        _town.Game.Press(window.buttonUpgrade);
        Assert.Equal((2, coins - Price, 0), (_town["BuildingMilitia"].Level, _town.GetAmount("RegularCoins"), _town.GetAmount("Stone")));
        _town.Game.Wait(1);
        _town.Game.StepUntil(window.buttonUpgradeFree.CanActivate, "an advert", timeout: 1000);
        _town.Game.Press(window.buttonUpgradeFree.Button);
        _town.Game.StepUntil(() => _town["BuildingMilitia"].Level == 3, "the end of the advert", timeout: 60);
        // The advert replaces the whole price: neither tickets nor coins have changed since the
        // paid level.
        Assert.Equal((tickets, coins - Price), (_town.GetAmount("Tickets"), _town.GetAmount("RegularCoins")));
        _town.Game.Wait(1);
        Assert.True(window.maxLevelObject.IsActive);
        _town.Game.Press(Key.Escape);
        _town.Game.Wait(1);
        // One press of Escape closes this window only. It must not open the settings as well.
        Assert.False(window.IsShow() || _town.Game.Get<UiSettingsView>().IsShow());
    }

    /// <summary>The countdown to an advert mustn't press the button for a level that has become locked in the meantime.</summary>
    [Fact]
    public void ACountdownToAFreeLevelEndsWithTheLastLevelThatIsPossible()
    {
        var window = _town.Game.Get<UiButtonsUpgradeView>();
        _town["Castle"].LevelUp(2);
        _town["BuildingMilitia"].LevelUp(2);
        // Plenty of everything, so that a lack of money can't be what prevents a further level.
        _town.Give("RegularCoins", 100_000);
        _town.Give("Stone", 10_000);
        // An advert has to be shown first, so that the next one isn't ready yet and a press on the
        // free button starts a countdown.
        _town.Game.Get<IAdController>().ShowRewarded("ad_rewarded_shop", static _ => { });
        _town.Game.Wait(4);
        _town.Game.Get<IUiButtonsUpgradeViewPresenter>().Open(_town["BuildingMilitia"].Entity, hasUpgradeBeforeOpen: false);
        _town.Game.Wait(1);
        _town.Game.Press(window.buttonUpgradeFree.Button);
        Assert.True(window.buttonUpgradeFree.HasActiveUpdateCountdown);
        _town.Game.Press(window.buttonUpgrade);
        // The third level is the last one possible with a castle of level 2. Buying it must stop
        // the countdown for the advert.
        Assert.Equal((3, false), (_town["BuildingMilitia"].Level, window.buttonUpgradeFree.HasActiveUpdateCountdown));
        _town.Game.StepUntil(window.buttonUpgradeFree.CanActivate, "an advert", timeout: 1000);
        // Even when an advert is available again, nothing may press the button afterwards.
        _town.Game.Wait(10);
        Assert.Equal(3, _town["BuildingMilitia"].Level);
    }

    [Fact]
    public void TheSmallWindowMarksTheMissingPartOfThePrice()
    {
        var window = _town.Game.Get<UiButtonsUpgradeView>();
        _town["BuildingMilitia"].LevelUp(1);
        // The town may have coins of its own. Without them, the purse holds exactly the 1200 that
        // the price needs, while 5 of the 120 stone are missing.
        _town.TakeAll("RegularCoins");
        _town.Give("RegularCoins", 1200);
        _town.Give("Stone", 115);
        _town.Game.Get<IUiButtonsUpgradeViewPresenter>().Open(_town["BuildingMilitia"].Entity, hasUpgradeBeforeOpen: false);
        _town.Game.Wait(1);
        Assert.Equal([("1.2K", window.colorEnough), ("120", window.colorNotEnough)], Price());
        Assert.False(window.buttonUpgrade.IsInteractable);
        _town.Game.Press(window.buttonUpgrade);
        // A press on the locked button shows a hint, and the director must stay idle.
        Assert.Equal((true, true), (_town.Game.Get<UiHintsView>().hintSimpleNotificationView.IsShow(), _town.Game.Loop.Director.IsIdle));

        // 115 + 5 = 120, which is just enough. The open window has to follow the purse without
        // being opened again.
        _town.Give("Stone", 5);
        Assert.Equal([("1.2K", window.colorEnough), ("120", window.colorEnough)], Price());
        Assert.True(window.buttonUpgrade.IsInteractable);

        IEnumerable<(string, Colour)> Price() => window.collectionPrices.GetItems().Select(static part => (part.textAmount.Text, part.textAmount.Tint));
    }

    [Fact]
    public void LevelsThatAWindowSellsTakeNoTimeToBuild()
    {
        int sold = 0;
        foreach (var entity in _town.Game.Get<IBuildingsProvider>().GetUpgradeTriggerEntities())
        {
            if (entity.UpgradeTrigger.Data.UpgradeTriggerType != EUpgradeTrigger.Default)
                continue;
            sold++;
            Assert.All(entity.Building.UpgradeData!.ResourceLevels.Values, static level => Assert.Equal(0, level.BuildTime));
        }
        // The count guards the loop: without it, the test would also pass if no building were
        // found or all of them were skipped.
        Assert.Equal(6, sold);
    }

    [Fact]
    public void ThePlayersLevelRaisesHisBannerAndUnlocksTheNextCastleLevel()
    {
        var castleZone = _town.UpgradeZone("Castle");
        _town.AssertShown(false, castleZone);
        // Enough experience for the fourth level.
        _town.Give("Experience", 165);
        _town.Game.StepUntil(() => _town["CharacterLevel"].Level == 4, "the fourth level");
        Assert.Empty(_town.Game.Save.LevelUpRaw);
        // More than the price, so that enough is left for the current goal.
        _town.Give("RegularCoins", 1000);
        _town.Give("Wood", 1000);
        _town.StopIn(castleZone);
        _town.Game.StepUntil(() => _town["Castle"].Level == 2, "the stone walls");
        // The level rises before the castle's view shows it. The hero moves on only when the new
        // walls stand and the director is idle again.
        _town.Game.StepUntil(() => _town.Game.Loop.Director.IsIdle && _town["Castle"].LevelView!.CurrentLevel == 2, "the camera's return");
        _town.StepAside();

        _town.Restart();
        Assert.Equal((2, 4), (_town["Castle"].Level, _town["CharacterLevel"].Level));
    }

    [Fact]
    public void TheSmallWindowSellsOnlyAvailableLevels()
    {
        const string Cart = "BuildingCart";
        // The cart can be built from the fifth level of the player on.
        _town.Give("Experience", 285);
        _town.Game.Wait(6);
        _town.Build(Cart);
        _town.StepAside();
        // The cart unlocks the daily goals, which a window presents.
        _town.Game.Wait(6);
        // The window has to open with an empty purse, so that the coins given below arrive while
        // it is already shown.
        _town.TakeAll("RegularCoins");
        _town.StopIn(_town.UpgradeZone(Cart));
        _town.Game.Wait(1);
        // As if these coins had still been flying when the hero arrived.
        _town.Give("RegularCoins", 600);
        _town.Game.Press("Improve");
        // The 600 coins are the exact price, so nothing is left.
        Assert.Equal((2, 0), (_town[Cart].Level, _town.GetAmount("RegularCoins")));

        // The next level needs a higher castle, regardless of the coins.
        _town.Give("RegularCoins", 5000);
        var window = _town.Game.Get<UiButtonsUpgradeView>();
        window.buttonUpgrade.Click();
        Assert.Equal((2, 5000), (_town[Cart].Level, _town.GetAmount("RegularCoins")));
        Assert.True(window.maxLevelObject.IsActive);
    }

    /// <summary>The fourth level is the first that takes time to build: a minute.</summary>
    private void PayForTheFourthLevel()
    {
        _town.Build(House);
        // The castle comes first, as it limits the levels of the house. The house is then set to
        // level 3 directly, so only the fourth level has to be paid.
        _town["Castle"].LevelUp(3);
        _town[House].LevelUp(3);
        _town.StepAside();
        // More than the price, so that enough is left for the current goal.
        _town.Give("Wood", 1000);
        _town.Give("RegularCoins", 1000);
        _town.StopIn(_town.UpgradeZone(House));
        // Returns as soon as the construction has begun: the level is still 3, and nearly the
        // whole minute is ahead.
        _town.Game.StepUntil(() => _town[House].HasUpgradeProcess, "the construction");
    }
}
