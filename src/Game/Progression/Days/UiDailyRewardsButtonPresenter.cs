using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Buildings;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Progression.Hints;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Widgets;

namespace Keepshore.Game.Progression.Days;

/// <summary>
/// The button at home that opens the calendar and the daily goals. It appears when the first of the two is unlocked, and shows a
/// badge when something can be taken.
/// </summary>
public sealed class UiDailyRewardsButtonPresenter(
    ISceneController scenes, IFeatureUnlockController features, FeatureNews news, IUiDailyActivityViewPresenter window, IDailyRewardController calendar,
    IDailyMissionsController missions, IGameDataController data, Clock clock) : UiPresenter<UiDailyRewardsButtonView>
{
    /// <summary>The features, in the order of their tabs.</summary>
    private static readonly EFeatureUnlockType[] Features = [EFeatureUnlockType.DailyReward, EFeatureUnlockType.DailyMissions];

    private bool _lastAttentionStateCondition;

    public override void Initialize()
    {
        base.Initialize();
        View.button.Object.IsActive = false;
        if (scenes.IsTravelLevel)
            return;
        View.button.Clicked.Subscribe(_ => window.Open()).TiedTo(Disposables);
        SignalBus.GetStream<SignalLevelStart>().Subscribe(_ => LevelStart()).TiedTo(Disposables);
        Observable.Interval(TimeSpan.FromSeconds(1), clock.RealTimers).Subscribe(_ => UpdateAttentionState()).TiedTo(Disposables);
    }

    private void LevelStart()
    {
        foreach (var (tab, feature) in Features.Index())
            features.OnUnlock(feature).Subscribe(unlock => Present(tab, feature, unlock)).TiedTo(Disposables);
        View.button.Object.IsActive = Features.Any(features.IsFeatureActive);
        SaveMissionsActive();
    }

    private void Present(int tab, EFeatureUnlockType feature, FeatureUnlockData unlock)
    {
        if (feature == EFeatureUnlockType.DailyMissions)
        {
            missions.ActivateFeature();
            SaveMissionsActive();
        }
        news.Announce(feature, unlock, View.place, flies: unlock.ShowTutorialUI && !View.button.Object.IsActive, () =>
        {
            View.button.Object.IsActive = true;
            window.SelectTab(tab);
        }, window.Open, window.OnShow);
    }

    /// <summary>Saves whether the daily goals are unlocked, since the buildings at home can't be asked on a journey.</summary>
    private void SaveMissionsActive()
    {
        data.CurrentGameData.DailyMissionsActive = features.IsFeatureActive(EFeatureUnlockType.DailyMissions);
        SignalBus.Fire(new SignalSaveGame());
    }

    private void UpdateAttentionState()
    {
        bool hasAttention = calendar.HasAttention() || missions.HasAttention();
        if (hasAttention == _lastAttentionStateCondition)
            return;
        _lastAttentionStateCondition = hasAttention;
        View.attentionState.SetState(hasAttention ? EAttentionState.Simple : EAttentionState.None);
        View.attentionState.PlayAnimationNotification(hasAttention);
    }
}

public sealed class UiDailyRewardsButtonView : UiView
{
    public required Button button { get; init; }

    /// <summary>Position of the button, even before it appears.</summary>
    public required Rect place { get; init; }

    public required AttentionState attentionState { get; init; }
}
