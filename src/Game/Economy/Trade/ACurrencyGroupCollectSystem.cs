/*
 * Keeps the stock of each selling building in step with the save and with its signs. SetUp
 * restores the stock, subscribes to the building and opens it. From then on a stock change runs
 * Save, while a level change runs Open and the hero entering the zone runs ShowGoods. All these
 * paths end in UpdateSigns. SetLoadedData must come before SetUp, or the stock is restored from an
 * empty save.
 */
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

/// <summary>Restores and saves the stocks of buildings that sell goods, opens their zones, and shows the hero what is in stock.</summary>
public abstract class ACurrencyGroupCollectSystem<TMarket, TComponent>(GameContext context, ICurrencyController purse, SignalBus signals)
    : BuildingRoleSystem<TMarket, TComponent>(context), ISetLoadedData where TMarket : CurrencyGroupBuilding where TComponent : DataComponent<TMarket>
{
    private LevelVo _save = new();

    /// <summary>
    /// Created on first use and stored in _save, so entries added through it become part of the
    /// save.
    /// </summary>
    private Dictionary<string, Dictionary<string, long>> Saved => _save.CurrencyGroupCollectedZoneAccumulated ??= [];

    public void SetLoadedData(GameDataVo data, bool useDefaultData) => _save = data.LevelVo;

    protected override void SetUp(BuildingView building, TMarket market)
    {
        var rest = market.Stock.Restore(Saved.GetValueOrDefault(building.Guid) ?? []);
        // Subscribed only after the restore, so nothing that the restore emits can reach Save.
        market.OnChange.Subscribe(_ => Save(building, market)).TiedTo(market);
        building.OnLevelChange.Subscribe(_ => Open(market)).TiedTo(market);
        market.PlayerActivateTriggerZone.OnActivate.Subscribe(_ => ShowGoods(market)).TiedTo(market);
        market.PlayerActivateTriggerZone.OnDeactivate.Subscribe(_ => market.UiBuildingMarketCapacityView.AnimationHide()).TiedTo(market);
        market.UiBuildingMarketCapacityView.Hide();
        Open(market);
        if (rest.Count == 0)
            return;
        // The entry is rewritten from the restored stock before the purse receives what the
        // restore handed back.
        Save(building, market);
        purse.TakeBack(rest);
    }

    /// <summary>Shows the zones and signs of a building once it is built.</summary>
    private void Open(CurrencyGroupBuilding market)
    {
        // Level 0 means not built, so the zones stay closed until the first level change.
        foreach (var zone in market.Zones)
            zone.ShowSimple(market.Level > 0);
        ShowGoods(market);
    }

    private void Save(BuildingView building, CurrencyGroupBuilding market)
    {
        if (!Saved.TryGetValue(building.Guid, out var saved))
            Saved.Add(building.Guid, saved = []);
        market.Save(saved);
        // Fired after the entry is filled, so that a listener finds the new amounts.
        signals.Fire(new SignalSaveGame());
        UpdateSigns(market);
    }

    private void ShowGoods(CurrencyGroupBuilding market)
    {
        // Must precede UpdateSigns, because Draw counts these goods when it decides whether the
        // sign is visible. At level 0 the list is empty.
        market.UiBuildingMarketCapacityView.DrawNextLevel(market.GetGoodsForNextLevel().Where(good => purse.HasCurrency(good.Id)));
        UpdateSigns(market);
    }

    private static void UpdateSigns(CurrencyGroupBuilding market)
    {
        // Only Stock counts here: a counter with 0 in stock and 2 unpaid units still shows the
        // icon.
        market.IconStand.IsActive = market.Level > 0 && market.Stock.Total == 0;
        if (market.PlayerActivateTriggerZone.IsActive)
            market.UiBuildingMarketCapacityView.Draw(market.Goods, market.Stock);
    }
}

/// <summary>Manages the stocks of trade tents.</summary>
public sealed class TradeTentAddedReactiveSystem(GameContext context, ICurrencyController purse, SignalBus signals)
    : ACurrencyGroupCollectSystem<OcTradeTent, TradeTentComponent>(context, purse, signals);

/// <summary>Manages the stocks of counters.</summary>
public sealed class CounterAddedReactiveSystem(GameContext context, ICurrencyController purse, SignalBus signals)
    : ACurrencyGroupCollectSystem<OcCounter, CounterComponent>(context, purse, signals);
