using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Playtest.Harness;
using Keepshore.Playtest.Players;

namespace Keepshore.Bench;

/// <summary>Compares what a player earns by work with the crates on islands that he doesn't conquer, from the same save.</summary>
internal static class Shortcuts
{
    /// <summary>Time of work that is measured, in seconds.</summary>
    private const float WorkTime = 480;

    /// <summary>Time in which the reward for a new level arrives, in seconds.</summary>
    private const float RewardTime = 8;

    /// <summary>Number of journeys to each island.</summary>
    private const int Journeys = 3;

    /// <param name="folder">Folder with the saves of the eager player.</param>
    public static void Measure(string folder)
    {
        Console.WriteLine("| island | good | by work | of crates |\n|---|---|---|---|");
        for (int island = 1; Directory.Exists(PlayStyles.FolderOf(folder, PlayStyle.Eager.Name, island)); island++)
        {
            string save = PlayStyles.FolderOf(folder, PlayStyle.Eager.Name, island);
            var (good, units) = Raid(save).Where(static gain => gain.Key != GameConfig.REGULAR_COINS && gain.Key != "Experience").DefaultIfEmpty(new("–", 0))
                .MaxBy(static gain => gain.Value);
            Console.WriteLine($"| {island + 1} | {good} | {(units > 0 ? Work(save, good) : 0):0} | {units:0} |");
        }
    }

    /// <summary>Returns how much of a good the player gets by work, per minute.</summary>
    private static double Work(string save, string good)
    {
        using var game = Begin(save);
        double start = game.Loop.Clock.Realtime;
        long gain = new KeenPlayer(game.Player, game.Application.Services).GatherFor(good, WorkTime);
        return gain * 60 / (game.Loop.Clock.Realtime - start);
    }

    /// <summary>Returns what some journeys bring, per minute.</summary>
    private static Dictionary<string, double> Raid(string save)
    {
        using var game = Begin(save);
        var (start, before) = (game.Loop.Clock.Realtime, CountPurse(game));
        var raider = new Raider(game.Player, () => game.Application.Services);
        for (int i = 0; i < Journeys; i++)
        {
            raider.BreakCrates();
            Reader.Follow(game.Application.Services, game.Loop.Tweens, seconds: 0);
        }
        return CountPurse(game).ToDictionary(static good => good.Key,
            good => (good.Value - before.GetValueOrDefault(good.Key)) * 60 / (game.Loop.Clock.Realtime - start));
    }

    private static Dictionary<string, long> CountPurse(WindowlessGame game) => new(game.Application.Services.Get<ICurrencyController>().Currencies);

    private static WindowlessGame Begin(string save)
    {
        var files = new MemoryFileStore();
        PlayStyles.Restore(files, save);
        var game = new WindowlessGame(files);
        game.ArriveHome();
        Reader.Follow(game.Application.Services, game.Loop.Tweens, seconds: 0);
        // The reward for a level that was reached before doesn't count.
        game.Player.Wait(RewardTime);
        return game;
    }
}
