using Keepshore.Game.Buildings;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Economy.Rewards;
using Keepshore.Game.Inventory;

namespace Keepshore.Game.Progression.Days;

/// <summary>
/// The calendar: one gift a day, and on some days also a chest. It counts gifts instead of days, so a player who stays away
/// misses none. A chest can be opened only until the next gift is available.
/// </summary>
public interface IDailyRewardController
{
    /// <summary>Emits the day that a tester has skipped.</summary>
    Observable<int> OnSkipDailyRewardDay { get; }

    /// <summary>Returns the day whose gift is available or was taken today.</summary>
    int GetCurrenDay();

    /// <summary>Returns the first and the last day of the current week.</summary>
    (int First, int Last) GetActualDays();

    RewardsListWithLootCollection? GetReward(int day);

    /// <summary>Returns the contents of a day's chest, or null on days without one.</summary>
    RewardsListWithLootCollection? GetChestReward(int day);

    /// <summary>Returns the time until the next gift. False when it is available.</summary>
    bool HasLeftTime(out TimeSpan leftTime);

    bool IsChestOpened(int day);

    /// <summary>Hands out the contents of today's gift. Returns false when it was taken already.</summary>
    bool ApplyDailyReward(RewardsListItem reward);

    /// <summary>Hands out the contents of today's chest. Returns false when there is none, or it was taken already.</summary>
    bool ApplyDailyRewardChest(RewardsListItem reward);

    /// <summary>Whether a gift or a chest can be taken.</summary>
    bool HasAttention();

    /// <summary>Skips a day and its gift, for testers.</summary>
    void SkipDailyRewardDay();

    /// <summary>Makes the next gift available at once, for testers.</summary>
    void ResetTimer();
}

/// <inheritdoc cref="IDailyRewardController"/>
/// <remarks>If the system clock is set back, the next gift comes later, but never later than a day from the next level start.</remarks>
public sealed class DailyRewardController(
    GameConfig config, IGameDataController data, IFeatureUnlockController features, IRewardController rewards, Claims claims, SignalBus signals, Clock clock)
    : IDailyRewardController, ISetLoadedData
{
    private const int DaysInWeek = 7;

    private readonly Subject<int> _onSkipDailyRewardDay = new();

    public Observable<int> OnSkipDailyRewardDay => _onSkipDailyRewardDay;
    private DailyRewardDto Calendar => data.CurrentGameData.DailyReward;
    private DailyRewardsData Table => config.GetDailyRewardsTableData();
    private DateTime ResetTime => TimeProviderExtensions.GetResetTime(Calendar.LastUsedDateTime);

    public void SetLoadedData(GameDataVo data, bool useDefaultData)
    {
        if (TimeProviderExtensions.IsBeyondNextReset(ResetTime, clock.UtcNow))
            Calendar.LastUsedDateTime = Calendar.CurrentDay > 0 ? clock.UtcNow : default;
    }

    public int GetCurrenDay() => Calendar.CurrentDay + (HasLeftTime(out _) ? 0 : 1);

    public (int First, int Last) GetActualDays() => GetWeek(GetCurrenDay());

    public RewardsListWithLootCollection? GetReward(int day)
    {
        // After the last week of the table, the last week is repeated.
        while (day > DaysInWeek && !Table.RewardIdsByDay.ContainsKey(day))
            day -= DaysInWeek;
        return Table.DailyRewardListById.GetValueOrDefault(Table.RewardIdsByDay.GetValueOrDefault(day, ""));
    }

    public RewardsListWithLootCollection? GetChestReward(int day)
        => FindChest(day) is { } index ? Table.DailyRewardListById.GetValueOrDefault(Table.ChestsSequence[index]) : null;

    public bool HasLeftTime(out TimeSpan leftTime)
    {
        leftTime = ResetTime - clock.UtcNow;
        return leftTime > TimeSpan.Zero;
    }

    public bool IsChestOpened(int day) => Calendar.ChestApplyRewardDay >= day;

    public bool ApplyDailyReward(RewardsListItem reward)
    {
        if (HasLeftTime(out _))
            return false;
        claims.ForFree(() =>
        {
            Calendar.CurrentDay = GetCurrenDay();
            Calendar.LastUsedDateTime = clock.UtcNow;
            rewards.ApplyRewards(reward);
        });
        return true;
    }

    public bool ApplyDailyRewardChest(RewardsListItem reward)
    {
        int day = GetCurrenDay();
        if (IsChestOpened(day) || FindChest(day) is not { } index)
            return false;
        claims.ForFree(() =>
        {
            Calendar.ChestApplyRewardDay = day;
            Calendar.ChestApplyIndex = index;
            rewards.ApplyRewards(reward);
        });
        return true;
    }

    public bool HasAttention()
    {
        if (!features.IsFeatureActive(EFeatureUnlockType.DailyReward))
            return false;
        int day = GetCurrenDay();
        return day != Calendar.CurrentDay || !IsChestOpened(day) && FindChest(day) is not null;
    }

    public void SkipDailyRewardDay()
    {
        Calendar.CurrentDay++;
        ResetTimer();
        _onSkipDailyRewardDay.OnNext(Calendar.CurrentDay);
    }

    public void ResetTimer()
    {
        Calendar.LastUsedDateTime = default;
        signals.Fire(new SignalSaveGame());
    }

    private (int First, int Last) GetWeek(int day)
    {
        int last = (day + DaysInWeek - 1) / DaysInWeek * DaysInWeek;
        return (last - DaysInWeek + 1, last);
    }

    /// <summary>
    /// Returns the chest of a day as an index in the sequence, or null. Chests come on even days, up to a maximum number per week, and begin after the one
    /// that was opened last.
    /// </summary>
    private int? FindChest(int day)
    {
        int count = Table.ChestsSequence.Count, max = config.dailyRewardMaxChestsCount, place = (day - GetWeek(day).First) / 2;
        if (count == 0 || day % 2 != 0 || place >= max)
            return null;
        // After the end of the sequence, its last entries are repeated.
        var (index, repeatStart) = (place + (Calendar.ChestApplyIndex > 0 ? Calendar.ChestApplyIndex + 1 : 0), Math.Max(count - 1 - max, 0));
        return index < count ? index : repeatStart + (index - count) % (count - repeatStart);
    }
}
