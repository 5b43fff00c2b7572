using Keepshore.Engine.Composition;
using Keepshore.Engine.Logging;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Timing;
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

/// <summary>
/// The daily goals. Each goal that is reached and claimed brings points, and points open chests. The first level start after
/// midnight resets them.
/// </summary>
public interface IDailyMissionsController
{
    Observable<Unit> OnReset { get; }

    /// <summary>Returns the daily goals; empty before the feature is unlocked.</summary>
    IReadOnlyList<Mission> GetMissions();

    /// <summary>Returns the remaining time, and whether there is any.</summary>
    bool HasLeftTime(out TimeSpan leftTime);

    int GetAccumulatedPoints();

    /// <summary>Returns the progress towards the last chest at this number of points, from 0 to 1.</summary>
    float GetProgress(int points);

    /// <summary>Books the points of a reached goal. Returns false if they were booked before.</summary>
    bool Claim(Mission mission);

    /// <summary>Returns the chests with the points that open them. Other members refer to a chest by its index in this list.</summary>
    IReadOnlyList<(string Id, int Points)> GetChestsSequenceWithPoint();

    RewardsListWithLootCollection? GetChestReward(int index);

    bool IsChestOpened(int index);

    /// <summary>Whether the player has enough points for the chest and has not opened it yet.</summary>
    bool IsChestReady(int index);

    /// <summary>Hands out the contents of a chest. Returns false when it wasn't ready.</summary>
    bool ApplyMissionRewardChest(int index, RewardsListItem reward);

    /// <summary>Whether any points or chests can be taken.</summary>
    bool HasAttention();

    /// <summary>Starts the first day when the player unlocks the feature.</summary>
    void ActivateFeature();

    /// <summary>Starts the day again, for testers.</summary>
    void Reset();
}

/// <inheritdoc cref="IDailyMissionsController"/>
/// <remarks>If the system clock is set back, the day becomes longer, but never longer than a day from the next level start.</remarks>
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
        // On a journey, some goals have nothing to track and stay inactive.
        mission.OnCompleteWithError.Where(_ => !scenes.IsTravelLevel).Subscribe(error => log.Error($"[DailyMissionsController] CompleteMissionWithError number: {mission.MissionData.Number}; error : {error}")).TiedTo(mission.Disposable);
        // Only the current mission shows an arrow, until the player asks for the way to a goal.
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
