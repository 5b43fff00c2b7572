using System.Numerics;
using Keepshore.Engine;
using Keepshore.Engine.Devices;
using Keepshore.Engine.Timing;
using Keepshore.Game.Battle.Buffs;
using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Attacks;
using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Characters.Harvest;
using Keepshore.Game.Characters.Targets;
using Keepshore.Game.Construction;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Economy.Levels;
using Keepshore.Game.Goods.Piles;
using Keepshore.Game.Goods.Workers;
using Keepshore.Game.Monetization.Rewarded;
using Keepshore.Game.Monetization.Shop;
using Keepshore.Game.Platform;
using Keepshore.Game.Progression.Hints;
using Keepshore.Game.Progression.Missions;
using Keepshore.Game.Services.Analytics;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Localization;
using Xunit;

namespace Keepshore.Game.Tests.Monetization;

/// <summary>What the game offers for a ticket or an advert outside the shop.</summary>
public sealed class RewardedTests : IDisposable
{
    private const string CoinId = "RegularCoins", TicketId = "Tickets";

    private readonly GameFixture _game = new();

    public RewardedTests()
    {
        _game.Arrive();
        _game.Give(TicketId, 20);
    }

    private LevelVo SavedLevel => _game.Save.LevelVo;

    [Fact]
    public void AChestAppearsAgainElsewhere()
    {
        _game.Building("BuildingQuarry").LevelUp(1);
        _game.StepUntil(() => Chest("ChestCoins").IsShown, "the first chest");
        _game.StepUntil(() => _game.Loop.Director.IsIdle, "the camera to return");
        var (chest, window) = (Chest("ChestCoins"), _game.Get<UiChestRewardPresenter>());
        // A ring over it shows the hero how long it stays.
        _game.WalkTo(chest.Transform.Position + new Vector3(3, 0, 0));
        _game.Wait(1);
        var ring = chest.Object.Find<UiInteractView>()!;
        Assert.True(ring.Object.FindAbove<BuildingSign>()!.IsSeen);
        Assert.InRange(ring.imageProgress.FillAmount, .5f, .98f);
        // What is in it was counted when it appeared.
        long content = chest.Reward!.Amount;
        _game.Get<GameConfig>().GetAdConfigData().RwChestMultiplier *= 10;
        StopAt(chest.ActivateTriggerZone);
        _game.StepUntil(window.IsShow, "its window");
        Assert.Equal(content, window.Offer!.Reward.Amount);
        // The chest stays while its window is open.
        MakeOlder(SavedLevel.RwChests[chest.Guid], 88);
        _game.Wait(5);
        Assert.True(chest.IsShown);

        var (coins, tickets, reward) = (_game.GetAmount(CoinId), _game.GetAmount(TicketId), window.Offer!.Reward.Amount);
        _game.Press(window.View.buttonTickets);
        window.View.buttonTickets.Click();
        _game.Wait(.5f);
        Assert.Equal((false, tickets - 1, coins), (chest.IsShown, _game.GetAmount(TicketId), _game.GetAmount(CoinId)));

        // The coins that still lay on the ground aren't lost.
        _game.Restart();
        _game.Arrive();
        _game.Wait(2);
        Assert.Equal((false, coins + reward), (Chest("ChestCoins").IsShown, _game.GetAmount(CoinId)));
        MakeOlder(SavedLevel.RwChests[Chest("ChestCoins").Guid], 240);
        _game.StepUntil(() => Chest("ChestCoins").IsShown, "the next chest");
        _game.Restart();
        _game.Arrive();
        chest = Chest("ChestCoins");
        _game.StepUntil(() => chest.IsShown, "the same chest after a restart");
        var place = chest.Transform.Position;
        MakeOlder(SavedLevel.RwChests[chest.Guid], 90);
        _game.StepUntil(() => !chest.IsShown, "its end");
        MakeOlder(SavedLevel.RwChests[chest.Guid], 240);
        _game.StepUntil(() => chest.IsShown, "one more");
        Assert.NotEqual(place, chest.Transform.Position);
    }

    [Fact]
    public void AHarvestBoostIsNotOfferedWhileOneIsActive()
    {
        _game.Building("Castle").LevelUp(3);
        _game.StepUntil(() => Chest("ChestBoost").IsShown, "the first chest");
        _game.StepUntil(() => _game.Loop.Director.IsIdle, "the camera to return");
        var (chest, window) = (Chest("ChestBoost"), _game.Get<UiRwChestHarvestBoostPresenter>());
        StopAt(chest.ActivateTriggerZone);
        _game.StepUntil(window.IsShow, "its window");
        Assert.Equal(("+50%", "01:00"), (window.View.increaseValueText.Text, window.View.timerText.Text));
        _game.Wait(.5f);
        _game.Press(window.View.buttonTickets);
        _game.Wait(1);
        Assert.True(_game.Get<IBuffService>().HasEffect(EBuffType.IncreaseObjectDamage));
        MakeOlder(SavedLevel.RwChests[chest.Guid], 300);
        _game.Wait(3);
        Assert.False(chest.IsShown);
    }

    [Fact]
    public void AHarvestBoostIsNotOfferedToWhoFellsEveryTreeWithOneBlow()
    {
        var gear = _game.Get<IInventoryItemsProvider>();
        string oldAxe = gear.GetEquippedBySlot("Axe")!.Guid!;
        foreach (string tool in (string[])["Axe", "Pickaxe", "FishingRod", "Scissors"])
        {
            var best = gear.CreateItem($"{tool}_Legendary", save: false);
            best.Level = gear.GetItemData(best.Id)!.UpgradeMaxLv;
            gear.Equip(best.Guid!);
        }
        _game.Building("Castle").LevelUp(3);
        _game.Wait(10);
        Assert.False(Chest("ChestBoost").IsShown);
        gear.Equip(oldAxe);
        _game.StepUntil(() => Chest("ChestBoost").IsShown, "the chest");
    }

    [Fact]
    public void TheCartGivesItsLoadAndFillsAgain()
    {
        // At this level, the cart brings planks.
        _game.Building("BuildingCart").LevelUp(2);
        var cart = _game.Building("BuildingCart").Entity.RwCard.Data;
        _game.Wait(2);
        long load = cart.StockFormation.Stock["Planks"], planks = _game.GetAmount("Planks"), tickets = _game.GetAmount(TicketId);
        Assert.True(load > 0);
        // A full cart doesn't grow with the player.
        _game.Get<IPlayerService>().Player.SetLevel(15);
        StopAt(cart.ActivateTriggerZone);
        _game.Wait(5);
        // Only a press takes the ticket, also by keys.
        Assert.Equal((load, tickets), (cart.StockFormation.Stock["Planks"], _game.GetAmount(TicketId)));
        _game.StepUntil(() =>
        {
            _game.Press(Key.Tab);
            return _game.Loop.Canvases.Presses.Focus.Widget == cart.Sign.button;
        }, "the focus at the cart", timeout: 1);
        _game.Press(Key.Enter);
        _game.Wait(1);
        Assert.Equal((false, tickets - 1), (cart.IsLoaded, _game.GetAmount(TicketId)));

        // After a journey, the planks are not lost and the cart is still empty.
        _game.Sail();
        _game.Get<ISceneController>().LoadGameLevel();
        _game.Arrive();
        _game.Wait(2);
        cart = _game.Building("BuildingCart").Entity.RwCard.Data;
        Assert.Equal((false, planks + load), (cart.IsLoaded, _game.GetAmount("Planks")));
        Assert.NotNull(cart.Sign.icon.Picture);
        // The cart is loaded again after 300 seconds.
        SavedLevel.RwCarts[cart.Building.Guid].LastUsedTime -= 300;
        _game.StepUntil(() => cart.IsLoaded, "another load");
    }

    [Theory]
    [InlineData(.5f)]
    [InlineData(3)]
    public void APaidLoadThatTheHeroLeavesOnTheGroundIsNotLost(float secondsUntilRestart)
    {
        // At this level, the cart brings planks.
        _game.Building("BuildingCart").LevelUp(2);
        var cart = _game.Building("BuildingCart").Entity.RwCard.Data;
        _game.Wait(2);
        long expected = _game.GetAmount("Planks") + cart.StockFormation.Stock["Planks"];
        cart.Sign.button.Click();
        _game.Wait(secondsUntilRestart);
        Assert.True(!cart.IsLoaded && _game.GetAmount("Planks") < expected);
        _game.Restart();
        _game.Arrive();
        _game.Wait(3);
        Assert.Equal(expected, _game.GetAmount("Planks"));
    }

    [Fact]
    public void AHeroGetsTheLoadOfACartForAnAdvertIfOneIsAvailableWhenHeComes()
    {
        _game.Building("BuildingCart").LevelUp(1);
        OfferCart("TRIGGER");
        var cart = _game.Building("BuildingCart").Entity.RwCard.Data;
        _game.Set((TicketId, 0));
        // The next advert is available four minutes after this one.
        _game.Get<IAdController>().ShowRewarded("ad_rewarded_shop", static _ => { });
        _game.Wait(4);
        // The offer is reported when the hero comes near the cart, so he starts further away.
        _game.WalkTo(-6, -13);
        var sent = _game.RecordSignals<SignalAnalyticsCustomSend>();
        StopAt(cart.ActivateTriggerZone);
        _game.Wait(3);
        Assert.True(cart.IsLoaded);
        // In analytics, "ad_rewarded_start" stands for the offer of an advert, and "ad_rewarded_shown" for its start.
        Assert.Equal(["ad_rewarded_start", "Wood show"], Describe(sent));
        _game.Get<Clock>().SkipDate(TimeSpan.FromMinutes(4));
        _game.Wait(4);
        Assert.True(cart.IsLoaded);
        // He leaves the mark, but not the neighbourhood of the cart.
        _game.WalkTo(cart.ActivateTriggerZone.Transform.Position + new Vector3(0, 0, -3));
        StopAt(cart.ActivateTriggerZone);
        _game.StepUntil(() => !cart.IsLoaded, "its load");
        Assert.Equal(["rewarded_offer", "Wood click", "Wood claim", "ad_rewarded_shown", "Wood income"], Describe(sent).Skip(2));
    }

    /// <summary>The button is on the sign of the cart, or in a window that opens there. The case of the setting doesn't matter.</summary>
    [Theory]
    [InlineData("popup_small")]
    [InlineData("POPUP_FULLSCREEN")]
    public void TheCartCanRequireAPressInsteadOfWaiting(string cartUi)
    {
        _game.Building("BuildingCart").LevelUp(1);
        OfferCart(cartUi);
        var (cart, window, tickets) = (_game.Building("BuildingCart").Entity.RwCard.Data, _game.Get<UiChestRewardPresenter>(), _game.GetAmount(TicketId));
        StopAt(cart.ActivateTriggerZone);
        _game.Wait(3);
        Assert.True(cart.IsLoaded);
        if (window.IsShow())
        {
            string inEnglish = window.View.caption.Text;
            _game.Get<ILocalizationProvider>().ChangeLanguage("German");
            Assert.NotEqual(inEnglish, window.View.caption.Text);
        }
        _game.Press(cartUi == "popup_small" ? cart.Sign.button : window.View.buttonTickets);
        _game.Wait(1);
        Assert.Equal((false, tickets - 1, false), (cart.IsLoaded, _game.GetAmount(TicketId), window.IsShow()));
    }

    /// <summary>The button's offers are made in the name of a building, which may be the cart. Both open the same window.</summary>
    [Fact]
    public void ACartThatAlsoHelpsWithTheGoalGivesItsLoadOnce()
    {
        _game.Get<GameConfig>().GetAdConfigData().RwUiOfferRequiredBuilding = "BuildingCart";
        _game.Building("BuildingCart").LevelUp(1);
        OfferCart("popup_fullscreen");
        var window = _game.Get<UiChestRewardPresenter>();
        StopAt(_game.Building("BuildingCart").Entity.RwCard.Data.ActivateTriggerZone);
        _game.StepUntil(window.IsShow, "the window");
        var load = window.Offer!.Reward;
        long before = _game.GetAmount(load.Id);
        _game.Wait(1);
        _game.Press(window.View.buttonTickets);
        _game.Wait(3);
        // What still lies on the ground is credited now.
        _game.Get<ISceneController>().LoadGameLevel();
        _game.Arrive();
        Assert.Equal(before + load.Amount, _game.GetAmount(load.Id));
    }

    [Fact]
    public void AHiredCarrierWorksForAWhile()
    {
        foreach (string id in (string[])["BuildingWoodcutter", "BuildingSawmill", "BuildingHirePost"])
            _game.Building(id).LevelUp(1);
        var post = _game.Building("BuildingHirePost").Entity.RwBotHiring.Data;
        _game.StepUntil(() => post.Carriers.GetBots().Count == 1, "the carrier");
        var (carrier, mill) = (post.Carriers.GetBots()[0], _game.Building("BuildingSawmill").Object.Find<StockIntake>()!.Stock);
        var wood = _game.Building("BuildingWoodcutter").Entity.BuildingCollectionZone.Data.Stock;
        wood.Receive("Wood", 12);
        _game.Wait(10);
        Assert.Equal(0, mill["Wood"]);
        long tickets = _game.GetAmount(TicketId);
        StopAt(post.ActivateTriggerZone);
        // Whoever stopped here for another reason has time to see the mark fill, and to leave.
        _game.Wait(2);
        Assert.Equal(tickets, _game.GetAmount(TicketId));
        _game.StepUntil(() => mill["Wood"] > 0, "wood at the mill");
        Assert.False(post.ActivateTriggerZone.Object.IsActive);

        // The carrier is hired for 180 seconds.
        SavedLevel.RwBotHiring[post.Building.Guid].LastUsedTime -= 120;
        _game.Wait(1);
        Assert.StartsWith("00:5", post.Sign.text.Text);
        SavedLevel.RwBotHiring[post.Building.Guid].LastUsedTime -= 60;
        wood.Receive("Wood", 6);
        _game.StepUntil(() => carrier.Transform.Position.FlatDistanceTo(post.Transform.Position) < 5 && carrier.IsEmptyStack(),
            "the carrier at his post");
        // The hero still stands there, which costs him nothing.
        Assert.Equal((true, tickets - 1), (post.ActivateTriggerZone.Object.IsActive, _game.GetAmount(TicketId)));

        // When hiring is disabled, the carrier works free of charge.
        _game.Get<GameConfig>().GetAdConfigData().RwTransportersEnabled = false;
        long before = mill.Total;
        wood.Receive("Wood", 6);
        _game.StepUntil(() => mill.Total > before, "more wood at the mill");
    }

    [Fact]
    public void TheWarehouseEmptiesAllPilesAtOnce()
    {
        foreach (string id in (string[])["BuildingWoodcutter", "BuildingSawmill", "BuildingWarehouse"])
            _game.Building(id).LevelUp(1);
        var (wood, planks) = (_game.Building("BuildingWoodcutter").Entity.BuildingCollectionZone.Data.Stock,
            _game.Building("BuildingSawmill").Entity.BuildingCollectionZone.Data.Stock);
        var (button, window) = (_game.Get<UiRewardedKeepsButtonView>(), _game.Get<UiRewardedKeepsViewPresenter>());
        _game.Wait(2);
        Assert.False(button.root.IsActive);
        window.Open();
        Assert.False(window.View.buttonTickets.IsInteractable);
        window.Close();
        wood.Receive("Wood", wood.Limit);
        planks.Receive("Planks", 7);
        _game.StepUntil(() => button.root.IsActive && _game.Loop.Director.IsIdle, "the button");
        long before = _game.GetAmount("Wood"), units = wood.Total;
        _game.Press(button.buttonSelect);
        _game.Wait(1);
        Assert.Equal(2, window.View.collectionRewardedKeepsItem.Count());
        // If carriers empty the piles before the press, no ticket is spent.
        wood.Take("Wood", units);
        planks.Take("Planks", 7);
        long tickets = _game.GetAmount(TicketId);
        window.View.buttonTickets.Click();
        Assert.Equal(tickets, _game.GetAmount(TicketId));
        wood.Receive("Wood", units);
        planks.Receive("Planks", 7);
        _game.Press(window.View.buttonTickets);
        _game.StepUntil(() => !window.HasCollectProcess, "the goods to arrive");
        _game.Wait(1);
        Assert.Equal(7, _game.GetAmount("Planks"));
        // The woodcutter goes on working in the meantime.
        Assert.InRange(_game.GetAmount("Wood"), before + units, before + units + 20);
    }

    /// <summary>An offer is counted once: when a pile becomes full, or when the player looks at what was full before.</summary>
    [Fact]
    public void AFullPileIsOfferedOnceForAnAdvert()
    {
        _game.Set((TicketId, 0));
        foreach (string id in (string[])["BuildingWoodcutter", "BuildingWarehouse"])
            _game.Building(id).LevelUp(1);
        var wood = _game.Building("BuildingWoodcutter").Entity.BuildingCollectionZone.Data.Stock;
        wood.Receive("Wood", wood.Limit);
        Assert.Equal((1, 1), (CountOffers(), LookAndCountOffers()));
        // The button that comes back after its window isn't new.
        Assert.Equal((1, 2), (CountOffers(), LookAndCountOffers()));
        _game.Restart();
        _game.Arrive();
        Assert.Equal((2, 3), (CountOffers(), LookAndCountOffers()));

        int CountOffers()
        {
            _game.StepUntil(() => _game.Get<UiRewardedKeepsButtonView>().root.IsActive && _game.Loop.Director.IsIdle, "the button");
            return _game.Get<IAdController>().GetAdShowCount("ad_rewarded_get_res_from_keeps");
        }

        int LookAndCountOffers()
        {
            var window = _game.Get<UiRewardedKeepsViewPresenter>();
            _game.Press(_game.Get<UiRewardedKeepsButtonView>().buttonSelect);
            _game.Wait(1);
            _game.Press(window.View.buttonClose);
            _game.StepUntil(() => !window.IsShow(), "its end");
            return _game.Get<IAdController>().GetAdShowCount("ad_rewarded_get_res_from_keeps");
        }
    }

    [Fact]
    public void GoodsFromPilesReachTheHeroWhereverHeGoes()
    {
        foreach (string id in (string[])["BuildingWoodcutter", "BuildingFarm", "BuildingWarehouse"])
            _game.Building(id).LevelUp(1);
        var (wood, grain, window) = (_game.Building("BuildingWoodcutter").Entity.BuildingCollectionZone.Data,
            _game.Building("BuildingFarm").Entity.BuildingCollectionZone.Data, _game.Get<UiRewardedKeepsViewPresenter>());
        StopAt(wood.CollectTriggerZone);
        _game.Wait(1);
        wood.Stock.Receive("Wood", wood.Stock.Limit);
        grain.Stock.Receive("Grain", grain.Stock.Limit);
        long all = _game.GetAmount("Wood") + wood.Stock.Total;
        window.Open();
        _game.Wait(.6f);
        _game.Press(window.View.buttonTickets);
        _game.WalkTo(-10, 0);
        _game.StepUntil(() => !window.HasCollectProcess, "the wood to arrive");
        _game.Wait(1);
        var hero = _game.Get<ICharactersController>().PlayerMain!;
        // Grain is carried on the back, so the hero has to fetch it himself.
        Assert.Equal((0, true), (hero.Stack.Count, grain.Stock.Total > 0));
        Assert.InRange(_game.GetAmount("Wood"), all, all + 20);
    }

    [Fact]
    public void ALentWeaponIsKeptAfterDeathButNotAtHome()
    {
        _game.Save.ArmyTransfer = [new ArmyTransferVo { BuildingId = "BuildingSquad1", Characters = ["SoldierSpear"] },
            new ArmyTransferVo { BuildingId = "BuildingWeaponRack", Level = 1 }];
        _game.Sail();
        var (characters, rack, window) = (_game.Get<ICharactersController>(), _game.Loop.Scene.Find<OcRwWeapon>()!, _game.Get<UiWeaponRewardPresenter>());
        var before = (characters.PlayerMain!.MaxHealth, characters.PlayerMain.DamageCharacters);
        var (health, damage) = before;
        StopAt(rack.ActivateTriggerZone);
        _game.StepUntil(window.IsShow, "the offer");
        _game.Wait(.5f);
        _game.Press(window.View.buttonClose);
        _game.Wait(1);
        characters.PlayerMain.DeathSelf();
        _game.StepUntil(() => characters.PlayerMain is null, "his death");
        _game.StepUntil(window.IsShow, "the same offer at his return");
        _game.Wait(.5f);
        _game.Press(window.View.buttonTickets);
        _game.Wait(1);
        Assert.True(characters.PlayerMain.Health.Value > health * 1.5f && characters.PlayerMain.DamageCharacters > damage * 1.2f);
        Assert.False(rack.ActivateTriggerZone.Object.IsActive || rack.Entity.Building.LevelView!.Object.IsActive);
        health = characters.PlayerMain.MaxHealth;
        // He can't be hurt for the first two seconds of the battle, which goes on when the window has closed.
        _game.Wait(1.5f);
        characters.PlayerMain.DeathSelf();
        _game.StepUntil(() => characters.PlayerMain is null, "his death");
        _game.StepUntil(() => characters.PlayerMain is not null, "his return");
        _game.Wait(1);
        Assert.Equal((health, "SwordLegendary", false), (characters.PlayerMain!.MaxHealth, characters.PlayerMain.DefaultWeapon!.Id, window.IsShow()));
        _game.Get<ISceneController>().Restart();
        _game.Arrive();
        var hero = _game.Get<ICharactersController>().PlayerMain!;
        Assert.Equal((before, false), ((hero.MaxHealth, hero.DamageCharacters), hero.DefaultWeapon!.Id == "SwordLegendary"));
    }

    /// <summary>Otherwise the player would pay for help that he no longer needs.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TheWeaponIsNoLongerOfferedAfterTheVictory(bool isByKeep)
    {
        _game.Save.ArmyTransfer = [new ArmyTransferVo { BuildingId = "BuildingSquad1", Characters = ["SoldierSpear"] },
            new ArmyTransferVo { BuildingId = "BuildingWeaponRack", Level = 1 }];
        _game.Sail();
        var (characters, rack, window) = (_game.Get<ICharactersController>(), _game.Loop.Scene.Find<OcRwWeapon>()!, _game.Get<UiWeaponRewardPresenter>());
        StopAt(rack.ActivateTriggerZone);
        _game.StepUntil(window.IsShow, "the offer");
        if (isByKeep)
            _game.Get<IBuildingsController>().DestroyAllEnemyBuildings();
        else
            _game.Get<IBattleController>().Win();
        _game.StepUntil(() => !window.IsShow(), "its end", timeout: .6f);
        Assert.Equal(isByKeep ? BattleOutcome.Open : BattleOutcome.Won, _game.Get<IBattleController>().Outcome);
        Assert.False(rack.ActivateTriggerZone.Object.IsActive);
        characters.PlayerMain!.DeathSelf();
        _game.StepUntil(() => characters.PlayerMain is null, "his death");
        _game.StepUntil(() => characters.PlayerMain is not null, "his return");
        _game.Wait(1);
        Assert.False(window.IsShow());
    }

    /// <summary>The last raiders take a moment to fall after it, and he may return just then.</summary>
    [Fact]
    public void TheWeaponIsNoLongerOfferedOnceTheKeepHasFallen()
    {
        _game.Save.ArmyTransfer = [new ArmyTransferVo { BuildingId = "BuildingSquad1", Characters = ["SoldierSpear"] },
            new ArmyTransferVo { BuildingId = "BuildingWeaponRack", Level = 1 }];
        _game.Sail();
        var characters = _game.Get<ICharactersController>();
        characters.PlayerMain!.DeathSelf();
        _game.StepUntil(() => characters.PlayerMain is null, "his death");
        _game.Wait(.8f);
        var keep = _game.Get<ITargetBuildingProvider>().GetEnemyTarget(isEnemy: true).Single(static building => building.Entity.HasCastleMainLevel);
        keep.ApplyDamage(new DamageData(keep.MaxHealth, null), isBaseTarget: true);
        _game.StepUntil(() => characters.PlayerMain is not null, "his return");
        Assert.Equal((BattleOutcome.Open, false), (_game.Get<IBattleController>().Outcome, _game.Get<UiWeaponRewardPresenter>().IsShow()));
    }

    [Fact]
    public void AButtonOffersWhatTheMissionNeeds()
    {
        var (view, window) = (_game.Get<UiOfferResourcesButtonView>(), _game.Get<UiChestRewardPresenter>());
        _game.Building("BuildingTradeTent").LevelUp(1);
        _game.Wait(2);
        // The first offer comes one pause after the tent.
        _game.Wait(170);
        Assert.False(view.root.IsActive);
        _game.StepUntil(() => view.root.IsActive, "the offer", 15);
        var state = SavedLevel.RwUiOffer;
        // An offer stays for 270 seconds, which start again when the player comes back.
        state.LastUsedTime -= 200;
        _game.Get<ISceneController>().LoadGameLevel();
        _game.Arrive();
        (view, window, state) = (_game.Get<UiOfferResourcesButtonView>(), _game.Get<UiChestRewardPresenter>(), SavedLevel.RwUiOffer);
        _game.Wait(3);
        Assert.InRange(view.slider.Value, .9f, 1);
        // The button makes way for its window. If the player refuses, it comes back for the rest of the time, which doesn't count as another offer.
        state.LastUsedTime -= 140;
        int offers = _game.Save.UiOfferActivateCount;
        _game.Press(view.button);
        _game.StepUntil(window.IsShow, "its window");
        _game.Wait(3);
        Assert.False(view.root.IsActive);
        _game.Press(window.View.buttonClose);
        _game.StepUntil(() => !window.IsShow(), "its end");
        Assert.Equal((true, offers), (view.root.IsActive, _game.Save.UiOfferActivateCount));
        Assert.InRange(view.slider.Value, .4f, .5f);
        _game.Press(view.button);
        _game.StepUntil(window.IsShow, "the window again");
        _game.Wait(.5f);
        var (good, amount) = (window.Offer!.Reward.Id, window.Offer.Reward.Amount);
        long before = _game.GetAmount(good);
        _game.Press(window.View.buttonTickets);
        _game.Wait(4);
        Assert.Equal((before + amount, false, false), (_game.GetAmount(good), view.root.IsActive, state.IsActive));

        // A new goal leaves the present offer as it is, and shortens the pause after it. A harvest boost is offered when a plot has to be cleared.
        state.LastUsedTime -= 180;
        _game.StepUntil(() => view.root.IsActive, "the next offer");
        string goods = view.text.Text;
        _game.Get<IMissionsController>().SetNewMissionIndexDebug(8);
        _game.Wait(8);
        Assert.Equal((true, goods), (view.root.IsActive, view.text.Text));
        _game.Press(view.button);
        _game.StepUntil(window.IsShow, "its window");
        _game.Wait(1);
        _game.Press(window.View.buttonClose);
        _game.StepUntil(() => view.root.IsActive, "the button again");
        Assert.NotEqual("+50%", view.text.Text);
        state.LastUsedTime -= 270;
        _game.StepUntil(() => !view.root.IsActive, "its end");
        state.LastUsedTime -= 60;
        _game.Get<IMissionsController>().SetNewMissionIndexDebug(8);
        _game.StepUntil(() => view.root.IsActive, "the boost", 15);
        Assert.Equal("+50%", view.text.Text);
        _game.Press(view.button);
        _game.Wait(1);
        _game.Press(_game.Get<UiRwChestHarvestBoostView>().buttonTickets);
        _game.Wait(1);
        Assert.True(_game.Get<IBuffService>().HasEffect(EBuffType.IncreaseObjectDamage));
        Assert.False(view.root.IsActive);
    }

    /// <summary>The button is pale while the player has to wait, and lasts until he can take what it offers.</summary>
    [Fact]
    public void AnOfferOutlastsTheWaitForAnAdvert()
    {
        var view = _game.Get<UiOfferResourcesButtonView>();
        _game.Set(("Tickets", 0));
        _game.Building("BuildingTradeTent").LevelUp(1);
        _game.Wait(2);
        _game.Get<IAdController>().ShowRewarded("ad_rewarded_shop", static _ => { });
        _game.Wait(3);
        SavedLevel.RwUiOffer.LastUsedTime -= 175;
        _game.StepUntil(() => view.root.IsActive, "the offer", 15);
        Assert.Equal((true, true), (view.button.IsGrey, view.payment.Clock.IsActive));
        _game.StepUntil(() => !view.button.IsGrey || !view.root.IsActive, "the end of the wait", 300);
        Assert.Equal((true, false), (view.root.IsActive, view.payment.Clock.IsActive));
    }

    [Fact]
    public void MissingGoodsAreAvailableForATicketOrGems()
    {
        var (popup, shop) = (_game.Get<UiPopupNotEnoughRwViewPresenter>(), _game.Get<UiShopView>());
        List<CurrencyAmount> price = [_game.MakeAmount(CoinId, 5000), _game.MakeAmount("Gem", 40)];
        _game.Set(("Gem", 0));
        long perTicket = popup.GetRewardCurrencies(price)[0]!.Amount;
        popup.Open(price, price[0]);
        _game.Wait(.7f);
        // The missing gems aren't listed, because they are offered only when nothing else is missing.
        Assert.Equal(1, popup.View.collectionUiItemNotEnoughPrice.Count());
        _game.Press(popup.View.buttonGems);
        _game.Wait(.7f);
        Assert.Equal((false, true), (popup.IsShow(), shop.IsShow()));
        shop.buttonClose.Click();
        // What a ticket brings costs 3 gems. They buy the whole amount, whatever the purse has.
        long gems = (long)Math.Ceiling(5000f / perTicket * 3), coins = 860;
        _game.Set(("Gem", gems), (CoinId, coins));
        popup.Open(price, price[0]);
        _game.Wait(.7f);
        _game.Press(popup.View.buttonGems);
        _game.Wait(4);
        Assert.Equal((0, coins + 5000, false), (_game.GetAmount("Gem"), _game.GetAmount(CoinId), popup.IsShow()));
        _game.Set((CoinId, 0));
        popup.Open(price, price[0]);
        _game.Wait(.7f);
        _game.Press(popup.View.buttonTickets);
        _game.Wait(4);
        Assert.Equal(perTicket, _game.GetAmount(CoinId));
        // Gems aren't sold for gems, not even to somebody who has received some in the meantime.
        popup.Open(price, price[1]);
        _game.Wait(.7f);
        Assert.Equal(2, popup.View.collectionUiItemNotEnoughPrice.Count());
        _game.Set(("Gem", 1000));
        _game.Press(popup.View.buttonGems);
        _game.Wait(.7f);
        Assert.Equal((1000, false, true), (_game.GetAmount("Gem"), popup.IsShow(), shop.IsShow()));
        // The way to the shop has taken the place of the price, which comes back.
        popup.Open(price, price[0]);
        Assert.Equal(gems.ToFormatNumber(), popup.View.gemPrice.textAmount.Text);
    }

    public void Dispose() => _game.Dispose();

    private static IEnumerable<string> Describe(IEnumerable<SignalAnalyticsCustomSend> sent)
        => sent.Select(static signal => signal.EventData!.TryGetValue("action_type", out var action)
            ? $"{signal.EventData["place"]}".Replace("_ad_rewarded_cart", $" {action}") : signal.EventName);

    /// <summary>
    /// Moves the last change of a chest back, as if this time had passed since. A chest stays for 90 seconds. The next one appears 240 seconds later, or
    /// 300 for a harvest boost.
    /// </summary>
    private static void MakeOlder(RwChestVo state, long seconds) => state.LastUsedTime -= seconds;

    private OcRwChest Chest(string name) => _game.Loop.Scene.FindAll<OcRwChest>(alsoInactive: true).First(chest => chest.Object.Name == name);

    /// <summary>Loads the level again with another setting.</summary>
    private void OfferCart(string cartUi)
    {
        _game.Get<GameConfig>().GetAdConfigData().RwCartUi = cartUi;
        _game.Get<ISceneController>().LoadGameLevel();
        _game.Arrive();
        _game.Wait(2);
    }

    /// <summary>Walks to a zone and stops there.</summary>
    private void StopAt(TriggerZone zone)
    {
        _game.StepUntil(() => _game.Loop.Director.IsIdle, "the camera to return");
        _game.WalkTo(zone.Transform.Position);
    }
}
