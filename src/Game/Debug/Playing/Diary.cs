using Keepshore.Engine.Composition;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;
using Keepshore.Game.Buildings;
using Keepshore.Game.Inventory.Tracks;
using Keepshore.Game.Inventory.Windows;
using Keepshore.Game.Progression.Missions;
using R3;

namespace Keepshore.Game.Debug.Playing;

/// <summary>What was new to a player, and when: each building, level, lesson, island and gift. It also knows how long he did nothing but gather.</summary>
public sealed class Diary(GameLoop loop)
{
    private readonly List<(double Minute, string What)> _news = [];
    private readonly double _start = loop.Clock.Realtime;
    private double _workSince, _counted;

    public double Minute => (loop.Clock.Realtime - _start) / 60;

    public IReadOnlyList<(double Minute, string What)> News => _news;

    /// <summary>Minutes by what he did.</summary>
    public Dictionary<string, double> Deeds { get; } = [];

    /// <summary>The longest time in minutes in which he only worked with his own hands, and when it began.</summary>
    public (double Minutes, double Since) LongestWork { get; private set; }

    /// <summary>Writes down what happens at home from now on.</summary>
    public void Follow(IServices services)
    {
        var home = loop.Scene.Level;
        services.Get<SignalBus>().GetStream<SignalBuildingLevelUp>().Where(static signal => !signal.IsRestore).Subscribe(signal => Write($"{signal.Building.BuildingData.Id} {signal.Building.Level}")).TiedTo(home);
        services.Get<IUpgradeSequenceController>().OnCharacterUpgrade.Subscribe(lesson => Write($"lesson {lesson.UpgradeSequenceType}")).TiedTo(home);
        services.Get<UiCharItemReceivedInfoView>().OnShow.Subscribe(_ => Write("gift of the day")).TiedTo(home);
        services.Get<UiMissionsViewPresenter>().OnButtonGetReward.Subscribe(reward => Write($"gift {reward.Amount} {reward.Id}")).TiedTo(home);
    }

    public void Write(string what) => _news.Add((Minute, what));

    /// <summary>He has done this since the last call.</summary>
    public void Count(string deed)
    {
        Deeds[deed] = Deeds.GetValueOrDefault(deed) + Minute - _counted;
        _counted = Minute;
        if (!deed.StartsWith(Errands.Gathers, StringComparison.Ordinal))
            _workSince = Minute;
        else if (Minute - _workSince > LongestWork.Minutes)
            LongestWork = (Minute - _workSince, _workSince);
    }

    /// <summary>The longest time without anything new, and when it began.</summary>
    public (double Minutes, double Since) FindLongestPause(double until)
    {
        var (longest, last) = ((Minutes: 0d, Since: 0d), 0d);
        foreach (double minute in _news.Select(static entry => entry.Minute).TakeWhile(minute => minute < until).Append(Math.Min(until, Minute)))
        {
            if (minute - last > longest.Minutes)
                longest = (minute - last, last);
            last = minute;
        }
        return longest;
    }
}
