using Keepshore.Engine.Composition;
using Keepshore.Engine.Loop;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Inventory;
using Keepshore.Game.Monetization.Adverts;
using Keepshore.Game.Progression.Rewards;
using Keepshore.Game.Shell.Utilities;
using R3;

namespace Keepshore.Game.Progression.Days;

/// <summary>The calendar: one gift a day, and on some days a chest more. Its days count gifts, so whoever stays away misses none.</summary>
public interface IDailyRewardController
{
    int NumberDaysInWeek { get; }

    /// <summary>Tells the new day after a tester has skipped one.</summary>
    Observable<int> OnSkipDailyRewardDay { get; }

    /// <summary>The day whose gift waits, or was taken today.</summary>
    int GetCurrenDay();

    /// <summary>The first and the last day of this week.</summary>
    (int First, int Last) GetActualDays();

    RewardsListWithLootCollection? GetReward(int day);

    /// <summary>What the chest of a day holds; none on days without one.</summary>
    RewardsListWithLootCollection? GetChestReward(int day);

    /// <summary>How long the next gift lets itself be waited for; false when it is there.</summary>
    bool HasLeftTime(out TimeSpan leftTime);

    bool IsChestOpened(int day);

    /// <summary>Gives what today's gift turned out to hold. False when it was taken already.</summary>
    bool ApplyDailyReward(RewardsListItem reward);

    /// <summary>The same for the chest of the current day.</summary>
    bool ApplyDailyRewardChest(RewardsListItem reward);

    /// <summary>Something waits to be taken.</summary>
    bool HasAttention();

    /// <summary>For testers: passes over a day without its gift.</summary>
    void SkipDailyRewardDay();

    /// <summary>For testers: the next gift is there at once.</summary>
    void ResetTimer();
}

/// <inheritdoc cref="IDailyRewardController"/>
/// <remarks>A clock that is set back lets the next gift wait longer, but never longer than a day from the next level start.</remarks>
public sealed class DailyRewardController(
    GameConfig config, IGameDataController data, IFeatureUnlockController features, IRewardController rewards, Claims claims, SignalBus signals, Clock clock) : IDailyRewardController, ISetLoadedData
{
    private readonly Subject<int> _onSkipDailyRewardDay = new();

    public int NumberDaysInWeek => 7;

    public Observable<int> OnSkipDailyRewardDay => _onSkipDailyRewardDay;

    private DailyRewardDto Calendar => data.CurrentGameData.DailyReward;

    private DailyRewardsData Table => config.GetDailyRewardsTableData();

    private DateTime ResetTime => TimeProviderExtensions.GetResetTime(Calendar.LastUsedDateTime);

    public void SetLoadedData(GameDataVo data, bool useDefaultData)
    {
        if (TimeProviderExtensions.IsBeyondNextReset(ResetTime, clock.UtcNow))
            Calendar.LastUsedDateTime = clock.UtcNow;
    }

    public int GetCurrenDay() => Calendar.CurrentDay + (HasLeftTime(out _) ? 0 : 1);

    public (int First, int Last) GetActualDays() => GetWeek(GetCurrenDay());

    public RewardsListWithLootCollection? GetReward(int day)
    {
        // After the last week of the table it begins again.
        while (day > NumberDaysInWeek && !Table.RewardIdsByDay.ContainsKey(day))
            day -= NumberDaysInWeek;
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
        claims.Free(() =>
        {
            (Calendar.CurrentDay, Calendar.LastUsedDateTime) = (GetCurrenDay(), clock.UtcNow);
            rewards.ApplyRewards(reward);
        });
        return true;
    }

    public bool ApplyDailyRewardChest(RewardsListItem reward)
    {
        int day = GetCurrenDay();
        if (IsChestOpened(day) || FindChest(day) is not { } index)
            return false;
        claims.Free(() =>
        {
            (Calendar.ChestApplyRewardDay, Calendar.ChestApplyIndex) = (day, index);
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
        int last = (day + NumberDaysInWeek - 1) / NumberDaysInWeek * NumberDaysInWeek;
        return (last - NumberDaysInWeek + 1, last);
    }

    /// <summary>The place in the sequence of the chest that comes on a day. They come on even days, so many a week.</summary>
    private int? FindChest(int day)
    {
        int count = Table.ChestsSequence.Count, most = config.dailyRewardMaxChestsCount;
        if (count == 0 || day % 2 != 0 || (day - GetWeek(day).First) / 2 >= most)
            return null;
        // After its end the last ones come again.
        var (index, again) = (day / 2 - 1, Math.Max(count - 1 - most, 0));
        return index < count ? index : again + (index - count) % (count - again);
    }
}
