/*
 * Plays the game through a number of islands with one temper at a time and prints what happened
 * and when. Compare calls Play for each temper without a folder and sets the returned rows under
 * one header. Play can first fill the in-memory store from a folder, then takes island after
 * island, and reports from the playthrough's diary. Load and Keep copy that store from and to
 * disk.
 */
using Keepshore.Game.Debug.Playing;
using Keepshore.UnderFire;

namespace Keepshore.Bench;

/// <summary>Somebody plays the whole game without a window, and tells when everything came.</summary>
internal static class Tempers
{
    /// <summary>Everybody plays, one after the other, and one table compares them.</summary>
    public static void Compare(int islands, int seed)
    {
        // The array is filled before the header is printed, so each playthrough's own report comes
        // first and the table stays in one piece.
        string[] rows = [.. Temper.All.Select(temper => Play(temper.Name, islands, seed, folder: null))];
        Console.WriteLine($"| temper |{string.Concat(Enumerable.Range(1, islands).Select(static island => $" {island} |"))} fights | trades | fishes | chops | longest without anything new |");
        // One column for the name, then the islands and five more: 3 islands give 9 columns.
        Console.WriteLine($"|---|{string.Concat(Enumerable.Repeat("---|", islands + 5))}");
        Console.WriteLine(string.Join("\n", rows));
    }

    /// <param name="name">Of his temper.</param>
    /// <param name="folder">Keeps his save at each island; if there is one of his already, he goes on from the last.</param>
    /// <returns>His row in the table of all tempers: minutes to each island, shares of his time, and the longest time without anything new.</returns>
    public static string Play(string name, int islands, int seed, string? folder)
    {
        var files = new MemoryFileStore();
        int won = 0;
        // Counts folders from 1 up to the first gap. With those of islands 1 and 2 there, it ends
        // at 2, and the second is loaded.
        for (; folder is not null && Directory.Exists(FolderOf(won + 1)); won++)
            continue;
        if (won > 0)
            Load(files, FolderOf(won));
        using var game = new WindowlessGame(files, seed);
        game.ArriveHome();
        var play = new Playthrough(game.Player, () => game.Application.Services, Temper.All.First(temper => temper.Name == name));
        int told = 0;
        // If an island fails, the report is still printed, but the exception goes on and no row is
        // returned.
        try
        {
            while (won < islands)
            {
                play.TakeIsland();
                won++;
                Tell();
                if (folder is not null)
                    Keep(game, files, FolderOf(won));
            }
        }
        finally
        {
            Tell();
            foreach (var (what, planned, minutes) in Road.Compare(play.Diary))
                Console.WriteLine($"| {what} | {planned:0.#} | {minutes:0.#} | {minutes / planned:0.00} |");
            // The label is capped at the minutes played: after 45 minutes the three lines say 30,
            // 45 and 45.
            foreach (double until in (double[])[30, 60, double.MaxValue])
                Console.WriteLine($"Longest time without anything new until {Math.Min(until, play.Diary.Minute):0}: {play.Diary.FindLongestPause(until)}");
            Console.WriteLine($"Longest time of nothing but gathering: {play.Diary.LongestWork}");
            Console.WriteLine($"Minutes: {string.Join(", ", play.Diary.Deeds.OrderByDescending(static deed => deed.Value).Select(static deed => $"{deed.Key} {deed.Value:0.0}"))}");
            Console.WriteLine($"Coins a minute by trade, at each level: {string.Join(", ", play.Diary.Income.Select(static level => $"{level.Level}: {level.Coins:0}"))}");
            Console.WriteLine($"Goals reached: {game.Save.MissionIndex}");
            Console.WriteLine(string.Join("\n", game.Faults));
        }

        var diary = play.Diary;
        // There is one cell per island news in the diary, so the row fits the header only with one
        // for each island.
        string[] cells =
        [
            name, .. diary.News.Where(static news => news.What.StartsWith("island", StringComparison.Ordinal)).Select(static news => $"{news.Minute:0}"),
            Share(Diary.Fights), Share("sells", "fills orders", "collects RegularCoins"), Share("gathers Fish"), Share("gathers Wood"), $"{diary.FindLongestPause(double.MaxValue).Minutes:0} min",
        ];
        string row = $"| {string.Join(" | ", cells)} |";
        Console.WriteLine(row);
        return row;

        string Share(params string[] deeds) => $"{diary.GetShare(deeds) * 100:0} %";

        // Called only once the folder is known not to be null.
        string FolderOf(int island) => Path.Combine(folder!, $"{name}-{island}");

        void Tell()
        {
            // The counter outlives the call, so no news is printed twice.
            for (; told < play.Diary.News.Count; told++)
                Console.WriteLine($"{play.Diary.News[told].Minute,6:0.0} {play.Diary.News[told].What}");
        }
    }

    private static void Load(MemoryFileStore files, string folder)
    {
        foreach (string file in Directory.GetFiles(folder))
            files.Files.Add(Path.GetFileName(file), File.ReadAllBytes(file));
    }

    private static void Keep(WindowlessGame game, MemoryFileStore files, string folder)
    {
        // Comes before the copy, so that what the game stores on this call is kept too.
        game.LookAway();
        Directory.CreateDirectory(folder);
        foreach (var (name, bytes) in files.Files)
            File.WriteAllBytes(Path.Combine(folder, name), bytes);
    }
}
