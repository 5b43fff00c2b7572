/*
 * Offers the hero a battle or a journey through one of two buttons. Open picks the button, gives
 * it the main focus and shows the view; a press then runs the battle start or opens the map,
 * activates the stored trigger zone and closes the offer. The ballista closes it too when it
 * appears. The time of a start is kept in one field, which the battle button sets directly and a
 * journey sets through the map's event.
 */
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Battle.Ballista;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Characters.Soldiers;
using Keepshore.Game.Platform;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Battle.Map;

/// <summary>Offers a battle or a journey with one large button when the hero stops at its start.</summary>
public sealed class UiBattleActivateViewPresenter(
    BattleStart start, SquadsController squads, UiBattleActivateMapViewPresenter map, UiBallistaViewPresenter ballista, ISceneController scenes,
    CanvasSystem canvases, Clock clock, Log log)
    : UiPresenter<UiBattleActivateView>
{
    /// <summary>Seconds of real time for which a start counts as recent.</summary>
    private const float RecentTime = 3;

    private StartBattleTriggerZone? _startBattleTrigger;
    /// <summary>
    /// Real time at which HasActivate turns false: a start at 100 sets 103, so it is true at 102.9
    /// and false at 103. Zero means no recent start.
    /// </summary>
    private double _recentUntil;

    public Observable<Unit> OnBattleActivate => squads.OnBattleBegin;
    public Observable<Unit> OnTravelActivate => map.OnBattleActivateMap;

    /// <summary>Whether the player has recently started a battle with this button, or a journey on the map.</summary>
    public bool HasActivate => clock.Realtime < _recentUntil;

    public override void Initialize()
    {
        base.Initialize();
        View.Object.IsActive = false;
        View.buttonBattleActivateBattle.Clicked.Subscribe(_ => BattleActivateFromUi()).TiedTo(Disposables);
        View.buttonBattleActivateTravel.Clicked.Subscribe(_ => TravelActivate()).TiedTo(Disposables);
        // Opening the map is not yet a journey, since the player may close it again, so the map's
        // own event counts as the start.
        map.OnBattleActivateMap.Subscribe(_ => RememberStart()).TiedTo(Disposables);
        Localization.OnChangeLanguage.Subscribe(_ => WriteDestination()).TiedTo(Disposables);
        ballista.OnShow.Where(_ => IsShow()).Subscribe(_ => Close()).TiedTo(Disposables);
    }

    public void Open(StartBattleTriggerZone startBattleTrigger, bool isTravel)
    {
        // A new offer ends the recent state at once, even within the three seconds.
        _recentUntil = 0;
        View.buttonBattleActivateBattle.Object.IsActive = !isTravel;
        View.buttonBattleActivateTravel.Object.IsActive = isTravel;
        WriteDestination();
        _startBattleTrigger = startBattleTrigger;
        canvases.Presses.Focus.Main = isTravel ? View.buttonBattleActivateTravel : View.buttonBattleActivateBattle;
        ShowWithAnimation();
    }

    public void Close()
    {
        if (!IsShow())
            return;
        // The press key may already belong to the button of the ballista.
        if (canvases.Presses.Focus.Main?.Object.IsWithin(View.Object) == true)
            canvases.Presses.Focus.Main = null;
        HideWithAnimation();
    }

    public override void ShowWithAnimation(Action? complete = null) => View.ShowAnimation(this, complete);

    public override void HideWithAnimation(Action? complete = null) => View.HideAnimation(this, complete);

    private void WriteDestination() => View.textTravel.Text = Translate(scenes.IsTravelLevel ? "ui_result_home" : "battle_sail");

    private void BattleActivateFromUi()
    {
        log.Info($"[{nameof(UiBattleActivateViewPresenter)}] {nameof(BattleActivateFromUi)}");
        start.BattleActivateLogic();
        _startBattleTrigger?.Activate();
        Close();
        SignalBus.Fire(new SignalShowInterstitial("ad_interstitial_attack"));
        // Comes last, because an Open during the steps above would set the time back to zero.
        RememberStart();
    }

    private void TravelActivate()
    {
        log.Info($"[{nameof(UiBattleActivateViewPresenter)}] {nameof(TravelActivate)}");
        // With the map switched off in the config this sails at once, and the map's event arrives
        // before the call returns.
        map.Open();
        _startBattleTrigger?.Activate();
        Close();
    }

    private void RememberStart() => _recentUntil = clock.Realtime + RecentTime;
}

public sealed class UiBattleActivateView : UiViewCanvasGroup
{
    public required Button buttonBattleActivateBattle { get; init; }
    public required Button buttonBattleActivateTravel { get; init; }

    /// <summary>Where the journey leads: to the islands, or home.</summary>
    public required Label textTravel { get; init; }
}
