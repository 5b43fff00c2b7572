/*
 * Connects each building's pile to the save, to the zone where the hero collects, and to the
 * levels that set its capacity. SetUp puts the saved goods into the pile, after which changes of
 * its contents go through SaveAndShow and level changes through AdaptToLevels. Both end in
 * ShowContents, which redraws the amount and has the fullness checked.
 */
using Keepshore.Game.Buildings;
using Keepshore.Game.Data;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Levels;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Game.Goods.Piles;

/// <summary>Restores the piles of buildings, adjusts their capacity, and writes their contents to the save.</summary>
public sealed class CollectionZoneAddedReactiveSystem(
    GameContext context, ICollectionZoneExecuteSystem collecting, ICurrencyController purse, IPlayerService players, ILocalizationSetter localization,
    IGameDataController data, SignalBus signals)
    : BuildingRoleSystem<OcCollectionZone, BuildingCollectionZoneComponent>(context)
{
    private Dictionary<string, List<CurrencyAmount>> Saved => data.CurrentGameData.LevelVo.CollectionStockZone;

    protected override void SetUp(BuildingView building, OcCollectionZone pile)
    {
        if (pile.UiBuildingFullWarningView is { } sign)
            localization.InitLocalizable(sign);
        var zone = pile.CollectTriggerZone;
        zone.OnActivate.Subscribe(_ => collecting.SetActivateTriggerZone(pile)).TiedTo(zone);
        zone.OnDeactivate.Subscribe(_ => collecting.SetDeactivateTriggerZone(pile)).TiedTo(zone);
        // Comes before the subscription to changes, since SaveAndShow clears this same saved list
        // and could empty it during the restore.
        pile.StockZone.Restore(Saved.GetValueOrDefault(building.Guid) ?? []);
        pile.Stock.OnChange.Merge(pile.StockZone.Lent.OnChange).Subscribe(_ => SaveAndShow(pile, building)).TiedTo(pile);
        building.OnLevelChange.Subscribe(_ => AdaptToLevels(pile, building)).TiedTo(pile);
        players.OnLevelUp.Subscribe(_ => AdaptToLevels(pile, building)).TiedTo(pile);
        AdaptToLevels(pile, building);
    }

    /// <summary>Hides the pile until the building is built, and sets its capacity, which grows with the levels of the building and the player.</summary>
    private void AdaptToLevels(OcCollectionZone pile, BuildingView building)
    {
        pile.CollectTriggerZone.Show(building.Level > 0);
        pile.StockZone.Object.IsActive = building.Level > 0;
        pile.Stock.Limit = pile.MaxResourceAmount(building.Level);
        // A new limit can change fullness while the contents stay the same: 10 units fill a limit
        // of 10, but not one of 15.
        ShowContents(pile);
    }

    private void SaveAndShow(OcCollectionZone pile, BuildingView building)
    {
        var saved = Saved.GetOrAdd(building.Guid, static _ => []);
        saved.Clear();
        // Lent goods are saved too, or they would be missing after a restart. With 5 units here
        // and 2 lent, the good gets two entries, 5 and 2.
        foreach (var (good, units) in pile.Stock.Goods.Concat(pile.StockZone.Lent.Goods))
            saved.Add(purse.MakeAmount(good, units));
        signals.Fire(new SignalSaveGame());
        ShowContents(pile);
    }

    private void ShowContents(OcCollectionZone pile)
    {
        pile.DrawAmount();
        collecting.CheckFull(pile);
    }
}
