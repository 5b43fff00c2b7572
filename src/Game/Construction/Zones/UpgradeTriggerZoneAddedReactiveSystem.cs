using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Soldiers;
using Keepshore.Game.Construction.Presentations;
using Keepshore.Game.Construction.Upgrades;
using Keepshore.Game.Data;
using Keepshore.Game.Economy.Levels;
using Keepshore.Game.Ecs;
using Keepshore.Game.Platform;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Game.Construction.Zones;

/// <summary>Manages the zones in which upgrades are paid for.</summary>
public interface IUpgradeTriggerZoneAddedReactiveSystem
{
    /// <summary>Emits when the remaining price of a zone may have changed.</summary>
    Observable<Unit> OnUpdateSpendProcess { get; }

    Observable<TimerStartForBuilding> OnStartTimer { get; }

    /// <summary>Restores partial payments from the save.</summary>
    void RestoreProgress(GameEntity entity);

    /// <summary>Shows or hides the zone depending on the building's state.</summary>
    void CheckShowTriggerZone(GameEntity entity);

    /// <returns>True if no upgrade timer of this building is running.</returns>
    bool IsCompleteUpgradeProcess(GameEntity entity, out bool isTimerComplete, out DateTime completeDateTime, out int totalTime);

    /// <summary>Returns the remaining price; empty at the highest level, and while an upgrade is under way.</summary>
    IReadOnlyList<CurrencyAmount> GetCurrencyAmountsLeftToComplete(GameEntity entity);

    /// <summary>Refunds what was paid in the zone, for a level that is paid for elsewhere.</summary>
    void Refund(GameEntity entity);
}

/// <inheritdoc cref="IUpgradeTriggerZoneAddedReactiveSystem"/>
public sealed class UpgradeTriggerZoneAddedReactiveSystem(
    GameContext context, ZoneServices services, IBuildingsProvider buildings, IUpgradeProvider upgrades, ILocalizationProvider localization,
    IPlayerService players, IServices container)
    : PaidZoneSystem<OcUpgradeTrigger, UpgradeTriggerComponent>(context, services), IUpgradeTriggerZoneAddedReactiveSystem
{
    public override void Initialize()
    {
        if (Services.Scenes.IsTravelLevel)
            return;
        base.Initialize();
        Services.Signals.GetStream<SignalBuildingLevelUp>().Subscribe(signal => CheckAll(signal.IsRestore)).TiedTo(Services.Lifetime);
    }

    public override void RestoreProgress(GameEntity entity)
    {
        if (entity.UpgradeTrigger.Data.UpgradeTriggerZone is not null && !entity.Building.HasUpgradeProcess && upgrades.CanUpgrade(entity, out _))
            base.RestoreProgress(entity);
    }

    public void CheckShowTriggerZone(GameEntity entity)
    {
        var (building, trigger) = (entity.Building, entity.UpgradeTrigger.Data);
        if (trigger.UpgradeTriggerZone is not { } zone || building.HasUpgradeProcess)
            return;
        bool canUpgrade = upgrades.CanUpgrade(entity, out bool hasNextLevel);
        if (!zone.Object.IsActiveInScene)
            zone.SetFirstActivate();
        if (IsPaidHere(building))
        {
            zone.Show(canUpgrade);
            return;
        }
        zone.Show(hasNextLevel);
        if (hasNextLevel)
            Draw(building);
    }

    public bool IsCompleteUpgradeProcess(GameEntity entity, out bool isTimerComplete, out DateTime completeDateTime, out int totalTime)
        => IsCompleteProcess(entity, out isTimerComplete, out completeDateTime, out totalTime);

    public IReadOnlyList<CurrencyAmount> GetCurrencyAmountsLeftToComplete(GameEntity entity)
        => upgrades.HasNextLevel(entity) ? GetLeft(entity.Building) : [];

    protected override void SetUp(BuildingView building, OcUpgradeTrigger trigger)
    {
        if (trigger.UpgradeTriggerZone is not { } zone)
            return;
        if (Services.Scenes.IsTravelLevel)
        {
            zone.Show(false);
            return;
        }
        zone.OnActivate.Subscribe(_ => Enter(building)).TiedTo(building);
        zone.OnDeactivate.Subscribe(_ => Leave(building)).TiedTo(building);
        zone.OnShow.Where(isShown => isShown && IsPaidHere(building)).Subscribe(_ => Draw(building)).TiedTo(building);
        if (IsPaidHere(building))
        {
            OfferHelp(building);
            // A worker whom the next level makes stronger may have come since the zone was shown.
            trigger.ActivateUiTriggerZone?.OnActivate.Subscribe(_ => ShowGain(building)).TiedTo(building);
        }
        // The zone may have been shown while the save was read, and one that opens a window stays from level to level. Piles also grow with the player.
        zone.OnShow.Prepend(true).Where(static isShown => isShown).AsUnitObservable().Merge(building.OnLevelChange.AsUnitObservable())
            .Merge(localization.OnChangeLanguage.AsUnitObservable()).Merge(players.OnLevelUp.AsUnitObservable())
            .Subscribe(_ => ShowGain(building)).TiedTo(building);
        building.OnLevelChange.Subscribe(_ => ShowNextLevel(building)).TiedTo(building);
        if (building.HasUpgradeProcess)
        {
            zone.Show(false);
            TimerOf(building).Start();
            return;
        }
        // A window sells the whole level. Until version 0.4.0, the tavern's zone took the price bit by bit.
        if (!IsPaidHere(building))
            PaymentOf(building).Refund();
        CheckShowTriggerZone(building.Entity);
        if (!IsPaidHere(building) || !upgrades.CanUpgrade(building.Entity, out _))
            return;
        // The zone may have been shown while the save was read, before the subscription above.
        if (PaymentOf(building).IsFull)
            Paid(building);
        else
            Draw(building);
    }

    protected override TriggerZone ZoneOf(BuildingView building) => building.Entity.UpgradeTrigger.Data.UpgradeTriggerZone!;

    protected override (TriggerZone? UiZone, UiTimerBuildingView View) TimerPartsOf(BuildingView building)
        => (building.Entity.UpgradeTrigger.Data.ActivateUiTriggerZone, building.Entity.UpgradeTrigger.Data.UiTimerBuildingView!);

    protected override IReadOnlyList<CurrencyAmount> PricesOf(BuildingView building) => UpgradeOf(building)?.UpgradePrices ?? [];

    protected override int BuildTimeOf(BuildingView building) => UpgradeOf(building)?.BuildTime ?? 0;

    protected override Dictionary<string, Dictionary<string, long>> SavedPayments() => Save.UpgradeZoneAccumulated;

    protected override Dictionary<string, DateTime> SavedStarts() => Save.BuildingsUpgradeProcessStart;

    protected override void Paid(BuildingView building)
    {
        PaymentOf(building).Clear();
        ZoneOf(building).Show(false);
        if (BuildTimeOf(building) <= 0)
        {
            Finish(building);
            return;
        }
        building.SetHasUpgradeProcess(true);
        TimerOf(building).Start();
    }

    protected override void Finish(BuildingView building)
    {
        building.SetHasUpgradeProcess(false);
        Services.Signals.Fire(new SignalStartBuildingUpgrade(building.Entity));
        Services.Signals.Fire(new SignalPlaySoundFx(Services.GameConfig.GetSoundData().soundBuildingUpgrade));
    }

    /// <summary>A window also opens while the next level requires something else, which the player has to get before the price matters.</summary>
    protected override bool HasOpenPrice(BuildingView building) => upgrades.CanUpgrade(building.Entity, out _);

    /// <summary>Shows the zone and the price of the next level. Partial payments for a level that was reached in another way are refunded.</summary>
    private void ShowNextLevel(BuildingView building)
    {
        PaymentOf(building).Refund();
        // The zone appears anew, so that the hero pays for the next level only after another stop.
        if (IsPaidHere(building))
            ZoneOf(building).Show(false);
        CheckShowTriggerZone(building.Entity);
    }

    /// <summary>Returns the value that matters most, now and at the next level. A level that changes no value may have a description.</summary>
    protected override string DescribeGain(BuildingView building)
    {
        if (building.Level == 0)
            return "";
        foreach (var gain in BuildingComparison.Compare(building, building.Level + 1, buildings))
            return $"{localization.Get(gain.CaptionKey)} {gain.Before.Becoming(gain.After)}";
        return building.HasOverrideDescription(building.Level + 1, out string description) ? description : DescribeSoldiers(building.Entity, building.Level);
    }

    /// <summary>Returns the better kind of soldiers that the next level trains, or else how many more of them.</summary>
    private string DescribeSoldiers(GameEntity entity, int level)
    {
        if (entity.HasProductionAdvancedCharacter && entity.ProductionAdvancedCharacter.Data is var barracks
            && (barracks.GetSquad(level), barracks.GetSquad(level + 1)) is ({ } squad, { } next))
            return squad.Character == next.Character ? CompareSizes(squad.MaxUnits, next.MaxUnits) : NameOf(squad).Becoming(NameOf(next));
        return entity.HasProductionCharacter && entity.ProductionCharacter.Data.MaxUnits is var sizes
            ? CompareSizes(sizes.AtLevel(level), sizes.AtLevel(level + 1)) : "";

        string CompareSizes(int now, int then) => $"{localization.Get("general_max_units")} {$"{now}".Becoming($"{then}")}";

        string NameOf(ProductionAdvanceCharacterData soldiers)
            => localization.Get(Services.GameConfig.GetCharacterDataById(soldiers.Character)!.GetCaptionTemplateLocalize);
    }

    private void Enter(BuildingView building)
    {
        if (IsPaidHere(building))
            PaymentOf(building).Open();
        else
            WindowOf(building).Open(building.Entity, hasUpgradeBeforeOpen: false);
    }

    /// <summary>The window of barracks stays open after their last upgrade, until the player has seen enough.</summary>
    private void Leave(BuildingView building)
    {
        if (IsPaidHere(building))
            PaymentOf(building).Close();
        else if (!building.Entity.HasProductionAdvancedCharacter || upgrades.CanUpgrade(building.Entity, out _))
            WindowOf(building).Close();
    }

    /// <summary>Checks all buildings, since any new level may meet their requirements.</summary>
    private void CheckAll(bool isRestore)
    {
        foreach (var entity in buildings.GetUpgradeTriggerEntities())
        {
            var trigger = entity.UpgradeTrigger.Data;
            if (entity.Building is { IsEnemy: true } or { Level: 0 } || !upgrades.CanUpgrade(entity, out _))
                continue;
            bool wasShown = trigger.UpgradeTriggerZone?.Object.IsActiveInScene == true;
            CheckShowTriggerZone(entity);
            bool isNew = trigger.AutoUpgrade
                ? !trigger.HasAutoUpgradeProcess : !isRestore && !wasShown && trigger.UpgradeTriggerZone?.Object.IsActiveInScene == true;
            if (isNew)
                Services.Signals.Fire(new SignalUpgradeAvailable(entity, isRestore));
        }
    }

    private static UpgradeBuilding? UpgradeOf(BuildingView building) => building.UpgradeData?.ResourceLevels.GetValueOrDefault(building.Level);

    /// <summary>Whether the zone itself takes the price. A squad's building always has a window.</summary>
    private static bool IsPaidHere(BuildingView building)
        => !building.Entity.HasProductionAdvancedCharacter
            && building.Entity.UpgradeTrigger.Data is { AutoUpgrade: false, UpgradeTriggerType: EUpgradeTrigger.DropZone };

    private IUpgradeWindow WindowOf(BuildingView building)
        => building.Entity.HasProductionAdvancedCharacter
            ? container.Get<IUiBarracksUpgradeViewPresenter>() : container.Get<IUiButtonsUpgradeViewPresenter>();
}
