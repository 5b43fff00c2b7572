using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Solids;
using Keepshore.Game.Characters.Cameras;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Loot;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Collections;
using Keepshore.Game.Ui.Widgets;
using Keepshore.Game.Visuals.Clips;

namespace Keepshore.Game.Progression.Missions;

/// <summary>Shows the current mission, or its reward until that is taken.</summary>
public sealed class UiMissionsViewPresenter(
    GameConfig config, ICurrencyController purse, ITargetCameraController cameras, LootShow loot, TweenSystem tweens, CanvasSystem canvases)
    : UiPresenter<UiMissionsView>
{
    private readonly Subject<CurrencyAmount> _onButtonGetReward = new();
    private Mission? _lastMission;
    private CurrencyAmount? _reward;
    private Tween _wait;
    private Tween _hint;

    /// <summary>Emits when the reward is taken. The panel doesn't credit it.</summary>
    public Observable<CurrencyAmount> OnButtonGetReward => _onButtonGetReward;

    /// <summary>Point in the world from which the reward flies into the purse.</summary>
    public Vector3 RewardPlace => loot.ToWorld(Done.uiCurrencyView.icon.Rect);

    private UiMissionActiveView Active => View.uiMissionActiveView;
    private UiMissionDoneView Done => View.uiMissionDoneView;
    private UiCollection<UiMissionResourceItem> Costs => Active.uiMissionResourcesView.collectionCurrencyView;

    public override void Initialize()
    {
        base.Initialize();
        View.Object.IsActive = false;
        View.Object.SiblingIndex = 0;
        Clear();
        Active.buttonFlyToTarget.Clicked.Subscribe(_ => FlyToTarget()).TiedTo(Disposables);
        Done.buttonGetReward.Clicked.Subscribe(_ => TakeReward()).TiedTo(Disposables);
        purse.OnCurrencyChange.Subscribe(ColourCost).TiedTo(Disposables);
        Localization.OnChangeLanguage.Where(_ => _lastMission is { IsDispose: false }).Subscribe(_ =>
        {
            Draw(_lastMission!);
            ShowCosts([.. Costs.GetItems().Where(static item => !item.IsClaim).Select(static item => item.Amount)]);
        }).TiedTo(Disposables);
        Localization.OnChangeLanguage.Subscribe(_ => WriteReward()).TiedTo(Disposables);
    }

    /// <summary>Connects a mission to the panel. It becomes visible only with <see cref="ShowMissionInfo"/>.</summary>
    public void Subscribe(Mission mission)
    {
        Clear();
        mission.OnUpdateProgress.Subscribe(_ => Draw(mission)).TiedTo(mission.Disposable);
        mission.OnTimerStart.Subscribe(StartTimer).TiedTo(mission.Disposable);
        if (!config.missionsShowResRequired)
            return;
        mission.OnShowResources.Subscribe(ShowCosts).TiedTo(mission.Disposable);
        mission.OnHideResources.Subscribe(_ => HideCosts()).TiedTo(mission.Disposable);
    }

    /// <param name="complete">Called at the end of the animation.</param>
    public void ShowMissionInfo(Mission mission, Action complete)
    {
        bool isFirst = _lastMission is null;
        _lastMission = mission;
        Active.icon.Picture = config.GetIcon(mission.MissionData.IconID);
        Active.rootIsMock.IsActive = mission.IsMockMission;
        Draw(mission);
        Active.Show(true);
        Play(isFirst ? "arrive" : "new", complete);
    }

    /// <summary>
    /// Hides a mission that has ended. A mission that was completed before it could be shown is shown briefly now, so that its
    /// reward is understandable. A stub asks for nothing, so there is only its reward.
    /// </summary>
    /// <param name="isCompleted">Whether to mark it as completed.</param>
    public void HideMissionInfo(Mission mission, bool isCompleted, Action complete)
    {
        if (mission != _lastMission && isCompleted && !mission.IsMockMission && mission is not StubMission)
        {
            ShowMissionInfo(mission, () => HideMissionInfo(mission, isCompleted, complete));
            return;
        }
        if (mission != _lastMission || !Active.IsShow())
        {
            complete();
            return;
        }
        View.fxDoneRoot.IsActive = isCompleted;
        Play("done", () =>
        {
            Clear();
            complete();
        });
    }

    /// <param name="autoCollect">Whether the reward is taken without a press.</param>
    public void ShowReward(CurrencyAmount reward, bool autoCollect)
    {
        Clear();
        _reward = reward;
        Done.uiCurrencyView.icon.Picture = reward.Currency!.icon;
        WriteReward();
        Done.buttonGetReward.Object.IsActive = Done.buttonGetReward.IsInteractable = !autoCollect;
        Done.Show(true);
        // A reward comes before what a sign at the hero's mark would take from him.
        if (canvases.Presses.Focus.Main is null or { IsCostly: true })
            canvases.Presses.Focus.Main = Done.buttonGetReward;
        Play("reward", autoCollect ? TakeReward : null);
        ShowHint();
    }

    /// <summary>Hides the reward after it was credited.</summary>
    public void HideReward(Action complete)
    {
        _hint.Kill();
        View.hintRoot.IsActive = false;
        View.fxRewardRoot.IsActive = true;
        Play("done", () =>
        {
            Clear();
            complete();
        });
    }

    private void Clear()
    {
        _hint.Kill();
        if (canvases.Presses.Focus.Main == Done.buttonGetReward)
            canvases.Presses.Focus.Main = null;
        foreach (var part in (SceneObject[])[Active.Object, Done.Object, View.fxDoneRoot, View.fxRewardRoot, View.hintRoot, View.uiTimerMissionView.Object])
            part.IsActive = false;
        Active.buttonFlyToTarget.IsInteractable = true;
        HideCosts();
    }

    /// <summary>Plays a clip. The callback comes after its duration, even if the panel isn't visible, unless another clip starts first.</summary>
    private void Play(string clip, Action? complete)
    {
        if (!View.IsShow())
            Show();
        View.animator.Play(clip);
        _wait.Kill();
        if (complete is not null)
            _wait = tweens.GameDelay(View.animator.GetClipDuration(clip), complete).TiedTo(Disposables);
    }

    private void Draw(Mission mission)
    {
        Active.textIsMock.Text = mission.Original is { } original ? Localization.Get("mission_step", original.GetDestination()) : "";
        Active.textCaption.Text = mission.GetCaption();
        Active.textProgress.Text = mission.GetProgressBarText();
        Active.slider.Value = mission.GetProgressBarValue();
    }

    private void WriteReward()
    {
        if (_reward is { } reward)
            Done.uiCurrencyView.textAmount.Text = $"+{reward.Amount.ToFormatNumber()}";
    }

    private void StartTimer(TimerStartData timer)
    {
        View.uiTimerMissionView.Show(true);
        View.uiTimerMissionView.StartTimer(timer.CompleteDateTime, timer.TotalTime, View.uiTimerMissionView.Hide);
    }

    private void FlyToTarget()
    {
        if (_lastMission is null || cameras.IsBlockFollowToLeader)
            return;
        Active.buttonFlyToTarget.IsInteractable = false;
        _lastMission.FlyToTarget(() => Active.buttonFlyToTarget.IsInteractable = true);
    }

    private void TakeReward()
    {
        if (_reward is not { } reward)
            return;
        _reward = null;
        Done.buttonGetReward.IsInteractable = false;
        _onButtonGetReward.OnNext(reward);
    }

    /// <summary>Reminds the player of the reward from time to time.</summary>
    private void ShowHint() => _hint = tweens.Sequence().InRealTime().TiedTo(View)
        .Wait(View.hintShowDelaySeconds).Call(() => View.hintRoot.IsActive = true)
        .Wait(View.hintShowDurationSeconds).Call(() => View.hintRoot.IsActive = false)
        .Loop();

    private void ShowCosts(IReadOnlyList<CurrencyAmount> amounts)
    {
        foreach (var amount in amounts)
        {
            var item = Costs.GetItems().FirstOrDefault(item => !item.IsClaim && item.Amount.Id == amount.Id);
            if (amount.Amount <= 0)
            {
                if (item is not null)
                    Claim(item);
                continue;
            }
            item ??= AddCost(amount);
            item.Amount = amount;
            item.textAmount.Text = amount.Amount.ToFormatNumber();
            ColourCost(amount.Id);
        }
        Costs.CollectionRoot.IsActive = Costs.Count() > 0;
    }

    /// <summary>Ticks off an amount that was paid, then removes it.</summary>
    private void Claim(UiMissionResourceItem item)
    {
        item.IsClaim = true;
        if (!item.animator.Play("done", Remove))
            Remove();

        void Remove()
        {
            Costs.RemoveItem(item);
            Costs.CollectionRoot.IsActive = Costs.Count() > 0;
        }
    }

    private UiMissionResourceItem AddCost(CurrencyAmount amount)
    {
        var item = Costs.AddItem();
        item.icon.Picture = amount.Currency!.icon;
        return item;
    }

    private void HideCosts()
    {
        Costs.Clear();
        Costs.CollectionRoot.IsActive = false;
    }

    private void ColourCost(string id)
    {
        foreach (var item in Costs.GetItems())
        {
            if (item.Amount.Id != id)
                continue;
            bool isMissing = !purse.HasCurrency(item.Amount);
            item.textAmount.Tint = isMissing ? Active.uiMissionResourcesView.colorNotEnough : Active.uiMissionResourcesView.colorEnough;
            item.Source!.Show(id, isMissing);
        }
    }
}

/// <summary>The panel, which shows either the current mission or its reward.</summary>
public sealed class UiMissionsView : UiView
{
    public required UiMissionActiveView uiMissionActiveView { get; init; }
    public required UiMissionDoneView uiMissionDoneView { get; init; }

    /// <summary>Shown while the player only has to wait.</summary>
    public required UiTimerView uiTimerMissionView { get; init; }

    /// <summary>Plays "arrive", "new", "reward" and "done".</summary>
    public required OvroAnimator animator { get; init; }

    public required SceneObject fxDoneRoot { get; init; }
    public required SceneObject fxRewardRoot { get; init; }

    /// <summary>Points at the button that takes the reward.</summary>
    public required SceneObject hintRoot { get; init; }

    public float hintShowDelaySeconds { get; init; } = 60;
    public float hintShowDurationSeconds { get; init; } = 5;

    /// <summary>Shown to testers only.</summary>
    public required Button completeMissionDebugBtn { get; init; }

    /// <inheritdoc cref="completeMissionDebugBtn"/>
    public required Label missionNameText { get; init; }

    protected override void OnCreated() => completeMissionDebugBtn.Object.IsActive = missionNameText.Object.IsActive = false;
}

/// <summary>The current mission. A press shows the way.</summary>
public sealed class UiMissionActiveView : UiView
{
    /// <summary>Shown when the mission replaces one that has to wait for it.</summary>
    public required SceneObject rootIsMock { get; init; }

    /// <summary>Says where that one leads.</summary>
    public required Label textIsMock { get; init; }

    public required UiMissionResourcesView uiMissionResourcesView { get; init; }
    public required Image icon { get; init; }
    public required Slider slider { get; init; }
    public required Label textCaption { get; init; }
    public required Label textProgress { get; init; }
    public required Button buttonFlyToTarget { get; init; }
}

public sealed class UiMissionDoneView : UiView
{
    public required UiCurrencyViewBase uiCurrencyView { get; init; }
    public required Button buttonGetReward { get; init; }
}

/// <summary>An amount that is still to be paid.</summary>
public sealed class UiMissionResourceItem : UiCurrencyViewBase
{
    /// <summary>Plays "done" once the amount is paid.</summary>
    public required OvroAnimator animator { get; init; }

    public CurrencyAmount Amount { get; set; } = new(null, 0);

    /// <summary>Whether the amount was paid and is about to disappear.</summary>
    public bool IsClaim { get; set; }
}

/// <summary>The amounts that are still to be paid.</summary>
public sealed class UiMissionResourcesView : UiView
{
    public required UiCollection<UiMissionResourceItem> collectionCurrencyView { get; init; }
    public required Colour colorEnough { get; init; }
    public required Colour colorNotEnough { get; init; }
}
