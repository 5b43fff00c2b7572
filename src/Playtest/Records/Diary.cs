using Keepshore.Engine.Composition;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Levels;
using Keepshore.Game.Goods.Orders;
using Keepshore.Game.Inventory.Windows;
using Keepshore.Game.Progression.Missions;
using Keepshore.Playtest.Players;
using R3;

namespace Keepshore.Playtest.Records;

/// <summary>Records when a player got each building, level, lesson, island and gift, and how long he did nothing but gather.</summary>
/// <param name="begin">Minutes that were already played when it begins.</param>
public sealed class Diary(GameLoop loop, double begin = 0)
{
    /// <summary>Emptying the boxes in which customers leave their coins.</summary>
    public static readonly Activity CollectsCoins = new(ActivityKind.Collects, GameConfig.REGULAR_COINS);

    private readonly List<(double Minute, string What)> _news = [];
    private readonly double _start = loop.Clock.Realtime - begin * 60;
    private readonly SortedDictionary<int, (double Minutes, long Coins)> _tradeByLevel = [];
    private readonly Stretch _work = new(begin), _service = new(begin);

    /// <summary>Time of the last count, in minutes.</summary>
    private double _lastCount = begin;
    private long _coinsSinceCount;
    private IPlayer? _player;

    /// <summary>The minute at which it begins.</summary>
    public double Begin { get; } = begin;

    public double Minute => (loop.Clock.Realtime - _start) / 60;

    public IReadOnlyList<(double Minute, string What)> News => _news;

    /// <summary>Minutes spent on each activity.</summary>
    public Dictionary<Activity, double> Activities { get; } = [];

    /// <summary>Coins from trade per minute at home, for each level of the player that lasted longer than a minute.</summary>
    public IEnumerable<(int Level, double Coins)> Income
        => _tradeByLevel.Where(static level => level.Value.Minutes > 1).Select(static level => (level.Key, level.Value.Coins / level.Value.Minutes));

    /// <summary>The longest time of only gathering by hand, and its start, in minutes.</summary>
    public (double Minutes, double Since) LongestWork => _work.Longest;

    /// <summary>The longest time of only serving customers and collecting their coins, and its start, in minutes.</summary>
    public (double Minutes, double Since) LongestService => _service.Longest;

    /// <summary>Records events of the home level from now on.</summary>
    public void Follow(IServices services)
    {
        var (home, orders) = (loop.Scene.Level, services.Get<IMarketOrdersService>());
        _player = services.Get<IPlayerService>().Player;
        foreach (var entity in services.Get<IBuildingsProvider>().GetCollectionZones())
            entity.BuildingCollectionZone.Data.OnCollectCurrency.Where(static amount => amount.Id == GameConfig.REGULAR_COINS)
                .Subscribe(amount => _coinsSinceCount += amount.Amount).TiedTo(home);
        orders.OnClaim.Where(static order => !order.IsSkipped)
            .Subscribe(order => _coinsSinceCount += order.Rewards.Where(static line => line.Id == GameConfig.REGULAR_COINS)
                .Sum(orders.GetMultAmount)).TiedTo(home);
        services.Get<SignalBus>().GetStream<SignalBuildingLevelUp>().Where(static signal => !signal.IsRestore)
            .Subscribe(signal => Write($"{signal.Building.BuildingData.Id} {signal.Building.Level}")).TiedTo(home);
        services.Get<IUpgradeSequenceController>().OnCharacterUpgrade.Subscribe(lesson => Write($"lesson {lesson.UpgradeSequenceType}")).TiedTo(home);
        services.Get<UiCharItemReceivedInfoView>().OnShow.Subscribe(_ => Write("received items")).TiedTo(home);
        services.Get<UiMissionsViewPresenter>().OnButtonGetReward.Subscribe(reward => Write($"gift {reward.Amount} {reward.Id}")).TiedTo(home);
    }

    public void Write(string what) => _news.Add((Minute, what));

    /// <summary>Counts the time since the last call as this activity.</summary>
    public void Count(Activity activity)
    {
        Activities[activity] = Activities.GetValueOrDefault(activity) + Minute - _lastCount;
        if (_player?.Level.CurrentValue is { } level && activity.Kind is not (ActivityKind.Fights or ActivityKind.Raids))
        {
            var (minutes, coins) = _tradeByLevel.GetValueOrDefault(level);
            _tradeByLevel[level] = (minutes + Minute - _lastCount, coins + _coinsSinceCount);
        }
        (_lastCount, _coinsSinceCount) = (Minute, 0);
        _work.Count(Minute, activity.Kind == ActivityKind.Gathers);
        // The coins are collected where the customers are served.
        _service.Count(Minute, activity.Kind == ActivityKind.Serves || _service.IsGoingOn && activity == CollectsCoins);
    }

    /// <summary>Returns the share of time spent on these activities.</summary>
    public double GetShare(params IEnumerable<Activity> activities)
        => activities.Sum(activity => Activities.GetValueOrDefault(activity)) / Math.Max(Activities.Values.Sum(), double.Epsilon);

    /// <summary>Returns the longest time without anything new, and its start, in minutes.</summary>
    public (double Minutes, double Since) FindLongestPause(double until)
    {
        var (longest, last) = ((Minutes: 0d, Since: Begin), Begin);
        foreach (double minute in _news.Select(static entry => entry.Minute).TakeWhile(minute => minute < until).Append(Math.Min(until, Minute)))
        {
            if (minute - last > longest.Minutes)
                longest = (minute - last, last);
            last = minute;
        }
        return longest;
    }

    /// <summary>Finds the longest time in which an activity wasn't interrupted.</summary>
    private sealed class Stretch(double since)
    {
        private double _since = since;

        public bool IsGoingOn { get; private set; }

        public (double Minutes, double Since) Longest { get; private set; }

        public void Count(double minute, bool goesOn)
        {
            IsGoingOn = goesOn;
            if (!goesOn)
                _since = minute;
            else if (minute - _since > Longest.Minutes)
                Longest = (minute - _since, _since);
        }
    }
}
