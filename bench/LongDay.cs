/*
 * Plays the prepared late game hour by hour and prints one table row for each. Play hands Step to
 * the scripted player as the way to advance the game, so that steps taken while the captain
 * fights, the trader trades or the player waits can land in the same list of times. The game, the
 * times and the walkers are static and shared by all methods, so only one run can be under way at
 * once.
 */
using System.Diagnostics;
using System.Numerics;
using Keepshore.Engine.Navigation;
using Keepshore.Engine.Storage;
using Keepshore.Game.Characters;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Playtest.Harness;
using Keepshore.Playtest.Players;

namespace Keepshore.Bench;

/// <summary>Plays a late game for many hours. In each hour the player fights for an island and trades for a while; then the town runs on its own.</summary>
internal static class LongDay
{
    /// <summary>
    /// An hour of 216000 steps means 60 steps per second of play.
    /// </summary>
    private const int StepsPerHour = 216000, SecondsOfTrade = 600;

    /// <summary>Time after which a person who has a path but hasn't moved counts as stuck, in seconds.</summary>
    private const float StuckInterval = 120;

    /// <summary>
    /// Position of each agent at the last check, kept only while it wants to walk.
    /// </summary>
    private static readonly Dictionary<Agent, Vector3> Walkers = new(ReferenceEqualityComparer.Instance);
    private static readonly List<float> Times = [];
    private static WindowlessGame _game = null!;

    public static void Play(int hours)
    {
        string folder = Directory.CreateTempSubdirectory("keepshore").FullName;
        _game = PreparedGame.LateGame.Begin(new DiskFileStore(folder));
        var player = new ScriptedPlayer(_game.Loop, CharactersHelper.MainPlayerTag, Step);
        var captain = new Captain(player, () => _game.Application.Services);
        Console.WriteLine("| hour | date | median step | 99.9th percentile | seconds | memory | components | coins | island |\n|-|-|-|-|-|-|-|-|-|");
        for (int hour = 1; hour <= hours; hour++)
        {
            Times.Clear();
            long start = Stopwatch.GetTimestamp();
            bool isWon = captain.Conquer();
            Reader.Follow(_game.Application.Services, _game.Loop.Tweens, seconds: 2);
            var trader = new KeenPlayer(player, _game.Application.Services);
            for (double end = _game.Loop.Clock.Realtime + SecondsOfTrade; _game.Loop.Clock.Realtime < end;)
                trader.TakeTurn();
            // Positions from the hour before are too old to compare, so the first check of each
            // hour only records.
            Walkers.Clear();
            // Steps of the battle and the trade count towards the hour, which may run over by part
            // of the last wait.
            while (Times.Count < StepsPerHour)
            {
                player.Wait(StuckInterval);
                FindStuck();
            }
            double seconds = Stopwatch.GetElapsedTime(start).TotalSeconds;
            Times.Sort();
            // Needs the sorted list. With 216000 times, the median is at index 108000 and the
            // percentile is the 216th longest. The loop above guarantees enough entries; with
            // fewer than 1000, the index ^0 would throw.
            Console.WriteLine($"| {hour} | {_game.Loop.Clock.UtcNow:MM-dd HH:mm} | {Times[Times.Count / 2]:0.00} ms | "
                + $"{Times[^(Times.Count / 1000)]:0.00} ms | {seconds:0} | {GC.GetTotalMemory(forceFullCollection: true) >> 10} KB | "
                + $"{_game.Loop.Scene.FindAll<Engine.Objects.Component>(alsoInactive: true).Count} "
                + $"| {_game.Application.Services.Get<ICurrencyController>().GetAmount("RegularCoins")} | {(isWon ? "won" : "lost")} |");
        }
        Console.WriteLine(_game.Faults.Count == 0 ? "No exceptions" : string.Join("\n", _game.Faults.Distinct()));
        // The game's store lies in the folder, so the game is closed before that is deleted.
        _game.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    private static void Step()
    {
        long start = Stopwatch.GetTimestamp();
        _game.Loop.Step();
        Times.Add((float)Stopwatch.GetElapsedTime(start).TotalMilliseconds);
    }

    private static void FindStuck()
    {
        foreach (var agent in _game.Loop.Scene.Live<Agent>())
        {
            bool wantsToWalk = agent is { HasPath: true, HasArrived: false, IsStopped: false, RemainingLength: > 1 };
            // Reports only agents that wanted to walk at the previous check too.
            if (wantsToWalk && Walkers.TryGetValue(agent, out var before) && Vector3.Distance(before, agent.Transform.Position) < .2f)
                Console.WriteLine($"{agent.Object.Name} is stuck at {agent.Transform.Position} with {agent.RemainingLength:0.0} m to go");
            // Stored even for a stuck agent, which is thus reported again at each check until it
            // moves.
            if (wantsToWalk)
                Walkers[agent] = agent.Transform.Position;
            else
                Walkers.Remove(agent);
        }
    }
}
