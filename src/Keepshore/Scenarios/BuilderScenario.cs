using System.Numerics;
using Keepshore.Engine.Scripts;
using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters;
using Keepshore.Game.Debug;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Harvest;

namespace Keepshore.Scenarios;

/// <summary>A script that gathers, pays and builds on the home island.</summary>
internal abstract class BuilderScenario(Options options, PreparedGame? begin = null) : Scenario(options, begin)
{
    private const float WorkingDistance = 1.2f;
    private const float Patience = 240;

    protected ICurrencyController Purse => Services.Get<ICurrencyController>();

    /// <summary>All that was brought to the tent.</summary>
    protected long WoodSold { get; private set; }

    protected BuildingView Find(string id) => Services.Get<IBuildingsProvider>().GetBuildingViewById(id)!;

    /// <summary>Works until the purse holds so much.</summary>
    protected void Gather(string currency, long amount)
    {
        var hero = Services.Get<ICharactersController>().PlayerMain!;
        double end = Player.Loop.Clock.Realtime + Patience;
        while (Purse.GetAmount(currency) < amount)
        {
            if (Player.Loop.Clock.Realtime > end)
                throw new ScriptException($"Only {Purse.GetAmount(currency)} of {amount} {currency} after {Patience} seconds");
            if (currency == "RegularCoins")
                Sell();
            else if (hero.Blackboard.ResourceObject.Present is null && FindWork(currency) is { } work)
                GoTo(work);
            Player.Wait(.2f);
        }
    }

    /// <summary>Stands beside it, from where the hero comes.</summary>
    protected void GoTo(CollectedResource work)
    {
        var place = work.Transform.Position;
        Player.WalkTo(place + Vector3.Normalize(Player.Hero.Transform.Position - place) * WorkingDistance);
        Player.Wait(.3f);
    }

    /// <summary>Leaves the trees alone until the last logs have come to the purse.</summary>
    protected void Rest()
    {
        Player.WalkTo(0, -16);
        Player.Wait(2);
    }

    /// <summary>Waits until the zone is open, walks into it and stands.</summary>
    protected void Stop(TriggerZone zone)
    {
        Player.Until(() => zone.Object.IsActiveInScene && Player.Loop.Director.IsIdle, $"the zone of {zone.Object.Parent!.Name}");
        Player.WalkTo(zone.Transform.Position);
    }

    /// <summary>Earns what a building costs and pays for it; a picture of both moments.</summary>
    protected void Build(string id, string shot)
    {
        foreach (var price in Find(id).BuildingData.PricesBuild)
            Gather(price.Id, price.Amount);
        Stop(Find(id).Entity.BuildTrigger.Data.BuildTriggerZone);
        Player.Wait(1);
        Shot(shot + "-paying");
        Player.Until(() => Find(id).Level == 1, id);
        Player.Wait(.4f);
        Shot(shot);
    }

    protected void Upgrade(string id, string shot)
    {
        int next = Find(id).Level + 1;
        foreach (var price in Prices(id, next))
            Gather(price.Id, price.Amount);
        Stop(Find(id).Entity.UpgradeTrigger.Data.UpgradeTriggerZone!);
        Player.Until(() => Find(id).Level == next, $"{id} {next}");
        Player.Wait(.4f);
        Shot(shot);
    }

    protected IEnumerable<CurrencyAmount> Prices(string id, int level) => Find(id).UpgradeData!.GetDataForLevel(level - 1).UpgradePrices;

    /// <summary>Brings a load of wood to the tent, serves there until it is sold, and takes the coins.</summary>
    private void Sell()
    {
        const int Load = 25;
        var tent = Find("BuildingTradeTent").Entity.TradeTent.Data;
        Gather("Wood", Load);
        Rest();
        long before = Purse.GetAmount("Wood");
        Stop(tent.CollectTriggerZone);
        Player.Until(() => tent.CollectionZone.IsFull || tent.Stock.Total == 0 && Purse.GetAmount("Wood") == 0, "customers", Patience);
        WoodSold += before - Purse.GetAmount("Wood");
        Stop(tent.CollectionZone.CollectTriggerZone);
        Player.Until(() => tent.CollectionZone.Stock.Total == 0, "an empty pile");
        Player.Wait(1);
    }

    private CollectedResource? FindWork(string currency)
    {
        var place = Player.Hero.Transform.Position;
        return Player.Loop.Scene.FindAll<CollectedResource>()
            .Where(thing => thing.CanCollect && thing.CollectedCurrency?.Id == currency && Player.Loop.Navigation.PathLength(place, thing.Transform.Position) is not null)
            .MinBy(thing => Vector3.DistanceSquared(thing.Transform.Position, place));
    }
}
