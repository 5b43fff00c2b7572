using Keepshore.Game.Construction.Castle;
using Keepshore.Game.Construction.Presentations;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Platform;
using Keepshore.Game.Services.Scenes;

namespace Keepshore.Game.Progression.Missions;

/// <summary>
/// Leads the player through the missions of the story at home. The saved position changes at once when a mission ends or its reward
/// is taken. The animations take longer, and then <see cref="Continue"/> continues from the saved position. Only the latest
/// continuation is valid; callbacks of earlier ones are ignored.
/// </summary>
public sealed class MissionsController(
    StoryPosition position, MissionRun run, MissionFactory factory, ISceneController scenes, GameConfig config, ICastleLevelUpController levels,
    ICameraHighlightController highlights, SignalBus signals, Lifetime lifetime, Log log, UiMissionsViewPresenter panel)
    : IMissionsController, IInitializable, IDisposable
{
    private Stage _stage;
    private int _latestContinuation;

    private enum Stage
    {
        /// <summary>The level isn't ready yet, or new player levels are shown first.</summary>
        NotStarted,
        Mission,
        Reward,

        /// <summary>The end of a mission or of a reward is still being shown, or what it unlocked.</summary>
        Between,
        End,
    }

    public Mission? CurrentMission => run.Mission;
    public Observable<Mission> OnCurrentMissionChange => run.OnNew;
    public Observable<Mission> OnCurrentMissionComplete => run.OnEnd;
    public Observable<Mission> OnCurrentMissionSkipped => run.OnSkip;
    public Observable<Mission> OnShowMissionInfo => run.OnShow;

    public void Initialize()
    {
        if (scenes.IsTravelLevel || !config.missionsEnable)
            return;
        signals.GetStream<SignalLevelPrepareComplete>().Where(_ => !levels.HasLevelUp()).Subscribe(_ => Start()).TiedTo(lifetime);
        signals.GetStream<SignalUpgradeCastleLevelUpRawComplete>().Where(_ => _stage != Stage.Between).Subscribe(_ => Start()).TiedTo(lifetime);
        panel.OnButtonGetReward.Where(_ => _stage == Stage.Reward).Subscribe(TakeReward).TiedTo(lifetime);
    }

    public void Dispose() => CurrentMission?.Dispose();

    public Mission? CreateMission(MissionData data) => factory.Make(data);

    public void SetNewMissionIndexDebug(int index)
    {
        position.Set(index);
        if (_stage != Stage.NotStarted)
            Continue(isNew: true);
    }

    public int GetMaxMissionIndex() => position.MaxIndex;

    public int GetCurrentMissionIndex() => position.Index;

    public void ShowMissionIndicator(bool isShown) => CurrentMission?.ShowIndicator(isShown);

    /// <summary>
    /// Continues where the player left off, at the start of the level and after new player levels. The first mission is announced as new each time. After
    /// the last mission of the table, that mission is repeated.
    /// </summary>
    private void Start()
    {
        position.LeaveEnd();
        Continue(isNew: position.Index == 0);
    }

    /// <summary>Continues from the saved position.</summary>
    /// <param name="isNew">Whether to announce the mission as new.</param>
    private void Continue(bool isNew)
    {
        _latestContinuation++;
        CurrentMission?.Dispose();
        for (; position.Row is { } row; position.MoveOn())
        {
            if (position.IsAtReward && position.GetReward(row) is { } reward)
            {
                _stage = Stage.Reward;
                panel.ShowReward(reward, row.AutoCollectReward);
                return;
            }
            if (!position.IsAtReward && factory.MakeStartable(row) is { } mission)
            {
                _stage = Stage.Mission;
                run.Start(mission, isNew, isCompleted => End(mission, isCompleted));
                return;
            }
        }
        _stage = Stage.End;
        log.Info($"[{nameof(MissionsController)}] TryStartNextMission error not found mission data for index = {position.Index}");
    }

    /// <summary>Returns a callback that continues the story. Those that were created before do nothing any more.</summary>
    private Action MakeContinuation(Action proceed)
    {
        int own = ++_latestContinuation;
        return () =>
        {
            if (own == _latestContinuation)
                proceed();
        };
    }

    private void End(Mission mission, bool isCompleted)
    {
        _stage = Stage.Between;
        panel.HideMissionInfo(mission, isCompleted, MakeContinuation(ContinueAfterCamera));
    }

    private void TakeReward(CurrencyAmount reward)
    {
        _stage = Stage.Between;
        position.TakeReward(reward, panel.RewardPlace);
        panel.HideReward(MakeContinuation(() =>
        {
            ContinueAfterCamera();
            signals.Fire(new SignalShowInterstitial("ad_interstitial_mission_reward_collected"));
        }));
    }

    /// <summary>Waits until the camera has shown what the mission unlocked, and then continues.</summary>
    private void ContinueAfterCamera() => highlights.WaitBuildingHighlightComplete(MakeContinuation(() => Continue(isNew: true)));
}
