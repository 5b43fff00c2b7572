using Keepshore.Engine.Storage;
using Keepshore.Game.Buildings;
using Keepshore.Game.Platform;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Widgets;

namespace Keepshore.Game.Progression.Days;

/// <summary>The window at home with the tabs for the calendar and the daily goals.</summary>
public interface IUiDailyActivityViewPresenter
{
    Observable<IUiPresenter> OnShow { get; }

    void Open();

    /// <summary>Opens a tab now, or when the window opens next.</summary>
    void SelectTab(int index);
}

/// <inheritdoc cref="IUiDailyActivityViewPresenter"/>
public sealed class UiDailyActivityViewPresenter(
    ISceneController scenes, DailyRewardTab rewardTab, DailyMissionTab missionTab, DailyGifts gifts, IFeatureUnlockController features,
    Preferences preferences, Clock clock, Log log)
    : UiPresenter<UiDailyActivityView>, IUiDailyActivityViewPresenter
{
    private const string TOGGLE_STATE_KEY = "DailyActivity.Toggle.State";

    private readonly IntPrefs _tabStateIndex = new(preferences, TOGGLE_STATE_KEY, 0);
    private DailyTab[] _tabs = [];
    private DailyTab? _current;

    public override void Initialize()
    {
        base.Initialize();
        View.StartHidden(Close);
        if (scenes.IsTravelLevel)
            return;
        gifts.Initialize(View);
        rewardTab.Initialize(View.uiTabDailyRewardView);
        missionTab.Initialize(View.uiTabDailyMissionView, Close);
        _tabs = [rewardTab, missionTab];
        foreach (var (i, toggle) in View.toggleGroup.Index())
            toggle.Toggle.Clicked.Subscribe(_ => SelectTab(i)).TiedTo(Disposables);
        rewardTab.OnReset.Merge(missionTab.OnReset).Where(_ => IsShow()).Subscribe(_ => _current!.Show()).TiedTo(Disposables);
        Observable.Interval(TimeSpan.FromSeconds(1), clock.RealTimers).Where(_ => IsShow()).Subscribe(_ => Tick()).TiedTo(Disposables);
    }

    public void Open() => View.OpenInFront(this);

    public override void Show()
    {
        base.Show();
        // With a single unlocked tab, there is nothing to choose.
        bool hasChoice = _tabs.All(IsUnlocked);
        foreach (var toggle in View.toggleGroup)
            toggle.Object.IsActive = hasChoice;
        View.Body.SizeDelta = View.Body.SizeDelta with { Y = hasChoice ? View.height : View.heightWithoutTabs };
        int last = _tabStateIndex.Value;
        SelectTab(hasChoice ? last >= 0 && last < _tabs.Length ? last : 0 : Math.Max(0, Array.FindIndex(_tabs, IsUnlocked)));

        bool IsUnlocked(DailyTab tab) => features.IsFeatureActive(tab.Feature);
    }

    public void SelectTab(int index)
    {
        _tabStateIndex.Value = index;
        if (!IsShow())
            return;
        _current = _tabs[index];
        View.toggleGroup[index].Toggle.IsOn = true;
        foreach (var tab in _tabs)
            tab.View.Object.IsActive = tab == _current;
        _current.Show();
        log.Info($"{nameof(UiDailyActivityViewPresenter)} Show tab: {index}");
        Tick();
    }

    private void Close()
    {
        View.HideAnimation(this);
        SignalBus.Fire(new SignalShowInterstitial("ad_interstitial_ui_popup_close"));
    }

    private void Tick()
    {
        _current!.Tick();
        foreach (var (i, badge) in View.attentionStates.Index())
            badge.SetState(_tabs[i].HasAttention ? EAttentionState.Simple : EAttentionState.None);
    }
}

/// <summary>Behaviour of one tab of the window.</summary>
public abstract class DailyTab
{
    public abstract EFeatureUnlockType Feature { get; }

    /// <summary>Emits when a tester has skipped or restarted a day, so that the content has changed.</summary>
    public abstract Observable<Unit> OnReset { get; }

    public abstract UiView View { get; }

    /// <summary>Whether something can be taken in the tab, even while it is closed.</summary>
    public abstract bool HasAttention { get; }

    /// <summary>Fills the tab with the current state.</summary>
    public abstract void Show();

    /// <summary>Updates the tab. Called at least once a second while it is visible.</summary>
    public abstract void Tick();
}

public sealed class UiDailyActivityView : UiWindowView
{
    /// <summary>Height of the window, in units of the canvas.</summary>
    public required float height { get; init; }

    /// <summary>Height of the window while only one tab is unlocked.</summary>
    public required float heightWithoutTabs { get; init; }

    /// <summary>Buttons of the tabs: the calendar and the goals.</summary>
    public required IReadOnlyList<ToggleState> toggleGroup { get; init; }

    /// <summary>Badges of the tabs.</summary>
    public required IReadOnlyList<AttentionState> attentionStates { get; init; }

    public required UiTabDailyRewardView uiTabDailyRewardView { get; init; }
    public required UiTabDailyMissionView uiTabDailyMissionView { get; init; }

    /// <summary>Time from the press until the contents of a gift are shown, in seconds.</summary>
    public float delayShowItemReceivedInfo { get; init; } = .5f;
}
