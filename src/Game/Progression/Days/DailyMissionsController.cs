using Keepshore.Engine.Composition;
using Keepshore.Engine.Logging;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Inventory;
using Keepshore.Game.Monetization.Adverts;
using Keepshore.Game.Progression.Missions;
using Keepshore.Game.Progression.Rewards;
using Keepshore.Game.Shell.Scenes;
using Keepshore.Game.Shell.Utilities;
using Keepshore.Game.Ui.Localization;
using R3;

namespace Keepshore.Game.Progression.Days;

/// <summary>The goals of today. Each that is reached and claimed brings points, and points open chests. A level that starts after midnight begins anew.</summary>
public interface IDailyMissionsController
{
    Observable<Unit> OnReset { get; }

    /// <summary>None before the feature is open.</summary>
    IReadOnlyList<Mission> GetMissions();

    /// <summary>How long they count still.</summary>
    bool HasLeftTime(out TimeSpan leftTime);

    int GetAccumulatedPoints();

    /// <summary>How far so many points lead on the way to the last chest, 1 for all of it.</summary>
    float GetProgress(int points);

    /// <summary>Counts the points of a reached mission, once.</summary>
    bool Claim(Mission mission);

    /// <summary>The chests with their points; they are known by their places here.</summary>
    IReadOnlyList<(string Id, int Points)> GetChestsSequenceWithPoint();

    RewardsListWithLootCollection? GetChestReward(int index);

    bool IsChestOpened(int index);

    /// <summary>The points are there, and it is still closed.</summary>
    bool IsChestReady(int index);

    /// <summary>Gives what a chest turned out to hold. False when it was not ready.</summary>
    bool ApplyMissionRewardChest(int index, RewardsListItem reward);

    /// <summary>Something waits to be taken.</summary>
    bool HasAttention();

    /// <summary>Begins the day as soon as the player has the feature.</summary>
    void ActivateFeature();

    /// <summary>For testers: begins the day anew.</summary>
    void Reset();
}

/// <inheritdoc cref="IDailyMissionsController"/>
/// <remarks>A clock that is set back makes the day longer, but never longer than a day from the next level start.</remarks>
public sealed class DailyMissionsController(
    GameConfig config, IGameDataController data, ISceneController scenes, IFeatureUnlockController features, IMissionsController missions, IRewardController rewards, Claims claims, ILocalizationProvider localization,
    SignalBus signals, Clock clock, Lifetime lifetime, Log log) : IDailyMissionsController, IInitializable, IDisposable
{
    private readonly List<Mission> _missions = [];
    private readonly Subject<Unit> _onReset = new();

    public Observable<Unit> OnReset => _onReset;

    private DailyMissionsDto Today => data.CurrentGameData.DailyMissions;

    private Dictionary<int, string> OpenedChests => Today.ChestApplyIndex ??= [];

    public void Initialize()
    {
        signals.GetStream<SignalLevelStart>().Where(_ => features.IsFeatureActive(EFeatureUnlockType.DailyMissions)).Subscribe(_ => InitMissions()).TiedTo(lifetime);
        localization.OnChangeLanguage.Subscribe(_ =>
        {
            foreach (var mission in _missions)
                mission.SetCaptionTemplate(missions.GetMissionCaption(mission));
        }).TiedTo(lifetime);
    }

    public void Dispose()
    {
        foreach (var mission in _missions)
            mission.Dispose();
        _missions.Clear();
    }

    public IReadOnlyList<Mission> GetMissions() => _missions;

    public bool HasLeftTime(out TimeSpan leftTime)
    {
        leftTime = Today.ResetTime - clock.UtcNow;
        return leftTime > TimeSpan.Zero;
    }

    public int GetAccumulatedPoints() => Today.AccumulatedPoints;

    public float GetProgress(int points) => (float)points / config.GetDailyMissionsData().MaxPoints;

    public bool Claim(Mission mission)
    {
        if (!IsReady(mission))
            return false;
        claims.Free(() =>
        {
            mission.IsClaimed = true;
            Today.AccumulatedPoints += (int)mission.GetPoints();
            SaveMissionState(mission);
        });
        return true;
    }

    public IReadOnlyList<(string Id, int Points)> GetChestsSequenceWithPoint() => config.GetDailyMissionsData().ChestsSequence;

    public RewardsListWithLootCollection? GetChestReward(int index) => config.GetDailyMissionsData().DailyRewardListById.GetValueOrDefault(GetChestsSequenceWithPoint()[index].Id);

    public bool IsChestOpened(int index) => OpenedChests.ContainsKey(index);

    public bool IsChestReady(int index) => !IsChestOpened(index) && Today.AccumulatedPoints >= GetChestsSequenceWithPoint()[index].Points;

    public bool ApplyMissionRewardChest(int index, RewardsListItem reward)
    {
        if (!IsChestReady(index))
        {
            log.Error($"DailyMissionsController ApplyDailyRewardChest itemChestIndex = {index} already applied");
            return false;
        }
        claims.Free(() =>
        {
            OpenedChests[index] = GetChestsSequenceWithPoint()[index].Id;
            rewards.ApplyRewards(reward);
        });
        return true;
    }

    public bool HasAttention()
    {
        if (_missions.Count == 0)
            return false;
        foreach (var mission in _missions)
        {
            if (IsReady(mission))
                return true;
        }
        for (int i = 0; i < GetChestsSequenceWithPoint().Count; i++)
        {
            if (IsChestReady(i))
                return true;
        }
        return false;
    }

    public void ActivateFeature() => InitMissions();

    public void Reset()
    {
        data.CurrentGameData.DailyMissions = new DailyMissionsDto();
        InitMissions();
        _onReset.OnNext(Unit.Default);
    }

    private static bool IsReady(Mission mission) => mission is { IsCompleted: true, IsClaimed: false };

    private void InitMissions()
    {
        Dispose();
        var nextReset = TimeProviderExtensions.GetResetTime(clock.UtcNow);
        if (!HasLeftTime(out _))
            data.CurrentGameData.DailyMissions = new DailyMissionsDto { ResetTime = nextReset };
        else if (TimeProviderExtensions.IsBeyondNextReset(Today.ResetTime, clock.UtcNow))
            Today.ResetTime = nextReset;
        foreach (var row in config.GetDailyMissionsData().MissionsDatas)
        {
            if (missions.CreateMission(row) is { } mission)
                Begin(mission);
            else
                log.Error($"[DailyMissionsController] mission == null {row.MissionType}; number = {row.Number}");
        }
        signals.Fire(new SignalSaveGame());
    }

    private void Begin(Mission mission)
    {
        // On a journey some goals find nothing that they could follow, and wait.
        mission.OnCompleteWithError.Where(_ => !scenes.IsTravelLevel).Subscribe(error => log.Error($"[DailyMissionsController] CompleteMissionWithError number: {mission.MissionData.Number}; error : {error}")).TiedTo(mission.Disposable);
        // The story has the only arrow, until the player asks for the way.
        mission.ShowIndicator(false);
        mission.Init();
        if (mission.HasError)
            return;
        if (Today.MissionsStates?.GetValueOrDefault(mission.MissionData.Number) is { } state)
        {
            mission.SetProgress(state.Progress);
            mission.IsClaimed = state.IsClaim;
        }
        mission.OnComplete.Merge(mission.OnUpdateProgress).Subscribe(SaveMissionState).TiedTo(mission.Disposable);
        _missions.Add(mission);
    }

    private void SaveMissionState(Mission mission)
    {
        (Today.MissionsStates ??= [])[mission.MissionData.Number] = new DailyMissionProgressDto { Progress = mission.GetProgressValue(), IsClaim = mission.IsClaimed };
        signals.Fire(new SignalSaveGame());
    }
}
