using System.Numerics;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Scripts;
using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Harvest;
using Keepshore.Game.Economy.Orders;
using Keepshore.Game.Economy.Piles;
using Keepshore.Game.Economy.Production;
using Keepshore.Game.Ecs;
using Keepshore.Game.Inventory.Tracks;
using Keepshore.Game.Inventory.Windows;
using Keepshore.Game.Progression.Missions;

namespace Keepshore.Game.Debug;

/// <summary>
/// Somebody who wants to get on. He saves for what he can have soonest and does, again and again, what brings him nearer to it now:
/// fells, carries, sells, collects, pays. He knows only what stands in the scene, and needs a quarter longer than an ideal hand.
/// </summary>
/// <param name="player">His eyes and fingers.</param>
public sealed class KeenPlayer(ScriptedPlayer player, IServices services)
{
    private const string Coins = "RegularCoins";

    /// <summary>What he thinks about, by how long he was busy.</summary>
    private const float Hesitation = .25f;

    /// <summary>So near to a tree he reaches it.</summary>
    private const float WorkingDistance = 1.4f;

    /// <summary>For less he does not go to the tent.</summary>
    private const int Load = 20;

    /// <summary>Seconds after which he looks for something else.</summary>
    private const float Patience = 20;

    private readonly IBuildingsProvider _buildings = services.Get<IBuildingsProvider>();
    private readonly ICurrencyController _purse = services.Get<ICurrencyController>();
    private readonly CurrenciesData _worths = services.Get<GameConfig>().GetCurrenciesData();

    private double Now => player.Loop.Clock.Realtime;

    /// <summary>Does one thing after another until something holds.</summary>
    /// <param name="what">Said when it does not come in time.</param>
    public void PlayUntil(Func<bool> holds, string what, float patience)
    {
        double end = Now + patience;
        while (!holds())
        {
            if (Now > end)
                throw new ScriptException($"Played in vain: {what}. Next he wants {ChooseGoal()}");
            double start = Now;
            if (!GetOn())
                player.Wait(1);
            player.Wait((float)(Now - start) * Hesitation);
        }
    }

    /// <summary>Works, sells and collects until the purse holds so much.</summary>
    public void Gather(string good, long amount)
    {
        double end = Now + 12 * Patience;
        while (_purse.GetAmount(good) < amount)
        {
            if (Now > end)
                throw new ScriptException($"Only {_purse.GetAmount(good)} of {amount} {good}");
            if (!Get(good, amount))
                player.Wait(.5f);
        }
    }

    /// <summary>Waits until a zone is open and stops there.</summary>
    public void StopIn(TriggerZone zone)
    {
        player.WaitUntil(() => zone.Object.IsActiveInScene && player.Loop.Director.IsIdle, $"the zone of {zone.Object.Parent!.Name}");
        // One that has opened under his feet wants a step.
        if (!zone.IsActive && CharactersHelper.FlatDistance(player.Hero.Transform.Position, zone.Transform.Position) < 1)
            player.WalkTo(zone.Transform.Position - Vector3.UnitZ);
        player.WalkTo(zone.Transform.Position);
    }

    /// <summary>Hands over the goods of the first order on the board, which is one that can be filled.</summary>
    public void FillOrder()
    {
        var view = services.Get<UiTradeOffersView>();
        StopIn(_buildings.GetTradeTent()!.BuildingView.BuildingView.Object.Require<OcMarketOrders>().ActivateTriggerZone);
        player.WaitUntil(view.IsShow, "the orders");
        player.Wait(1);
        if (view.claimRewardBtn.IsAvailable)
            player.Press(view.claimRewardBtn.Object);
    }

    /// <returns>False when there is nothing to do but to wait.</returns>
    private bool GetOn()
    {
        player.WaitUntil(() => player.Loop.Director.IsIdle && player.Loop.Input.HasStick, "the view to come home");
        if (services.Get<UiMissionsView>().uiMissionDoneView is { buttonGetReward: { IsInteractable: true } reward } done && done.IsShow())
            player.Press(reward.Object);
        if (FindCover() is { } cover)
        {
            Work(cover, static () => false);
            return true;
        }
        if (ChooseGoal() is not { } goal)
            return Get(Coins, long.MaxValue);
        var left = goal.Left;
        if (PriceOfSharperAxe() is { } lesson && lesson <= _purse.GetAmount(Coins) && 2 * lesson <= left.Sum(WorthOf))
        {
            Learn(EUpgradeSequenceType.ObjectsDamageItemTypeAxe);
            return true;
        }
        var missing = left.Where(price => _purse.GetAmount(price.Id) < price.Amount).ToList();
        // What he has for it he pays in before he sells, or he would sell that too.
        if (missing.Count < left.Count && missing.TrueForAll(price => FindWork(price.Id) is null))
        {
            Pay(goal);
            return true;
        }
        // Coins come last, and whoever has to wait earns some.
        foreach (var price in missing.OrderBy(static price => price.Id == Coins))
        {
            if (Get(price.Id, price.Amount))
                return true;
        }
        return Get(Coins, long.MaxValue);
    }

    /// <summary>The cheapest that he can come by. Something better has to cost half as much as something new.</summary>
    private Goal? ChooseGoal()
    {
        var goals = new List<Goal>();
        foreach (var entity in _buildings.GetBuildTriggerEntities())
            Add(entity, entity.BuildTrigger.Data.BuildTriggerZone, services.Get<IBuildTriggerZoneAddedReactiveSystem>().GetCurrencyAmountsLeftToComplete);
        foreach (var entity in _buildings.GetUpgradeTriggerEntities())
        {
            if (entity.UpgradeTrigger.Data is { UpgradeTriggerType: EUpgradeTrigger.DropZone, UpgradeTriggerZone: { } zone })
                Add(entity, zone, services.Get<IUpgradeTriggerZoneAddedReactiveSystem>().GetCurrencyAmountsLeftToComplete);
        }
        return goals.MinBy(goal => goal.Left.Sum(WorthOf) * (goal.Building.Level > 0 ? 2 : 1));

        void Add(GameEntity entity, TriggerZone zone, Func<GameEntity, IReadOnlyList<CurrencyAmount>> prices)
        {
            if (!zone.Object.IsActiveInScene)
                return;
            var goal = new Goal(entity.BuildingView.BuildingView, zone, prices);
            if (goal.Left.TrueForAll(price => _purse.GetAmount(price.Id) >= price.Amount || price.Id == Coins || FindWork(price.Id) is not null || FindMaker(price.Id) is not null))
                goals.Add(goal);
        }
    }

    private long WorthOf(CurrencyAmount price) => price.Amount * (_worths.GetDataById(price.Id)?.BasePrice ?? 1);

    private void Pay(Goal goal)
    {
        StopIn(goal.Zone);
        player.Wait(.5f);
        Wait(() => !goal.Zone.IsActive || !goal.Left.Exists(price => _purse.GetAmount(price.Id) > 0));
    }

    /// <summary>None while nobody teaches him, or there is nothing left to learn.</summary>
    private long? PriceOfSharperAxe()
    {
        var hero = services.Get<ICharactersController>().PlayerMain!;
        var track = services.Get<IUpgradeSequenceController>().GetUpgradeSequence(hero.CharacterData.UpgradeSequenceList, EUpgradeSequenceType.ObjectsDamageItemTypeAxe);
        return _buildings.GetCharacterUpgradeEntity()?.BuildingView.BuildingView is { Level: > 0 }
            ? track?.Sequence.ElementAtOrDefault(hero.GetUpgradeLevelByType(EUpgradeSequenceType.ObjectsDamageItemTypeAxe))?.Price.Sum(static price => price.Amount) : null;
    }

    private void Learn(EUpgradeSequenceType lesson)
    {
        var window = services.Get<UiCharacterUpgradeView>();
        StopIn(_buildings.GetCharacterUpgradeEntity()!.BuildingCharacterUpgrade.Data.ActivateTriggerZone);
        player.WaitUntil(window.IsShow, "the lessons");
        player.Wait(1);
        player.Press(window.Object.FindAll<UiCharUpgradeItemView>().First(row => row.upgradeSequenceType == lesson).buttonUpgrade.Object);
        player.Wait(.5f);
        player.Press(window.buttonClose.Object);
        player.WaitUntil(() => !window.IsShow(), "the window to close");
    }

    /// <summary>Does something for so much of a good in the purse.</summary>
    /// <returns>False when it comes by itself, or cannot be had.</returns>
    private bool Get(string good, long amount)
    {
        if (FindPile(good, amount - _purse.GetAmount(good)) is { } pile)
        {
            StopIn(pile.CollectTriggerZone);
            Wait(() => pile.Stock.Total == 0);
            return true;
        }
        if (good == Coins)
            return Earn(amount - _purse.GetAmount(good));
        if (FindWork(good) is { } thing)
        {
            Work(thing, () => _purse.GetAmount(good) >= amount);
            return true;
        }
        return FindMaker(good) is { } maker && Supply(maker, amount - _purse.GetAmount(good));
    }

    /// <summary>Takes goods to the tent and serves there until they are sold.</summary>
    private bool Earn(long coins)
    {
        if (services.Get<IMarketOrdersService>().HasResourcesOrders())
        {
            FillOrder();
            return true;
        }
        if (_buildings.GetTradeTent()?.TradeTent.Data is not { Level: > 0 } tent)
            return Get("Wood", Load);
        if (tent.Stock.Total + tent.Goods.Sum(good => _purse.GetAmount(good.Currency.Id)) < Load)
            return Get(tent.Goods[0].Currency.Id, Load);
        StopIn(tent.CollectTriggerZone);
        player.Wait(1);
        Wait(() => tent.CollectionZone.IsFull || tent.CollectionZone.Stock.Total >= coins || tent.Stock.Total == 0);
        return true;
    }

    /// <summary>Brings a machine what it needs for so many pieces.</summary>
    private bool Supply(OcResourceConverter maker, long pieces)
    {
        var input = maker.ConvertData[0];
        long needed = Math.Min(pieces * input.Required - maker.Stock[input.Good], maker.Stock.Room(input.Good));
        // It has enough, or is busy with half of what it holds.
        if (needed <= 0 || maker.Stock[input.Good] >= needed)
            return false;
        if (_purse.GetAmount(input.Good) < needed)
            return Get(input.Good, needed);
        StopIn(maker.DropTriggerZone);
        player.Wait(.5f);
        Wait(() => maker.Stock.Room(input.Good) == 0 || _purse.GetAmount(input.Good) == 0);
        return true;
    }

    /// <summary>Stands beside a thing and works there as long as anything is in reach.</summary>
    private void Work(CollectedResource thing, Func<bool> isEnough)
    {
        player.WalkTo(thing.Transform.Position, WorkingDistance);
        player.Wait(.3f);
        var hero = services.Get<ICharactersController>().PlayerMain!;
        Wait(() => hero.Blackboard.ResourceObject.Present is null || isEnough());
    }

    private void Wait(Func<bool> isOver)
    {
        double end = Now + Patience;
        while (!isOver() && Now < end)
            player.Wait(.1f);
    }

    /// <summary>What covers a plot that waits for nothing else.</summary>
    private CollectedResource? FindCover()
    {
        foreach (var entity in _buildings.GetAllBuildings())
        {
            if (entity is { HasUnlockBuildingByDestroyResources: true, BuildingView.BuildingView: { IsLocked: true } building }
                && building.BuildingData.RequiredBuildings.All(required => _buildings.GetBuildingViewById(required.BuildingId)?.Level >= required.Level))
                return entity.UnlockBuildingByDestroyResources.Value.Resources.FirstOrDefault(static thing => thing.CanCollect);
        }
        return null;
    }

    /// <summary>A pile that has what is missing, or is worth the way.</summary>
    private OcCollectionZone? FindPile(string good, long missing)
    {
        foreach (var entity in _buildings.GetCollectionZones())
        {
            var pile = entity.BuildingCollectionZone.Data;
            if (pile.Stock[good] > 0 && pile.Stock[good] >= Math.Min(missing, pile.Stock.Limit / 2))
                return pile;
        }
        return null;
    }

    /// <summary>The nearest thing that yields it and is nobody's.</summary>
    private CollectedResource? FindWork(string good)
    {
        var (place, hero) = (player.Hero.Transform.Position, services.Get<ICharactersController>().PlayerMain);
        return player.Loop.Scene.FindAll<CollectedResource>()
            .Where(thing => thing is { CanCollect: true, Worker: null } && thing.CollectedCurrency?.Id == good && thing.CheckApplyDamageCondition(hero, isBaseTarget: false))
            .OrderBy(thing => Vector3.DistanceSquared(thing.Transform.Position, place))
            .FirstOrDefault(thing => player.Loop.Navigation.PathLength(place, thing.Transform.Position) is not null);
    }

    private OcResourceConverter? FindMaker(string good)
    {
        foreach (var entity in _buildings.GetProductionCurrencies())
        {
            if (entity is { HasResourceConverter: true, BuildingView.BuildingView.Level: > 0 and var level } && entity.ProductionCurrency.Data.ProduceValue(level)?.Id == good)
                return entity.ResourceConverter.Data;
        }
        return null;
    }

    /// <summary>Something that can be paid for now.</summary>
    private sealed record Goal(BuildingView Building, TriggerZone Zone, Func<GameEntity, IReadOnlyList<CurrencyAmount>> Prices)
    {
        /// <summary>What it still costs.</summary>
        public List<CurrencyAmount> Left => [.. Prices(Building.Entity).Where(static price => price.Amount > 0)];

        public override string ToString() => $"{Building.BuildingData.Id} {Building.Level + 1} for {string.Join(", ", Left.Select(static price => $"{price.Amount} {price.Id}"))}";
    }
}
