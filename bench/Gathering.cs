using Keepshore.Playtest.Harness;
using Keepshore.Playtest.Players;
using Keepshore.Playtest.Records;
using Keepshore.UnderFire;

namespace Keepshore.Bench;

/// <summary>Counts the places beside trees, rocks, plants and shoals at which the hero does nothing, in saved towns.</summary>
internal static class Gathering
{
    /// <summary>Number of things of each kind, and of places that are listed for each.</summary>
    private const int Samples = 12, Listed = 4;

    /// <param name="saves">Folders with saves; without any, a late town.</param>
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
            Reader.Follow(game.Application.Services, game.Loop.Tweens, seconds: 0);
            Measure(save, game);
        }
    }

    private static void Measure(string name, WindowlessGame game)
    {
        game.Player.Wait(8);
        var survey = new GatherSurvey(game, Samples);
        Console.WriteLine($"{name}: {survey.Stops} stops, idle at once {survey.Idle.Count(static idle => !idle.HasWorked)}, after work {survey.Idle.Count(static idle => idle.HasWorked)}");
        foreach (var kind in survey.Idle.GroupBy(static idle => (idle.Kind, idle.HasWorked)))
        {
            Console.WriteLine($"  {kind.Count(),4} at {kind.Key.Kind}{(kind.Key.HasWorked ? " after work" : "")}, such as "
                + string.Join("; ", kind.Take(Listed).Select(static idle => $"{idle.Place.X:0.0} {idle.Place.Z:0.0}, {idle.Offset.Length():0.0} m from {idle.Offset.X:0.0} {idle.Offset.Z:0.0}")));
        }
    }
}
