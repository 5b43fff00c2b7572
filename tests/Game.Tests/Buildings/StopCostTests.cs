using System.Numerics;
using Keepshore.Engine.Devices;
using Keepshore.Engine.Triggers;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Piles;
using Keepshore.Game.Economy.Flying;
using Keepshore.Game.Monetization;
using Keepshore.Game.Progression.Missions;
using Keepshore.Playtest.Players;
using R3;
using Xunit;

namespace Keepshore.Game.Tests.Buildings;

/// <summary>What a stop costs the hero, on marks with a price and beside them.</summary>
public sealed class StopCostTests
{
    /// <summary>Everything is built, and most buildings still have a price for their next level.</summary>
    private static readonly PreparedGame WholeTown = PreparedGame.LateGame with
    {
        Buildings = PreparedGame.LateGame.Buildings.ToDictionary(static built => built.Key,
            static built => built.Key == "Castle" ? built.Value : (built.Value + 1) / 2),
    };

    public static TheoryData<string, PreparedGame> Towns => new()
    {
        { "the first island", PreparedGame.FirstIsland },
        { "the second chapter", PreparedGame.SecondChapter },
        { "the whole town", WholeTown },
    };

    /// <summary>The player stops at goods, at the tent, at a board or at a door, and thinks of nothing else.</summary>
    [Theory]
    [MemberData(nameof(Towns))]
    public void AStopPaysForNothingBesideTheHero(string town, PreparedGame stage)
    {
        using var game = new GameFixture(stage: stage);
        game.Arrive();
        game.Wait(2);
        var (hero, stance) = (game.Get<ICharactersController>().PlayerMain!, game.Get<HeroStance>());
        var marks = game.Loop.Scene.FindAll<TriggerZone>().FindAll(static zone => zone.stopToActivate && zone.Use != ZoneUse.Costs);
        var (faults, stops) = (new List<string>(), 0);
        foreach (var mark in marks)
        {
            foreach (var place in PlacesAt(mark))
            {
                var paid = new Dictionary<string, long>();
                game.Set(("RegularCoins", 50_000), ("Wood", 5000), ("Planks", 5000), ("Stone", 5000));
                if (mark.Use == ZoneUse.Gives && mark.Object.FindAbove<OcCollectionZone>() is { } pile)
                    pile.Stock.Take(pile.Good, pile.Stock.Total);
                stance.Put(place);
                using (game.Get<ICurrencyController>().OnCurrencySpend.Where(_ => hero.TriggerZone is { IsTaking: true } zone && zone != mark)
                    .Subscribe(spent =>
                    {
                        string payment = $"{NameOf(hero.TriggerZone!)} {spent.Id}";
                        paid[payment] = paid.GetValueOrDefault(payment) + spent.Amount;
                    }))
                {
                    game.Wait(5);
                }
                stops++;
                if (paid.Count > 0)
                    faults.Add($"{NameOf(mark)} {place - mark.Transform.Position:0.0}: {string.Join(", ", paid)}");
                for (int i = 0; i < 5 && game.Loop.Canvases.FocusHolder is not null; i++)
                {
                    game.Press(Key.Escape);
                    game.Wait(1);
                }
            }
        }
        Assert.True(faults.Count == 0, $"{faults.Count} of {stops} stops in {town} cost something beside them:\n{string.Join('\n', faults)}");
    }

    /// <summary>A player who stops on his way from one mark to another seldom stands on a price.</summary>
    [Fact]
    public void FewWaysCrossAPrice()
    {
        const float MaxWay = 40, Step = .2f, MaxShare = .05f;
        using var game = new GameFixture(stage: WholeTown);
        game.Arrive();
        game.Wait(2);
        var marks = game.Loop.Scene.FindAll<TriggerZone>().FindAll(static zone => zone.stopToActivate);
        var prices = marks.FindAll(static mark => mark is { Use: ZoneUse.Costs, CanvasTriggerZone: CanvasBuild });
        var others = marks.ConvertAll(static mark => mark.Transform.Position).Except(prices.ConvertAll(static price => price.Transform.Position)).ToList();
        var (ways, corners) = (0, new List<Vector3>());
        var crossings = prices.ToDictionary(static price => price, static _ => 0);
        foreach (var (i, from) in others.Index())
        {
            foreach (var to in others.Skip(i + 1).Where(to => Vector3.Distance(from, to) < MaxWay && game.Loop.Navigation.FindPath(from, to, corners)))
            {
                ways++;
                foreach (var price in prices.Where(price => corners.Zip(corners.Skip(1)).Any(part => Crosses(price, part.First, part.Second))))
                    crossings[price]++;
            }
        }
        Assert.DoesNotContain(crossings, crossed => crossed.Value > ways * MaxShare);

        static bool Crosses(TriggerZone price, Vector3 from, Vector3 to)
        {
            int steps = (int)(Vector3.Distance(from, to) / Step) + 1;
            return Enumerable.Range(0, steps)
                .Any(step => price.Object.Require<TriggerVolume>().Placed.Distance(Vector3.Lerp(from, to, (float)step / steps)) <= 0);
        }
    }

    /// <summary>The hero may stop on his way, read the price and go on, even if he notices only then that he pays.</summary>
    [Theory]
    [InlineData("outside", 1.3f, false)]
    [InlineData("on the edge", .3f, true)]
    [InlineData("just inside", -.2f, true)]
    [InlineData("in the middle", -1.5f, true)]
    public void OnlyAHeroWhoStaysUntilTheEndPaysAPrice(string place, float distance, bool isInReach)
    {
        using var game = new GameFixture(stage: PreparedGame.SecondChapter);
        game.Arrive();
        game.Wait(2);
        var castle = game.Building("Castle").Entity;
        var zones = game.Get<IUpgradeTriggerZoneAddedReactiveSystem>();
        long price = zones.GetCurrencyAmountsLeftToComplete(castle).First(static amount => amount.Id == "RegularCoins").Amount;
        var mark = castle.UpgradeTrigger.Data.UpgradeTriggerZone!;
        foreach (var (seconds, pays) in new[] { (1.2f, false), (2.4f, false), (4, false), (7, isInReach) })
        {
            zones.Refund(castle);
            long coins = 10 * price;
            game.Set(("RegularCoins", coins), ("Wood", 5000), ("Planks", 5000), ("Stone", 5000));
            game.Get<HeroStance>().Put(mark.Transform.Position with { Z = mark.Object.Require<TriggerVolume>().Placed.Bounds.Min.Z - distance });
            game.Wait(seconds);
            game.Player.HoldKeys(1, Key.Down);
            game.Wait(1);
            Assert.True(game.GetAmount("RegularCoins") == (pays ? coins - price : coins), $"{seconds} s {place}");
        }
    }

    /// <summary>At first some of the money has landed, and later all that is left of the price is in the air.</summary>
    [Theory]
    [InlineData(4)]
    [InlineData(5)]
    public void APlayerWhoClosesTheGameGetsAnUnfinishedPaymentBack(float seconds)
    {
        const int Coins = 5000;
        using var game = new GameFixture(stage: PreparedGame.SecondChapter);
        game.Arrive();
        game.Wait(2);
        var castle = game.Building("Castle");
        game.Get<IUpgradeTriggerZoneAddedReactiveSystem>().Refund(castle.Entity);
        game.Set(("RegularCoins", Coins), ("Wood", Coins));
        game.Get<HeroStance>().Put(castle.Entity.UpgradeTrigger.Data.UpgradeTriggerZone!.Transform.Position);
        game.Wait(seconds);
        Assert.InRange(game.GetAmount("RegularCoins"), 1, Coins - 1);
        game.Restart();
        game.Arrive();
        Assert.Equal((Coins, Coins), (game.GetAmount("RegularCoins"), game.GetAmount("Wood")));
    }

    /// <summary>The player stays at the next castle level, while his goal is something else.</summary>
    [Fact]
    public void APriceThatCannotBeCompletedTakesNothing()
    {
        using var game = new GameFixture(stage: PreparedGame.SecondChapter);
        game.Arrive();
        game.Wait(2);
        var castle = game.Building("Castle").Entity;
        var (mark, zones) = (castle.UpgradeTrigger.Data.UpgradeTriggerZone!, game.Get<IUpgradeTriggerZoneAddedReactiveSystem>());
        Assert.NotEqual(mark, game.Get<IMissionsController>().PaidMark);
        zones.Refund(castle);
        long price = zones.GetCurrencyAmountsLeftToComplete(castle).First(static amount => amount.Id == "RegularCoins").Amount;
        game.Set(("RegularCoins", price - 1), ("Wood", 5000), ("Planks", 5000), ("Stone", 5000));
        game.Get<HeroStance>().Put(mark.Transform.Position);
        var told = game.RecordSignals<SignalShowItemIndicator>();
        game.Wait(8);
        Assert.Equal((price - 1, 5000, false),
            (game.GetAmount("RegularCoins"), game.GetAmount("Wood"), game.Get<ICharactersController>().PlayerMain!.WillBeServed));
        // He is told only what he doesn't have.
        var missing = Assert.Single(told, static sign => sign.IsMissing);
        Assert.Equal(("RegularCoins", 1), (missing.Id, missing.Amount));

        game.Set(("RegularCoins", 5000));
        game.Get<HeroStance>().Put(mark.Transform.Position);
        game.StepUntil(() => game.GetAmount("RegularCoins") == 5000 - price, "the purchase");
    }

    /// <summary>
    /// Another price asks the player before it takes what his goal requires, for example the coins for the next building. He may get the last of them while he
    /// stands there.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AnotherPriceTakesWhatTheGoalRequiresOnlyWhenThePlayerSaysSo(bool getsCoinsThere)
    {
        using var game = new GameFixture(stage: PreparedGame.SecondChapter);
        game.Arrive();
        game.Wait(2);
        var (castle, goal) = (game.Building("Castle").Entity, game.Get<IMissionsController>().CurrentMission!);
        var (mark, zones) = (castle.UpgradeTrigger.Data.UpgradeTriggerZone!, game.Get<IUpgradeTriggerZoneAddedReactiveSystem>());
        zones.Refund(castle);
        long price = zones.GetCurrencyAmountsLeftToComplete(castle)
            .First(static amount => amount.Id == "RegularCoins").Amount, kept = goal.GetKept("RegularCoins");
        Assert.InRange(kept, 1, long.MaxValue);
        game.Set(("RegularCoins", getsCoinsThere ? price - 1 : price + kept - 1), ("Wood", 5000), ("Planks", 5000), ("Stone", 5000));
        game.Get<HeroStance>().Put(mark.Transform.Position);
        game.Wait(6);
        if (getsCoinsThere)
            game.Give("RegularCoins", kept);
        game.Wait(2);
        var (sign, hero) = (mark.Object.Find<KeptSign>()!, game.Get<ICharactersController>().PlayerMain!);
        Assert.Equal((price + kept - 1, false), (game.GetAmount("RegularCoins"), hero.WillBeServed));
        Assert.Contains(goal.GetPurpose(), sign.Words, StringComparison.Ordinal);
        game.Press(Key.Enter);
        game.Wait(1);
        Assert.Equal(("", true), (sign.Words, hero.WillBeServed));
        game.StepUntil(() => game.Building("Castle").Level == 3, "the next level");
        Assert.Equal(kept - 1, game.GetAmount("RegularCoins"));
    }

    /// <summary>The question comes before he thinks that the mark ignores him, but not when he only stops to turn.</summary>
    [Theory]
    [InlineData(.25f, false)]
    [InlineData(.6f, true)]
    public void APriceAsksSoonAfterTheHeroHasStopped(float seconds, bool asks)
    {
        using var game = new GameFixture(stage: PreparedGame.SecondChapter);
        game.Arrive();
        game.Wait(2);
        var castle = game.Building("Castle").Entity;
        var (mark, zones) = (castle.UpgradeTrigger.Data.UpgradeTriggerZone!, game.Get<IUpgradeTriggerZoneAddedReactiveSystem>());
        zones.Refund(castle);
        // The goal requires some of them.
        game.Set([.. zones.GetCurrencyAmountsLeftToComplete(castle).Select(static price => (price.Id, price.Amount))]);
        game.Get<HeroStance>().Put(mark.Transform.Position);
        game.Wait(seconds);
        var sign = mark.Object.Find<KeptSign>()!;
        Assert.Equal(asks, sign.Words.Length > 0 && sign.Object.FindAbove<BuildingSign>()!.IsSeen);
    }

    /// <summary>
    /// Both prices cost logs, of which the player buys the last thirty where he stands. The goal is the quarry, which would keep them from the castle. They
    /// reach his purse in two seconds, and a price counts thirty logs in four.
    /// </summary>
    [Theory]
    [InlineData("Castle")]
    [InlineData("BuildingQuarry")]
    public void WhatThePlayerBuysForAPriceIsPaidAtOnce(string id)
    {
        using var game = new GameFixture(stage: PreparedGame.SecondChapter);
        game.Arrive();
        // Offers begin with the ballista, which the camera shows first.
        game.Building("BuildingBallista").LevelUp();
        game.Wait(8);
        var building = game.Building(id);
        var mark = id == "Castle" ? building.Entity.UpgradeTrigger.Data.UpgradeTriggerZone! : building.Entity.BuildTrigger.Data.BuildTriggerZone;
        Assert.Equal(id != "Castle", mark == game.Get<IMissionsController>().PaidMark);
        long price = ((CanvasBuild)mark.CanvasTriggerZone!).Prices.First(static price => price.CurrencyId == "Wood").Amount;
        game.Set(("RegularCoins", 5000), ("Wood", price - 30), ("Gem", 100));
        game.Get<HeroStance>().Put(mark.Transform.Position);
        game.Wait(5);
        game.Press(((CanvasBuild)mark.CanvasTriggerZone).Help!.resourcesButton.button);
        game.Wait(1);
        game.Press(game.Get<UiPopupNotEnoughRwView>().buttonGems);
        game.StepUntil(() => !mark.Object.IsActiveInScene, "the payment", timeout: 4.8f);
        Assert.Equal(0, game.GetAmount("Wood"));
    }

    /// <summary>
    /// He waits there for the last logs after he has bought the missing coins. If only the logs were paid then, he would get them back and pay once more.
    /// </summary>
    [Fact]
    public void APriceForWhichThePlayerHasBoughtSomethingIsPaidOnceTheRestArrives()
    {
        using var game = new GameFixture(stage: PreparedGame.SecondChapter);
        game.Arrive();
        game.Building("BuildingBallista").LevelUp();
        game.Wait(8);
        var mark = game.Building("Castle").Entity.UpgradeTrigger.Data.UpgradeTriggerZone!;
        var sign = (CanvasBuild)mark.CanvasTriggerZone!;
        game.Set([.. sign.Prices.Select(static price => (price.CurrencyId, price.Amount - 30)), ("Gem", 100)]);
        game.Get<HeroStance>().Put(mark.Transform.Position);
        game.Wait(5);
        game.Press(sign.Help!.resourcesButton.button);
        game.Wait(1);
        game.Press(game.Get<UiPopupNotEnoughRwView>().buttonGems);
        game.Wait(6);
        Assert.True(mark.IsActive);
        int interruptions = 0;
        mark.OnDeactivate.Where(_ => mark.Object.IsActiveInScene).Subscribe(_ => interruptions++);
        game.Get<ICurrencyController>().SpendToResourcePanel(game.MakeAmount("Wood", 30), game.Hero);
        game.StepUntil(() => !mark.Object.IsActiveInScene, "the payment", timeout: 8);
        Assert.Equal(0, interruptions);
    }

    /// <summary>The player collects a reward with a button, while the hero still stands where he has read a price.</summary>
    [Fact]
    public void CoinsThatArriveAtAPriceLeaveTimeToWalkOn()
    {
        const int Reward = 5000;
        using var game = new GameFixture(stage: PreparedGame.SecondChapter);
        game.Arrive();
        game.Wait(2);
        var (mark, hero) = (game.Building("Castle").Entity.UpgradeTrigger.Data.UpgradeTriggerZone!, game.Get<ICharactersController>().PlayerMain!);
        game.Set(("RegularCoins", 0), ("Wood", 0));
        game.Get<HeroStance>().Put(mark.Transform.Position);
        game.Wait(4);
        Assert.False(hero.WillBeServed);
        game.Give("Wood", Reward);
        game.Give("RegularCoins", Reward);
        game.Wait(1.5f);
        Assert.Equal((true, Reward), (hero.WillBeServed, game.GetAmount("RegularCoins")));
        game.StepUntil(() => game.GetAmount("RegularCoins") < Reward, "the payment", timeout: 4);
    }

    /// <summary>Returns where a player stops for a mark: on it, in front of it, and in front of its goods.</summary>
    private static IEnumerable<Vector3> PlacesAt(TriggerZone mark)
    {
        const float Before = .4f, Near = .9f;
        var middle = mark.Transform.Position;
        yield return middle;
        yield return middle with { Z = mark.Object.Require<TriggerVolume>().Placed.Bounds.Min.Z - Before };
        if (mark.Goods is { } goods)
        {
            yield return mark.Transform.ToWorld(new Vector3(goods.X, 0, goods.Y - TriggerZone.GoodsRadius - Before));
            yield return mark.Transform.ToWorld(new Vector3(goods.X, 0, goods.Y - TriggerZone.GoodsRadius - Near));
        }
    }

    private static string NameOf(TriggerZone mark) => $"{mark.Object.Parent!.Name}.{mark.Object.Name}";
}
