using Keepshore.Game.Buildings;
using Keepshore.Game.Data;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Goods.Trade;

/// <summary>Restores and saves the stocks of buildings that sell goods, opens their zones, and shows what is in stock.</summary>
public abstract class ACurrencyGroupCollectSystem<TStall, TComponent>(
    GameContext context, ICurrencyController purse, IGameDataController data, SignalBus signals)
    : BuildingRoleSystem<TStall, TComponent>(context) where TStall : CurrencyGroupBuilding where TComponent : DataComponent<TStall>
{
    private Dictionary<string, Dictionary<string, long>> Saved => data.CurrentGameData.LevelVo.CurrencyGroupCollectedZoneAccumulated;

    protected override void SetUp(BuildingView building, TStall stall)
    {
        var rest = stall.Stock.Restore(Saved.GetValueOrDefault(building.Guid) ?? []);
        stall.OnChange.Subscribe(_ => SaveAndShow(building, stall)).TiedTo(stall);
        building.OnLevelChange.Subscribe(_ => Open(stall)).TiedTo(stall);
        stall.PlayerActivateTriggerZone.OnActivate.Subscribe(_ => ShowGoods(stall)).TiedTo(stall);
        stall.PlayerActivateTriggerZone.OnDeactivate.Subscribe(_ => stall.UiBuildingMarketCapacityView.AnimationHide()).TiedTo(stall);
        stall.UiBuildingMarketCapacityView.Hide();
        Open(stall);
        if (rest.Count == 0)
            return;
        SaveAndShow(building, stall);
        purse.TakeBack(rest);
    }

    /// <summary>Shows the zones and signs of a building once it is built.</summary>
    private void Open(CurrencyGroupBuilding stall)
    {
        foreach (var zone in stall.Zones)
            zone.ShowSimple(stall.Level > 0);
        ShowGoods(stall);
    }

    private void SaveAndShow(BuildingView building, CurrencyGroupBuilding stall)
    {
        stall.Save(Saved.GetOrAdd(building.Guid, static _ => []));
        signals.Fire(new SignalSaveGame());
        UpdateSigns(stall);
    }

    /// <summary>Shows what is in stock, and which of the player's goods the building will sell only from its next level on.</summary>
    private void ShowGoods(CurrencyGroupBuilding stall)
    {
        stall.UiBuildingMarketCapacityView.DrawNextLevel(stall.GetGoodsForNextLevel().Where(good => purse.HasCurrency(good.Id)));
        UpdateSigns(stall);
    }

    private static void UpdateSigns(CurrencyGroupBuilding stall)
    {
        stall.IsWanting = stall.Level > 0 && stall.Stock.Total == 0;
        if (stall.PlayerActivateTriggerZone.IsActive)
            stall.UiBuildingMarketCapacityView.Draw(stall.Goods, stall.Stock);
    }
}

/// <summary>Manages the stocks of trade tents.</summary>
public sealed class TradeTentAddedReactiveSystem(GameContext context, ICurrencyController purse, IGameDataController data, SignalBus signals)
    : ACurrencyGroupCollectSystem<OcTradeTent, TradeTentComponent>(context, purse, data, signals);

/// <summary>Manages the stocks of counters.</summary>
public sealed class CounterAddedReactiveSystem(GameContext context, ICurrencyController purse, IGameDataController data, SignalBus signals)
    : ACurrencyGroupCollectSystem<OcCounter, CounterComponent>(context, purse, data, signals);
