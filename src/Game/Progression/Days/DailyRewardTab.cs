using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Buildings;
using Keepshore.Game.Economy.Rewards;
using Keepshore.Game.Services.Analytics;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Collections;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Game.Progression.Days;

/// <summary>The tab with the calendar: a week of gifts, and chests along the way.</summary>
public sealed class DailyRewardTab(
    IDailyRewardController calendar, DailyGifts gifts, ILootCollectionsProvider loot, ILocalizationProvider words, SignalBus signals) : DailyTab
{
    /// <summary>Contents of gifts and of chests, by day. They are drawn once and stay the same until the level ends.</summary>
    private readonly Dictionary<int, RewardsListItem> _generateRewardItemData = [], _generateRewardChestData = [];
    private UiTabDailyRewardView _view = null!;
    private int _shownDay;

    public override EFeatureUnlockType Feature => EFeatureUnlockType.DailyReward;
    public override Observable<Unit> OnReset => calendar.OnSkipDailyRewardDay.AsUnitObservable();
    public override UiView View => _view;
    public override bool HasAttention => calendar.HasAttention();

    public void Initialize(UiTabDailyRewardView view)
    {
        _view = view;
        foreach (var frame in view.arrayDailyRewardDayFrames)
            frame.buttonSelect.Clicked.Subscribe(_ => Take(frame)).TiedTo(frame);
    }

    public override void Show()
    {
        signals.SendAnalytics("daily_reward_ui_open");
        Fill();
    }

    public override void Tick()
    {
        _view.rootTimer.IsActive = calendar.HasLeftTime(out var left);
        _view.textCaptionTimer.Text = $"{words.Get("ui_dailyReward_nextRewardIn")} {left.ToTimeFormat(ETimeFormat.DHM_HMS)}";
        // When a new day begins, the calendar moves on only after the player has seen what he took.
        if (_shownDay != calendar.GetCurrenDay() && !gifts.IsShowingRewards)
            Fill();
    }

    private void Fill()
    {
        _shownDay = calendar.GetCurrenDay();
        var (first, last) = calendar.GetActualDays();
        _view.collectionDailyRewardChests.Clear();
        for (int day = first; day <= last; day++)
        {
            var frame = _view.arrayDailyRewardDayFrames[day - first];
            frame.Day = day;
            frame.textCaptionDay.Text = DayCaption(day);
            frame.RewardsListItem = loot.GetOrCreateGenerateRewardList(day, calendar.GetReward(day), _generateRewardItemData);
            gifts.Fill(frame.collectionSlotRewardCommon, frame.RewardsListItem, frame.maxRewardCount);
            AddChest(day, PlaceOf(day, first));
        }
        _view.textCaptionDayCounter.Text = DayCaption(_shownDay);
        _view.sliderProgress.Value = PlaceOf(_shownDay, first);
        ShowStates();
    }

    /// <summary>
    /// Returns the position of a day on the bar. In weeks that begin on an even day, all positions are one higher, so that the chests, which come on even
    /// days, look the same in every week.
    /// </summary>
    private static int PlaceOf(int day, int first) => day - first + (first % 2 == 0 ? 2 : 1);

    private string DayCaption(int day) => words.Get("ui_dailyReward_day", day);

    private void AddChest(int day, int place)
    {
        if (calendar.GetChestReward(day) is not { } planned)
            return;
        var chest = _view.collectionDailyRewardChests.AddItem();
        chest.Day = day;
        chest.textDayCount.Text = $"{day}";
        chest.RewardsListItem = loot.GetOrCreateGenerateRewardList(day, planned, _generateRewardChestData);
        chest.PlaceAt(place / _view.sliderProgress.Max);
        gifts.Bind(chest, reward =>
        {
            if (!calendar.ApplyDailyRewardChest(reward))
                return false;
            Report(" daily_reward_chest_claim", day);
            ShowStates();
            return true;
        });
    }

    private void ShowStates()
    {
        int today = calendar.GetCurrenDay();
        bool isTaken = calendar.HasLeftTime(out _);
        foreach (var frame in _view.arrayDailyRewardDayFrames)
            frame.SetState(isCollected: frame.Day < today || frame.Day == today && isTaken, isReady: frame.Day == today && !isTaken);
        foreach (var chest in _view.collectionDailyRewardChests.GetItems())
            chest.SetState(isOpen: chest.Day < today || calendar.IsChestOpened(chest.Day), isReady: chest.Day == today && !calendar.IsChestOpened(chest.Day));
    }

    private void Take(UiDailyRewardDayFrameView frame)
    {
        if (!calendar.ApplyDailyReward(frame.RewardsListItem))
            return;
        Report(" daily_reward_claim", frame.Day);
        gifts.ShowReward(frame, frame.RewardsListItem);
        ShowStates();
        Tick();
    }

    /// <param name="name">Event name. The leading space is part of the name in analytics.</param>
    private void Report(string name, int day) => signals.SendAnalytics(name, ("day", day));
}

public sealed class UiTabDailyRewardView : UiView
{
    /// <summary>Shown until the next gift is available.</summary>
    public required SceneObject rootTimer { get; init; }

    /// <summary>Time until the next gift.</summary>
    public required Label textCaptionTimer { get; init; }

    public required Label textCaptionDayCounter { get; init; }

    /// <summary>Progress through the week. Its chests stand along the bar.</summary>
    public required Slider sliderProgress { get; init; }

    /// <summary>Frames of the seven days; the last one is the largest.</summary>
    public required IReadOnlyList<UiDailyRewardDayFrameView> arrayDailyRewardDayFrames { get; init; }

    public required UiCollection<UiDailyRewardChestView> collectionDailyRewardChests { get; init; }
}

/// <summary>One day of the calendar.</summary>
public sealed class UiDailyRewardDayFrameView : UiView
{
    public required Label textCaptionDay { get; init; }
    public required UiCollection<SlotRewardCommonView> collectionSlotRewardCommon { get; init; }

    /// <summary>Number of rewards that fit into the frame.</summary>
    public int maxRewardCount { get; init; } = 1;

    public required SceneObject stateCollected { get; init; }
    public required SceneObject stateReady { get; init; }
    public required SceneObject stateRegular { get; init; }
    public required Button buttonSelect { get; init; }
    internal int Day { get; set; }
    internal RewardsListItem RewardsListItem { get; set; } = new();

    internal void SetState(bool isCollected, bool isReady)
    {
        stateCollected.IsActive = isCollected;
        stateReady.IsActive = isReady;
        stateRegular.IsActive = !isCollected && !isReady;
        collectionSlotRewardCommon.CollectionRoot.IsActive = !isCollected;
        buttonSelect.IsInteractable = buttonSelect.IsMain = isReady;
    }
}
