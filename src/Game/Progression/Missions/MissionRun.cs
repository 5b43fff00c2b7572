using Keepshore.Game.Data.Config;
using Keepshore.Game.Platform;

namespace Keepshore.Game.Progression.Missions;

/// <summary>Runs the current mission of the story from its start to its end, and keeps the panel and the save up to date.</summary>
public sealed class MissionRun(
    StoryPosition position, GameConfig config, TweenSystem tweens, SignalBus signals, Log log, UiMissionsViewPresenter panel)
{
    private readonly Subject<Mission> _onNew = new();
    private readonly Subject<Mission> _onShow = new();
    private readonly Subject<Mission> _onEnd = new();
    private readonly Subject<Mission> _onSkip = new();

    /// <summary>The last mission that was started, which may have ended; null before the first one.</summary>
    public Mission? Mission { get; private set; }

    /// <summary>Emits each new mission, when it starts.</summary>
    public Observable<Mission> OnNew => _onNew;

    /// <summary>Emits a mission when the panel has presented it.</summary>
    public Observable<Mission> OnShow => _onShow;

    /// <summary>Emits when the mission has ended, whatever the result.</summary>
    public Observable<Mission> OnEnd => _onEnd;

    /// <summary>Emits after <see cref="OnEnd"/> when the mission was skipped.</summary>
    public Observable<Mission> OnSkip => _onSkip;

    /// <param name="isNew">Whether the mission is announced as new.</param>
    /// <param name="end">Called after the story has moved on, with whether the mission was completed.</param>
    public void Start(Mission mission, bool isNew, Action<bool> end)
    {
        Mission = mission;
        if (mission.DelayInit() > 0)
            tweens.GameDelay(mission.DelayInit(), () => Begin(mission, isNew, end)).TiedTo(mission.Disposable);
        else
            Begin(mission, isNew, end);
    }

    private void Begin(Mission mission, bool isNew, Action<bool> end)
    {
        float progress = position.Begin(mission.MissionData, isNew);
        if (isNew)
            _onNew.OnNext(mission);
        Follow(mission, end);
        mission.Init();
        if (!mission.IsDispose)
            mission.SetProgress(progress);
        if (!mission.IsDispose)
            position.CountBattleRewards(mission);
        if (mission.IsDispose)
            return;
        signals.Fire(new SignalPlaySoundFx(config.GetSoundData().soundNewTask));
        panel.ShowMissionInfo(mission, () => _onShow.OnNext(mission));
    }

    private void Follow(Mission mission, Action<bool> end)
    {
        mission.OnComplete.Subscribe(_ =>
        {
            log.Info($"[{nameof(MissionsController)}] CompleteMissionSuccess number: {mission.MissionData.Number}; IsMockMission = {mission.IsMockMission}");
            End(mission, isCompleted: true, end);
        }).TiedTo(mission.Disposable);
        mission.OnCompleteWithSkipped.Subscribe(_ => End(mission, isCompleted: false, end)).TiedTo(mission.Disposable);
        mission.OnCompleteWithError.Subscribe(error =>
        {
            log.Error($"[{nameof(MissionsController)}] CompleteMissionWithError number: {mission.MissionData.Number}; error : {error}");
            End(mission, isCompleted: false, end);
        }).TiedTo(mission.Disposable);
        mission.OnUpdateProgress.Subscribe(position.SaveProgress).TiedTo(mission.Disposable);
        panel.Subscribe(mission);
    }

    private void End(Mission mission, bool isCompleted, Action<bool> end)
    {
        signals.Fire(new SignalPlaySoundFx(config.GetSoundData().soundTaskDone));
        _onEnd.OnNext(mission);
        if (!isCompleted && !mission.HasError)
            _onSkip.OnNext(mission);
        position.End(mission, isCompleted);
        end(isCompleted);
    }
}
