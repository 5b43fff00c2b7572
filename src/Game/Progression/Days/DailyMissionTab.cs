using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Solids;
using Keepshore.Game.Buildings;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Flying;
using Keepshore.Game.Economy.Rewards;
using Keepshore.Game.Platform;
using Keepshore.Game.Progression.Missions;
using Keepshore.Game.Services.Analytics;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Collections;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Game.Progression.Days;

/// <summary>The tab with the daily goals, and the chests that their points open.</summary>
public sealed class DailyMissionTab(
    IDailyMissionsController missions, DailyGifts gifts, ILootCollectionsProvider loot, UiFxViewPresenter effects, GameConfig config,
    ILocalizationProvider words, SignalBus signals, TweenSystem tweens) : DailyTab
{
    /// <summary>Names of events. The leading spaces are part of the names in analytics.</summary>
    private const string ClaimEvent = " daily_missions_claim", ChestClaimEvent = " daily_missions_chest_claim";

    /// <summary>Contents of the chests, by their index. They are drawn once and stay the same until the level ends.</summary>
    private readonly Dictionary<int, RewardsListItem> _generateRewardChestMissionData = [];
    private UiTabDailyMissionView _view = null!;
    private Action _close = null!;
    private Tween _growth;

    public override EFeatureUnlockType Feature => EFeatureUnlockType.DailyMissions;
    public override Observable<Unit> OnReset => missions.OnReset;
    public override UiView View => _view;
    public override bool HasAttention => missions.HasAttention();

    /// <param name="close">Closes the window, so that the player sees the way to a goal.</param>
    public void Initialize(UiTabDailyMissionView view, Action close) => (_view, _close) = (view, close);

    public override void Show()
    {
        signals.SendAnalytics("daily_missions_ui_open");
        _view.collectionDailyMissionItems.Clear();
        foreach (var mission in missions.GetMissions()
            .OrderBy(static mission => mission switch { { IsCompleted: false } => 1, { IsClaimed: true } => 2, _ => 0 }))
            Add(mission);
        _view.collectionDailyRewardChests.Clear();
        for (int i = 0; i < missions.GetChestsSequenceWithPoint().Count; i++)
            AddChest(i, missions.GetChestsSequenceWithPoint()[i].Points);
        _growth.Kill();
        _view.sliderChestsProgress.Value = missions.GetProgress(missions.GetAccumulatedPoints());
        ShowPoints();
    }

    public override void Tick()
    {
        _view.rootTimer.IsActive = missions.HasLeftTime(out var left);
        _view.textCaptionTimer.Text = $"{words.Get("ui_dailyMission_refresh_timer")} {left.ToTimeFormat(ETimeFormat.DHM_HMS)}";
        foreach (var item in _view.collectionDailyMissionItems.GetItems())
            Refresh(item);
    }

    private void Add(Mission mission)
    {
        var item = _view.collectionDailyMissionItems.AddItem();
        item.Mission = mission;
        item.icon.Picture = config.GetIcon(mission.MissionData.IconID);
        item.textCaptionRewardMission.Text = mission.GetPoints().ToFormatNumber();
        item.buttonClaim.Clicked.Subscribe(_ => Claim(item)).TiedTo(item);
        item.buttonGo.Clicked.Subscribe(_ =>
        {
            // Some goals open a window, which has to come after this one.
            _close();
            mission.ShowIndicator(true);
            mission.FlyToTarget(() => mission.ShowIndicator(false));
        }).TiedTo(item);
        Refresh(item);
    }

    private static void Refresh(UiDailyMissionItem item)
    {
        var mission = item.Mission!;
        item.textMission.Text = mission.GetCaption();
        item.textProgress.Text = mission.GetProgressBarText();
        item.sliderProgress.Value = mission.GetProgressBarValue();
        (item.stateRegular.IsActive, item.stateReady.IsActive, item.stateCompleted.IsActive)
            = (!mission.IsCompleted, mission is { IsCompleted: true, IsClaimed: false }, mission is { IsCompleted: true, IsClaimed: true });
        item.rewardMissionRoot.Object.IsActive = !item.stateCompleted.IsActive;
        if (item.stateReady.IsActive)
            item.imageSliderProgressFill.Picture = item.colorSliderProgressReady;
        if (!item.stateCompleted.IsActive)
            return;
        item.imageSliderProgressFill.Picture = item.colorSliderProgressCompleted;
        item.textMission.Tint = item.colorTextMissionCompleted;
    }

    private void Claim(UiDailyMissionItem item)
    {
        var mission = item.Mission!;
        if (!missions.Claim(mission))
            return;
        tweens.Punch(item, .04f, .3f).InRealTime().TiedTo(item);
        signals.SendAnalytics(ClaimEvent, ("mission_type", mission.MissionData.MissionType));
        if (mission.GetReward() is { Currency: { } points } reward)
        {
            effects.ShowCollectAdvanceAnimation(reward.Amount, config.GetIcon("points"), item.rewardMissionRoot, _view.pointsFlyTarget, Grow,
                () => signals.Fire(new SignalPlaySoundFx(points.soundGetCurrency)));
        }
        Refresh(item);
    }

    /// <summary>Animates the progress bar to the points, which were booked before.</summary>
    private void Grow()
    {
        tweens.Punch(_view.pointsFlyTarget, .2f, .3f).InRealTime().TiedTo(_view);
        _growth.Kill();
        _growth = tweens.Value(_view.sliderChestsProgress.Value, missions.GetProgress(missions.GetAccumulatedPoints()), 1,
            share => _view.sliderChestsProgress.Value = share).InRealTime().TiedTo(_view);
        ShowPoints();
    }

    private void ShowPoints()
    {
        _view.textPointsCounter.Text = missions.GetAccumulatedPoints().ToFormatNumber();
        foreach (var (i, chest) in _view.collectionDailyRewardChests.GetItems().Index())
            chest.SetState(missions.IsChestOpened(i), missions.IsChestReady(i));
    }

    private void AddChest(int index, int points)
    {
        var chest = _view.collectionDailyRewardChests.AddItem();
        chest.textDayCount.Text = points.ToFormatNumber();
        chest.RewardsListItem = loot.GetOrCreateGenerateRewardList(index, missions.GetChestReward(index), _generateRewardChestMissionData);
        chest.PlaceAt(missions.GetProgress(points));
        gifts.Bind(chest, reward =>
        {
            if (!missions.ApplyMissionRewardChest(index, reward))
                return false;
            signals.SendAnalytics(ChestClaimEvent, ("points", points));
            ShowPoints();
            return true;
        });
    }
}

public sealed class UiTabDailyMissionView : UiView
{
    /// <summary>Shown while there is time left: once the day is over, the next level that starts has new goals.</summary>
    public required SceneObject rootTimer { get; init; }

    /// <summary>Remaining time for the goals.</summary>
    public required Label textCaptionTimer { get; init; }

    public required Label textPointsCounter { get; init; }
    public required Slider sliderChestsProgress { get; init; }
    public required Rect pointsFlyTarget { get; init; }
    public required UiCollection<UiDailyMissionItem> collectionDailyMissionItems { get; init; }
    public required UiCollection<UiDailyRewardChestView> collectionDailyRewardChests { get; init; }
}

/// <summary>A daily goal with its progress, its points and a button that shows the way.</summary>
public sealed class UiDailyMissionItem : UiView
{
    public required Image icon { get; init; }
    public required Label textMission { get; init; }
    public required Slider sliderProgress { get; init; }
    public required Image imageSliderProgressFill { get; init; }

    /// <summary>The fill of the bar while the points can be claimed, and afterwards.</summary>
    public required Picture colorSliderProgressReady { get; init; }

    /// <inheritdoc cref="colorSliderProgressReady"/>
    public required Picture colorSliderProgressCompleted { get; init; }

    public required Colour colorTextMissionCompleted { get; init; }
    public required Label textProgress { get; init; }
    public required Rect rewardMissionRoot { get; init; }
    public required Label textCaptionRewardMission { get; init; }

    /// <summary>Shown until the goal is reached, with the button that shows the way.</summary>
    public required SceneObject stateRegular { get; init; }

    /// <summary>Shown while the points can be claimed, with the button for it.</summary>
    public required SceneObject stateReady { get; init; }

    public required SceneObject stateCompleted { get; init; }
    public required Button buttonGo { get; init; }
    public required Button buttonClaim { get; init; }
    internal Mission? Mission { get; set; }
}
