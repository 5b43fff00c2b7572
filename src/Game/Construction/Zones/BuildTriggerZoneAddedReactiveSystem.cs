/*
 * Sells new buildings through their zones. SetUp connects a zone to its building, and Refresh then
 * decides from the lock, the level and the running construction whether to show the zone, hide it
 * or build at once. Enter opens the payment, and Paid passes a full price on to Build or, for
 * buildings with another build action, to a signal. Build either calls Finish directly or starts a
 * timer, depending on the build time. When the level rises above 0, CloseAndRefund closes the zone
 * again.
 */
using System.Globalization;
using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Construction.Presentations;
using Keepshore.Game.Construction.Upgrades;
using Keepshore.Game.Data;
using Keepshore.Game.Ecs;
using Keepshore.Game.Platform;
using Keepshore.Game.Ui.Localization;
using Keepshore.Game.Visuals;

namespace Keepshore.Game.Construction.Zones;

/// <summary>Manages the zones in which new buildings are paid for.</summary>
public interface IBuildTriggerZoneAddedReactiveSystem
{
    /// <summary>Emits when the remaining price of a zone may have changed.</summary>
    Observable<Unit> OnUpdateSpendProcess { get; }

    Observable<TimerStartForBuilding> OnStartTimer { get; }

    /// <param name="complete">Called when the building is built and the page about it is closed; at once if this call doesn't complete the building.</param>
    void Build(GameEntity entity, Action? complete = null);

    void HideTriggerZone(GameEntity entity);

    /// <summary>Restores partial payments from the save.</summary>
    void RestoreProgress(GameEntity entity);

    /// <returns>True if no construction timer of this building is running.</returns>
    bool IsCompleteBuildProcess(GameEntity entity, out bool isTimerComplete, out DateTime completeDateTime, out int totalTime);

    /// <summary>Returns the remaining price; empty while the building is under construction.</summary>
    IReadOnlyList<CurrencyAmount> GetCurrencyAmountsLeftToComplete(GameEntity entity);

    /// <summary>Refunds what was paid in the zone.</summary>
    void Refund(GameEntity entity);
}

/// <inheritdoc cref="IBuildTriggerZoneAddedReactiveSystem"/>
public sealed class BuildTriggerZoneAddedReactiveSystem(
    GameContext context, ZoneServices services, IBuildingsProvider buildings, ILocalizationProvider localization, TownProgress progress, BuildingNews news)
    : PaidZoneSystem<OcBuildTrigger, BuildTriggerComponent>(context, services), IBuildTriggerZoneAddedReactiveSystem
{
    public override void Initialize()
    {
        // A travel level sells no buildings, so even the base set-up is skipped. SetUp has its own
        // check and hides whatever the level contains.
        if (Services.Scenes.IsTravelLevel)
            return;
        base.Initialize();
        // A building that gains a level may meet part of another's requirements, so the signs of
        // locked buildings are written again.
        Services.Signals.GetStream<SignalBuildingLevelUp>().Subscribe(_ => ShowRequiredLevels()).TiedTo(Services.Lifetime);
        localization.OnChangeLanguage.Subscribe(_ => ShowRequiredLevels()).TiedTo(Services.Lifetime);
    }

    /// <summary>
    /// Hides the zone in every case, then acts only on a building at level 0 that isn't under
    /// construction. With a build time of 0 it finishes now, and Finish calls complete later; with
    /// 60 it starts the timer and calls complete at once.
    /// </summary>
    public void Build(GameEntity entity, Action? complete = null)
    {
        var building = entity.Building;
        ZoneOf(building).Show(false);
        if (building is { Level: 0, HasBuildProcess: false } && BuildTimeOf(building) <= 0)
        {
            Finish(building, complete);
            return;
        }
        if (building is { Level: 0, HasBuildProcess: false })
        {
            // From here on the building counts as under construction, so a second Build can't
            // start the timer again and Refresh keeps the zone hidden.
            building.SetHasBuildProcess(true);
            TimerOf(building).Start();
        }
        // Reached when the timer has just started, and also when the building was already built or
        // under construction.
        complete?.Invoke();
    }

    public void HideTriggerZone(GameEntity entity) => entity.BuildTrigger.Data.BuildTriggerZone.Show(false);

    public bool IsCompleteBuildProcess(GameEntity entity, out bool isTimerComplete, out DateTime completeDateTime, out int totalTime)
        => IsCompleteProcess(entity, out isTimerComplete, out completeDateTime, out totalTime);

    public IReadOnlyList<CurrencyAmount> GetCurrencyAmountsLeftToComplete(GameEntity entity) => GetLeft(entity.Building);

    protected override void SetUp(BuildingView building, OcBuildTrigger trigger)
    {
        var zone = trigger.BuildTriggerZone;
        if (Services.Scenes.IsTravelLevel)
        {
            zone.Show(false);
            trigger.CanvasRequiredLevel?.Object.IsActive = false;
            return;
        }
        zone.OnActivate.Subscribe(_ => Enter(building)).TiedTo(zone);
        zone.OnDeactivate.Subscribe(_ => PaymentOf(building).Close()).TiedTo(zone);
        // A migration of the save may have built it before.
        building.OnLevelChange.Prepend(building.Level).Where(static level => level > 0).Subscribe(_ => CloseAndRefund(building)).TiedTo(zone);
        zone.OnShow.Where(static isShown => isShown).Subscribe(_ => Draw(building)).TiedTo(zone);
        // The prepended value writes the text once during set-up; after that it follows the
        // language.
        localization.OnChangeLanguage.AsUnitObservable().Prepend(Unit.Default).Subscribe(_ => ShowGain(building)).TiedTo(zone);
        OfferHelp(building);
        building.OnLock.Subscribe(_ => Refresh(building, trigger)).TiedTo(zone);
        building.OnUnlock.Subscribe(_ => Refresh(building, trigger)).TiedTo(zone);
        // A construction that is already running bypasses Refresh, which might show the zone or
        // build. Only the sign is brought up to date before the timer is started here.
        if (TimerOf(building).IsRunning)
        {
            zone.Show(false);
            ShowRequiredLevel(building, trigger);
            TimerOf(building).Start();
        }
        else
        {
            Refresh(building, trigger);
        }
    }

    protected override TriggerZone ZoneOf(BuildingView building) => building.Entity.BuildTrigger.Data.BuildTriggerZone;

    protected override (TriggerZone? UiZone, UiTimerBuildingView View) TimerPartsOf(BuildingView building)
        => (building.Entity.BuildTrigger.Data.ActivateUiTriggerZone, building.Entity.BuildTrigger.Data.UiTimerBuildingView);

    protected override IReadOnlyList<CurrencyAmount> PricesOf(BuildingView building) => building.BuildingData.PricesBuild;

    protected override int BuildTimeOf(BuildingView building) => building.BuildingData.BuildTime;

    protected override Dictionary<string, Dictionary<string, long>> SavedPayments() => Save.BuildZoneAccumulated;

    protected override Dictionary<string, DateTime> SavedStarts() => Save.BuildingsBuildProcessStart;

    protected override void Paid(BuildingView building)
    {
        // The payment is used up, so it must be cleared before the level rises. Otherwise
        // CloseAndRefund would give it back.
        PaymentOf(building).Clear();
        ZoneOf(building).Show(false);
        // Without a special action the building goes up now. With one, only the signal is sent,
        // and Build isn't called here.
        if (building.Entity.BuildTrigger.Data.BuildAction == EBuildingBuildAction.None)
            Build(building.Entity);
        else
            Services.Signals.Fire(new SignalBuildingBuildPrepare(building));
    }

    protected override void Finish(BuildingView building) => Finish(building, complete: null);

    /// <summary>
    /// The zone sells the first level only, so the caption is for level 1 although the building is
    /// still at 0.
    /// </summary>
    protected override string DescribeGain(BuildingView building) => building.GetCaptionLocalize(level: 1);

    private void Enter(BuildingView building)
    {
        if (!building.IsActive)
            PaymentOf(building).Open();
    }

    /// <summary>Closes the zone and refunds partial payments, in whatever way the building was built.</summary>
    private void CloseAndRefund(BuildingView building)
    {
        // After a regular purchase Paid has already cleared the amounts. This matters for a
        // building that got its level in another way while partly paid.
        PaymentOf(building).Refund();
        ZoneOf(building).Show(false);
    }

    /// <summary>Shows the zone of an unlocked building, or the unmet requirement of a locked one. Builds what is free or already paid.</summary>
    private void Refresh(BuildingView building, OcBuildTrigger trigger)
    {
        ShowRequiredLevel(building, trigger);
        // Open means unlocked, at level 0 and not under construction. A zone that isn't open is
        // always hidden below, even if the camera would highlight it; an open one awaiting the
        // camera is left as it is.
        bool isOpen = !building.IsLocked && building is { Level: 0, HasBuildProcess: false };
        if (isOpen && trigger.AutoBuild)
            AutoBuild(building, trigger);
        else if (isOpen && PaymentOf(building).IsFull)
            Paid(building);
        // A zone that the camera highlights appears only when the camera has arrived.
        else if (!isOpen || !IsLevelPrepareComplete || !trigger.ShouldHighlightCamera)
            trigger.BuildTriggerZone.Show(isOpen);
    }

    private void AutoBuild(BuildingView building, OcBuildTrigger trigger)
    {
        trigger.BuildTriggerZone.Show(false);
        if (!IsLevelPrepareComplete)
        {
            // While the level is still being prepared, the building appears without Finish: no
            // build time, sound, animation, progress report or news.
            building.PutIntoUse();
            building.Build();
        }
        // A building that the camera highlights is built only when the camera has arrived.
        else if (!trigger.ShouldHighlightCamera)
        {
            Build(building.Entity);
        }
    }

    private void Finish(BuildingView building, Action? complete)
    {
        building.SetHasBuildProcess(false);
        // A building already in use is neither put into use again nor given the sound. One that
        // builds itself stays silent too.
        if (!building.IsActive)
        {
            building.PutIntoUse();
            if (!building.Entity.BuildTrigger.Data.AutoBuild)
                Services.Signals.Fire(new SignalPlaySoundFx(Services.GameConfig.GetSoundData().soundBuildingBuild));
        }
        building.ShowAnimation(BuildingView.Rises);
        progress.ReportBuilt(building);
        Services.Signals.Fire(new SignalPlayFeedback(building.FeedbackBuild));
        building.Build();
        // The signal and complete wait for the callback of the news, so whatever depends on them
        // starts after the building already stands.
        news.Show(building, () =>
        {
            Services.Signals.Fire(new SignalBuildingBuild(building));
            complete?.Invoke();
        });
    }

    private void ShowRequiredLevels()
    {
        foreach (var entity in buildings.GetBuildTriggerEntities())
        {
            // Unlocked buildings are left out because Refresh hides their signs when the lock
            // opens.
            if (entity.Building.IsLocked)
                ShowRequiredLevel(entity.Building, entity.BuildTrigger.Data);
        }
    }

    /// <summary>Shows the first unmet requirement. If it is a level of the player himself, it has a star.</summary>
    private void ShowRequiredLevel(BuildingView building, OcBuildTrigger trigger)
    {
        if (trigger.CanvasRequiredLevel is not { } sign)
            return;
        // Set before the early return, so unlocking hides the sign even though its text is no
        // longer updated.
        sign.Object.IsActive = building.IsLocked;
        if (!building.IsLocked || buildings.FindMissing(building.BuildingData.RequiredBuildings) is not { } required)
            return;
        // The requirement must name a building that the provider knows, since its entity and
        // caption are read next.
        var other = buildings.GetBuildingViewById(required.BuildingId)!;
        // The player's own level is held by a building entity too, so it is recognised by
        // comparing entities. For a required level 3 the sign then shows just the word for level
        // and a 3; for another building it also names that building.
        bool isPlayerLevel = other.Entity == buildings.GetCharacterLevelEntity();
        sign.iconLevelStar.IsActive = isPlayerLevel;
        sign.textCaption.Text = isPlayerLevel
            ? localization.Get("general_level")
            : $"{localization.Get("general_need")}\n{other.GetCaptionLocalize(required.Level)}\n{localization.Get("general_lvl")} {required.Level}";
        sign.textLevel.Text = required.Level.ToString(CultureInfo.InvariantCulture);
    }
}
