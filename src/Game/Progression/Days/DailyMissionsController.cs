using Keepshore.Game.Buildings;
using Keepshore.Game.Data;
using Keepshore.Game.Economy.Rewards;
using Keepshore.Game.Progression.Missions;
using Keepshore.Game.Services.Scenes;

namespace Keepshore.Game.Progression.Days;

/// <summary>
/// The daily goals. Each goal that is reached and claimed brings points, and points open chests. The first level start after
/// midnight (UTC) resets them; until then, the old ones stay.
/// </summary>
public interface IDailyMissionsController
{
    Observable<Unit> OnReset { get; }

    /// <summary>Returns the daily goals; empty before the feature is unlocked.</summary>
    IReadOnlyList<Mission> GetMissions();

    /// <summary>Returns the remaining time, and whether there is any.</summary>
    bool HasLeftTime(out TimeSpan leftTime);

    int GetAccumulatedPoints();

    /// <summary>Returns the points divided by those that open the last chest, which can exceed 1.</summary>
    float GetProgress(int points);

    /// <summary>Books the points of a goal. Returns false if it isn't reached or they were booked before.</summary>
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
public sealed class DailyMissionsController(
    DayRecord today, DailyGoalFactory goals, DailyChests chests, IFeatureUnlockController features, SignalBus signals, Lifetime lifetime)
    : IDailyMissionsController, IInitializable, IDisposable
{
    private readonly List<Mission> _missions = [];
    private readonly Subject<Unit> _onReset = new();

    public Observable<Unit> OnReset => _onReset;

    public void Initialize()
        => signals.GetStream<SignalLevelStart>().Where(_ => features.IsFeatureActive(EFeatureUnlockType.DailyMissions)).Subscribe(_ => InitMissions())
            .TiedTo(lifetime);

    public void Dispose()
    {
        foreach (var mission in _missions)
            mission.Dispose();
        _missions.Clear();
    }

    public IReadOnlyList<Mission> GetMissions() => _missions;

    public bool HasLeftTime(out TimeSpan leftTime) => today.HasLeftTime(out leftTime);

    public int GetAccumulatedPoints() => today.Points;

    public float GetProgress(int points) => chests.GetProgress(points);

    public bool Claim(Mission mission)
    {
        if (!IsReady(mission))
            return false;
        chests.AddPoints(mission);
        return true;
    }

    public IReadOnlyList<(string Id, int Points)> GetChestsSequenceWithPoint() => chests.Sequence;

    public RewardsListWithLootCollection? GetChestReward(int index) => chests.GetReward(index);

    public bool IsChestOpened(int index) => today.IsChestOpened(index);

    public bool IsChestReady(int index) => chests.IsReady(index);

    public bool ApplyMissionRewardChest(int index, RewardsListItem reward) => chests.Open(index, reward);

    public bool HasAttention()
    {
        if (_missions.Count == 0)
            return false;
        foreach (var mission in _missions)
        {
            if (IsReady(mission))
                return true;
        }
        return chests.HasReady;
    }

    public void ActivateFeature() => InitMissions();

    public void Reset()
    {
        today.Clear();
        InitMissions();
        _onReset.OnNext(Unit.Default);
    }

    private static bool IsReady(Mission mission) => mission is { IsCompleted: true, IsClaimed: false };

    private void InitMissions()
    {
        Dispose();
        today.Renew();
        _missions.AddRange(goals.Begin());
        signals.Fire(new SignalSaveGame());
    }
}
