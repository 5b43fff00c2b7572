using System.Diagnostics.CodeAnalysis;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Logging;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Tweens;
using Keepshore.Game.Buildings.Castle;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Loot;
using Keepshore.Game.Monetization.Adverts;
using Keepshore.Game.Shell.Scenes;
using Keepshore.Game.Shell.Sounds;
using Keepshore.Game.Ui.Localization;
using Keepshore.Game.Visuals.Cameras;
using R3;

namespace Keepshore.Game.Progression.Missions;

/// <summary>
/// Leads the player through the missions of the story at home. The save contains his position: a mission, the reward of one, or
/// the end. The position changes in the step in which a mission ends or its reward is taken. The animations take longer, and then
/// <see cref="Continue"/> continues from the saved position. Only the latest continuation is valid; callbacks of earlier ones are
/// ignored.
/// </summary>
public sealed class MissionsController(
    SignalBus signals, GameConfig config, ISceneController scenes, IGameDataController data, ICurrencyController purse, ICameraHighlightController highlights, LootShow loot,
    ICastleLevelUpController levels, ILocalizationProvider localization, Claims claims, MissionFactory factory, TweenSystem tweens, Lifetime lifetime, Log log,
    UiMissionsViewPresenter? panel = null) : IMissionsController, IInitializable, IDisposable
{
    /// <summary>Maximum depth of the search for a mission that unlocks another one.</summary>
    private const int MaxReplacements = 20;

    private readonly Subject<Mission> _onCurrentMissionChange = new();
    private readonly Subject<Mission> _onCurrentMissionComplete = new();
    private readonly Subject<Mission> _onCurrentMissionSkipped = new();
    private readonly Subject<Mission> _onShowMissionInfo = new();
    private Stage _stage;
    private int _step;

    private enum Stage
    {
        /// <summary>The level isn't ready yet, or new player levels are shown first.</summary>
        Away,
        Mission,
        Reward,

        /// <summary>The end of a mission or of a reward is still being shown.</summary>
        Between,
        End,
    }

    public Mission? CurrentMission { get; private set; }

    public Observable<Mission> OnCurrentMissionChange => _onCurrentMissionChange;

    public Observable<Mission> OnCurrentMissionComplete => _onCurrentMissionComplete;

    public Observable<Mission> OnCurrentMissionSkipped => _onCurrentMissionSkipped;

    public Observable<Mission> OnShowMissionInfo => _onShowMissionInfo;

    private List<MissionData> Rows => config.GetMissionsData().MissionsDatas;

    private GameDataVo Save => data.CurrentGameData;

    public void Initialize()
    {
        if (scenes.IsTravelLevel || !config.missionsEnable || panel is null)
            return;
        signals.GetStream<SignalLevelPrepareComplete>().Where(_ => !levels.HasLevelUp()).Subscribe(_ => Start()).TiedTo(lifetime);
        signals.GetStream<SignalUpgradeCastleLevelUpRawComplete>().Where(_ => _stage == Stage.Away).Subscribe(_ => Start()).TiedTo(lifetime);
        panel.OnButtonGetReward.Where(_ => _stage == Stage.Reward).Subscribe(TakeReward).TiedTo(lifetime);
        localization.OnChangeLanguage.Subscribe(_ => CurrentMission?.SetCaptionTemplate(GetMissionCaption(CurrentMission))).TiedTo(lifetime);
    }

    public void Dispose() => CurrentMission?.Dispose();

    public Mission? CreateMission(MissionData data) => factory.Make(data);

    public void SetNewMissionIndexDebug(int index)
    {
        (Save.MissionIndex, Save.HasMissionActiveReward, Save.MissionProgress) = (index, false, null);
        signals.Fire(new SignalSaveGame());
        if (_stage != Stage.Away)
            Continue(isNew: true);
    }

    public int GetMaxMissionIndex() => Rows.Count - 1;

    public bool TryGetMissionReward(MissionData data, [NotNullWhen(true)] out CurrencyAmount? reward) => (reward = data.GetReward(purse)) is not null;

    public bool HasMissionData(IReadOnlyList<MissionData> list, int index, [NotNullWhen(true)] out MissionData? data)
    {
        data = index < list.Count ? list[index] : null;
        return data is not null;
    }

    public string GetMissionCaption(Mission mission) => factory.GetCaption(mission.MissionData);

    public int GetCurrentMissionIndex() => Save.MissionIndex;

    public void ShowMissionIndicator(bool isShown) => CurrentMission?.ShowIndicator(isShown);

    /// <summary>Continues where the player left off. After the last mission of the table, that mission starts again with each level start.</summary>
    private void Start()
    {
        Save.MissionIndex = Math.Clamp(Save.MissionIndex, 0, Math.Max(0, GetMaxMissionIndex()));
        Continue(isNew: Save.MissionIndex == 0);
    }

    /// <summary>Continues from the saved position.</summary>
    /// <param name="isNew">Whether the player sees this mission for the first time.</param>
    private void Continue(bool isNew)
    {
        _step++;
        CurrentMission?.Dispose();
        for (; HasMissionData(Rows, Save.MissionIndex, out var row); Save.MissionIndex++)
        {
            if (Save.HasMissionActiveReward && row.GetReward(purse) is { } reward)
            {
                _stage = Stage.Reward;
                panel!.ShowReward(reward, row.AutoCollectReward);
                return;
            }
            if (!Save.HasMissionActiveReward && Choose(row) is { } mission)
            {
                (_stage, CurrentMission) = (Stage.Mission, mission);
                if (mission.DelayInit() > 0)
                    tweens.GameDelay(mission.DelayInit(), Next(() => Begin(mission, isNew))).TiedTo(lifetime);
                else
                    Begin(mission, isNew);
                return;
            }
            Save.HasMissionActiveReward = false;
        }
        _stage = Stage.End;
    }

    /// <summary>Returns a callback for a continuation. Callbacks that were created earlier become invalid.</summary>
    private Action Next(Action step)
    {
        int own = ++_step;
        return () =>
        {
            if (own == _step)
                step();
        };
    }

    /// <summary>Creates the mission of a row, or the one that has to come first to unlock it.</summary>
    private Mission? Choose(MissionData row)
    {
        var own = factory.Make(row);
        if (own is null)
            log.Error($"[MissionsController] class not defined for mission type : {row.MissionType}");
        var mission = own;
        for (int i = 0; i < MaxReplacements && mission is not null; i++)
        {
            if (mission.GetMockMissionData() is not var (first, buildingId))
                return mission;
            mission = factory.Make(first);
            mission?.SetMockData(row.GetAnalyticsParams(), buildingId);
        }
        return own;
    }

    private void Begin(Mission mission, bool isNew)
    {
        var row = mission.MissionData;
        if (isNew && Save.MissionAnalyticsData?.MissionDataNumber != row.Number)
            Save.MissionAnalyticsData = new MissionAnalyticsDto(row.Number);
        if (Save.MissionProgress?.MissionType != row.MissionType)
        {
            // Rewards from islands before this mission don't count.
            Save.MissionProgress = new MissionProgressDto(row.MissionType, 0);
            Save.LastRewardCurrenciesInBattleForMissions?.Clear();
        }
        float progress = Save.MissionProgress!.Progress;
        if (isNew)
            _onCurrentMissionChange.OnNext(mission);
        mission.OnComplete.Subscribe(_ => End(mission, isReached: true)).TiedTo(mission.Disposable);
        mission.OnCompleteWithSkipped.Subscribe(_ => End(mission, isReached: false)).TiedTo(mission.Disposable);
        mission.OnCompleteWithError.Subscribe(error =>
        {
            log.Error($"[MissionsController] CompleteMissionWithError number: {row.Number}; error : {error}");
            End(mission, isReached: false);
        }).TiedTo(mission.Disposable);
        mission.OnUpdateProgress.Subscribe(SaveProgress).TiedTo(mission.Disposable);
        panel!.Subscribe(mission);
        mission.Init();
        if (!mission.IsDispose)
            mission.SetProgress(progress);
        if (!mission.IsDispose && Save.LastRewardCurrenciesInBattleForMissions is { Count: > 0 } rewards)
        {
            mission.CountBattleRewards(rewards);
            rewards.Clear();
        }
        if (mission.IsDispose)
            return;
        if (isNew)
            signals.Fire(new SignalPlaySoundFx(config.GetSoundData().soundNewTask));
        panel.ShowMissionInfo(mission, () => _onShowMissionInfo.OnNext(mission));
    }

    private void SaveProgress(Mission mission)
    {
        Save.MissionProgress = new MissionProgressDto(mission.MissionData.MissionType, mission.GetProgressValue());
        signals.Fire(new SignalSaveGame());
    }

    private void End(Mission mission, bool isReached)
    {
        _onCurrentMissionComplete.OnNext(mission);
        if (!isReached && !mission.HasError)
            _onCurrentMissionSkipped.OnNext(mission);
        // A replacement leads back to the same row.
        if (!mission.IsMockMission || mission.HasError)
        {
            Save.HasMissionActiveReward = isReached && mission.GetReward() is not null;
            if (!Save.HasMissionActiveReward)
                Save.MissionIndex++;
        }
        (Save.MissionProgress, Save.MissionAnalyticsData) = (null, null);
        signals.Fire(new SignalSaveGame());
        if (isReached)
            signals.Fire(new SignalPlaySoundFx(config.GetSoundData().soundTaskDone));
        _stage = Stage.Between;
        panel!.HideMissionInfo(mission, isReached, Next(ContinueWhenHome));
    }

    private void TakeReward(CurrencyAmount reward)
    {
        _stage = Stage.Between;
        claims.Free(() =>
        {
            Save.HasMissionActiveReward = false;
            Save.MissionIndex++;
            purse.SpendToResourcePanel(reward, loot.ToWorld(panel!.View.uiMissionDoneView.uiCurrencyView.icon.Rect));
        });
        panel!.HideReward(Next(ContinueWhenHome));
        signals.Fire(new SignalShowInterstitial("ad_interstitial_mission_reward_collected"));
    }

    /// <summary>Waits until the camera has shown what the mission unlocked, and then continues.</summary>
    private void ContinueWhenHome() => highlights.WaitBuildingHighlightComplete(Next(() => Continue(isNew: true)));
}
