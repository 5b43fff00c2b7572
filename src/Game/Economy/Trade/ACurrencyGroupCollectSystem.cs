using Keepshore.Engine.Composition;
using Keepshore.Engine.Objects;
using Keepshore.Game.Buildings;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;
using R3;

namespace Keepshore.Game.Economy.Trade;

/// <summary>Opens buildings that sell goods, keeps their stocks in the save, and tells the hero what is there.</summary>
public abstract class ACurrencyGroupCollectSystem<TMarket, TComponent>(GameContext context, ICurrencyController purse, SignalBus signals)
    : BuildingRoleSystem<TMarket, TComponent>(context), ISetLoadedData where TMarket : CurrencyGroupBuilding where TComponent : DataComponent<TMarket>
{
    private LevelVo _save = new();

    private Dictionary<string, Dictionary<string, long>> Saved => _save.CurrencyGroupCollectedZoneAccumulated ??= [];

    public void SetLoadedData(GameDataVo data, bool useDefaultData) => _save = data.LevelVo;

    protected override void SetUp(BuildingView building, TMarket market)
    {
        var rest = market.Stock.Restore(Saved.GetValueOrDefault(building.Guid) ?? []);
        market.OnChange.Subscribe(_ => Keep(building, market)).TiedTo(market);
        building.OnLevelChange.Subscribe(_ => Open(market)).TiedTo(market);
        market.PlayerActivateTriggerZone.OnActivate.Subscribe(_ => Greet(market)).TiedTo(market);
        market.PlayerActivateTriggerZone.OnDeactivate.Subscribe(_ => market.UiBuildingMarketCapacityView.AnimationHide()).TiedTo(market);
        market.UiBuildingMarketCapacityView.Hide();
        Open(market);
        if (rest.Count == 0)
            return;
        Keep(building, market);
        purse.TakeBack(rest);
    }

    /// <summary>What is not built has neither zones nor signs.</summary>
    private void Open(CurrencyGroupBuilding market)
    {
        foreach (var zone in market.Zones)
            zone.ShowSimple(market.Level > 0);
        Greet(market);
    }

    private void Keep(BuildingView building, CurrencyGroupBuilding market)
    {
        if (!Saved.TryGetValue(building.Guid, out var place))
            Saved.Add(building.Guid, place = []);
        market.Save(place);
        signals.Fire(new SignalSaveGame());
        Tell(market);
    }

    private void Greet(CurrencyGroupBuilding market)
    {
        market.UiBuildingMarketCapacityView.DrawNextLevel(market.GetGoodsForNextLevel().Where(good => purse.HasCurrency(good.Id)));
        Tell(market);
    }

    private static void Tell(CurrencyGroupBuilding market)
    {
        market.IconStand.IsActive = market.Level > 0 && market.Stock.Total == 0;
        if (market.PlayerActivateTriggerZone.IsActive)
            market.UiBuildingMarketCapacityView.Draw(market.Goods, market.Stock);
    }
}

/// <summary>Runs the stocks of trade tents.</summary>
public sealed class TradeTentAddedReactiveSystem(GameContext context, ICurrencyController purse, SignalBus signals)
    : ACurrencyGroupCollectSystem<OcTradeTent, TradeTentComponent>(context, purse, signals);

/// <summary>Runs the stocks of counters.</summary>
public sealed class CounterAddedReactiveSystem(GameContext context, ICurrencyController purse, SignalBus signals)
    : ACurrencyGroupCollectSystem<OcCounter, CounterComponent>(context, purse, signals);
