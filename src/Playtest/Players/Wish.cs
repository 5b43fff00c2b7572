using Keepshore.Engine.Composition;
using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Construction.Upgrades;
using Keepshore.Game.Construction.Zones;
using Keepshore.Game.Data;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ecs;
using Keepshore.Playtest.Harness;

namespace Keepshore.Playtest.Players;

/// <summary>Something that the player can buy, or a finished lesson that he can claim.</summary>
/// <param name="Id">Id of the building, or type of the lesson.</param>
/// <param name="Price">Remaining price; empty if everything is paid.</param>
/// <param name="Pay">Buys or claims it, or pays as much of the price as possible.</param>
internal sealed record Wish(string Id, WishKind Kind, IReadOnlyList<CurrencyAmount> Price, Action Pay)
{
    /// <summary>Whether the price has to be paid at once.</summary>
    public bool IsSoldWhole { get; init; }

    public override string ToString() => $"{Id} for {string.Join(", ", Price.Select(static price => $"{price.Amount} {price.Id}"))}";
}

internal enum WishKind
{
    Building,
    Level,
    Squad,
    Lesson,
}

/// <summary>Finds the purchases that the town offers now: in zones on the ground, and in windows of buildings.</summary>
internal sealed class TownWishes(ScriptedPlayer player, IServices services)
{
    private readonly IBuildingsProvider _buildings = services.Get<IBuildingsProvider>();
    private readonly IUpgradeProvider _upgrades = services.Get<IUpgradeProvider>();
    private readonly ICurrencyController _purse = services.Get<ICurrencyController>();

    public IEnumerable<Wish> FindAll()
    {
        foreach (var entity in _buildings.GetBuildTriggerEntities())
        {
            if (entity.BuildTrigger.Data.BuildTriggerZone is { Object.IsActiveInScene: true } zone)
                yield return InZone(entity, zone, WishKind.Building, services.Get<IBuildTriggerZoneAddedReactiveSystem>().GetCurrencyAmountsLeftToComplete);
        }
        foreach (var entity in _buildings.GetUpgradeTriggerEntities())
        {
            if (entity.UpgradeTrigger.Data is not { UpgradeTriggerZone: { Object.IsActiveInScene: true } zone } trigger)
                continue;
            if (trigger.UpgradeTriggerType == EUpgradeTrigger.DropZone)
                yield return InZone(entity, zone, WishKind.Level, services.Get<IUpgradeTriggerZoneAddedReactiveSystem>().GetCurrencyAmountsLeftToComplete);
            else if (_upgrades.CanUpgrade(entity, out _))
                yield return InWindow(entity, zone);
        }
    }

    private Wish InZone(GameEntity entity, TriggerZone zone, WishKind kind, Func<GameEntity, IReadOnlyList<CurrencyAmount>> priceOf)
    {
        return new Wish(entity.Building.BuildingData.Id, kind, Left(), () =>
        {
            player.StopIn(zone);
            player.Wait(.5f);
            player.WaitUntilOrTimeout(() => !zone.IsActive || !Left().Exists(price => _purse.GetAmount(price.Id) > 0));
        });

        List<CurrencyAmount> Left() => [.. priceOf(entity).Where(static price => price.Amount > 0)];
    }

    private Wish InWindow(GameEntity entity, TriggerZone zone)
    {
        var building = entity.Building;
        bool isSquad = entity.HasProductionAdvancedCharacter;
        return new Wish(building.BuildingData.Id, isSquad ? WishKind.Squad : WishKind.Level,
            building.UpgradeData!.ResourceLevels[building.Level].UpgradePrices, () =>
        {
            UpgradeWindowView window = isSquad ? services.Get<UiBarracksUpgradeView>() : services.Get<UiButtonsUpgradeView>();
            player.OpenIn(zone, window);
            player.Press(window.buttonUpgrade.Object);
            player.Wait(1.5f);
            if (window is UiBarracksUpgradeView barracks)
                player.PressUntil(barracks.buttonClose, () => !window.IsShow(), "the window to close");
            else
                player.Leave(zone);
        }) { IsSoldWhole = true };
    }
}
