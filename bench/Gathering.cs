using Keepshore.Playtest.Harness;
using Keepshore.Playtest.Players;
using Keepshore.Playtest.Records;
using Keepshore.UnderFire;

namespace Keepshore.Bench;

/// <summary>Counts the places beside trees, rocks, plants and shoals at which the hero does nothing.</summary>
internal static class Gathering
{
    /// <summary>Number of things of each kind, and of places that are listed for each.</summary>
    private const int Samples = 12, Listed = 4;

    /// <summary>Time in which everything finds its place and the rewards of the last visit arrive, in seconds.</summary>
    private const float ArrivalTime = 8;

    /// <param name="saves">Folders with saves; a late town if there are none.</param>
    public static void Measure(string[] saves)
    {
        if (saves.Length == 0)
        {
            using var game = PreparedGame.LateGame.Begin(new MemoryFileStore());
            Measure("late town", game);
        }
        foreach (string save in saves)
        {
            var files = new MemoryFileStore();
            PlayStyles.Restore(files, save);
            using var game = new WindowlessGame(files);
            game.ArriveHome();
            Measure(save, game);
        }
    }

    private static void Measure(string name, WindowlessGame game)
    {
        Reader.Follow(game.Application.Services, game.Loop.Tweens, seconds: 0);
        game.Player.Wait(ArrivalTime);
        var survey = new GatherSurvey(game.Player, game.Application.Services, Samples);
        float share = (float)survey.IdleStops.Count / survey.Stops;
        Console.WriteLine($"{name}: {survey.Stops} stops, {survey.IdleStops.Count} of them idle ({share:0.0%}), {survey.MaxWalk:0.0} m without the player");
        foreach (var stops in survey.IdleStops.GroupBy(static stop => (stop.Thing, stop.HasWorked)))
        {
            string places = string.Join("; ", stops.Take(Listed).Select(static stop => $"{stop.Place.X:0.0}, {stop.Place.Z:0.0}"));
            Console.WriteLine($"  {stops.Count(),4} at {stops.Key.Thing}, {(stops.Key.HasWorked ? "after some work" : "at once")}, such as {places}");
        }
    }
}
