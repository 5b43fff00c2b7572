/*
 * Plays the whole game in a chosen style, island after island, and prints a diary of the run and
 * one row for a table. Compare calls Play for each style without a folder and prints the rows
 * together at the end. With a folder, Play stores the save and the minutes played after each
 * island, and a later call goes on from there. The MemoryFileStore links the steps: Restore fills
 * it before the game is created from it, and Save copies it out to disk.
 */
using System.Globalization;
using Keepshore.Playtest.Harness;
using Keepshore.Playtest.Players;
using Keepshore.Playtest.Records;

namespace Keepshore.Bench;

/// <summary>Simulates players of the whole game without a window, and reports when they reach each stage.</summary>
internal static class PlayStyles
{
    private const int TwoHours = 7200;

    /// <summary>Plays with every style, one after the other, and compares the results in a table.</summary>
    public static void Compare(int islands, int seed)
    {
        // The collection expression runs the query to its end here, so each style has printed its
        // own report before the header of the table appears. Without a folder, nothing is
        // continued or saved.
        string[] rows = [.. PlayStyle.All.Select(style => Play(style.Name, islands, seed, folder: null))];
        Console.WriteLine($"| style |{string.Concat(Enumerable.Range(1, islands).Select(static island => $" {island} |"))} fights | trades | fishes | "
            + "chops | longest without anything new |");
        // The first column is written out; the repeated ones are the islands and the five columns
        // after them. With 8 islands that makes 14, as many as in the header.
        Console.WriteLine($"|---|{string.Concat(Enumerable.Repeat("---|", islands + 5))}");
        Console.WriteLine(string.Join("\n", rows));
    }

    /// <param name="name">Name of the style of play.</param>
    /// <param name="folder">Folder for a save after each conquered island, or null. If it contains saves of this style, the game continues from the last
    /// one.</param>
    /// <returns>The row of the table: minutes until each island is conquered, shares of time, and the longest time without anything new.</returns>
    public static string Play(string name, int islands, int seed, string? folder)
    {
        var files = new MemoryFileStore();
        int won = 0;
        // Counts the saves from island 1 up to the first gap: with folders for 1, 2, 3 and 5, won
        // becomes 3 and island 5 is ignored. Without a folder it stays 0.
        for (; folder is not null && Directory.Exists(FolderOf(folder, name, won + 1)); won++)
            continue;
        // In minutes, as the diary counts them; the clock of the game counts seconds, hence the
        // factor of 60 below.
        double begin = 0;
        if (won > 0)
        {
            Restore(files, FolderOf(folder!, name, won));
            begin = double.Parse(File.ReadAllText(MinutesOf(won)), CultureInfo.InvariantCulture);
        }
        using var game = new WindowlessGame(files, seed);
        var intrusions = new Intrusions(game.Application.Project, game.Loop.Clock, begin * 60);
        game.ArriveHome();
        var play = new Playthrough(game.Player, () => game.Application.Services,
            PlayStyle.All.First(style => style.Name == name), begin);
        // Index of the first piece of news that is not printed yet. Print moves it on, so each one
        // appears once.
        int printed = 0;
        var goals = new List<int>();
        try
        {
            // If the folder already holds as many islands as asked for, nothing is played and only
            // the report follows.
            while (won < islands)
            {
                play.TakeIsland();
                won++;
                goals.Add(game.Save.MissionIndex);
                Print();
                if (folder is null)
                    continue;
                Save(game, files, FolderOf(folder, name, won));
                // Save has to come first: it creates the outer folder too, in which this file
                // lies. The invariant culture matches the one used for reading.
                File.WriteAllText(MinutesOf(won), play.Diary.Minute.ToString(CultureInfo.InvariantCulture));
            }
        }
        finally
        {
            // In the finally block, so that a run that breaks off with an exception still shows
            // its last news and the whole report. The exception then goes on to the caller, and no
            // row is returned.
            Print();
            // The last column is the real time divided by the planned one: 30 minutes where 20
            // were planned give 1.50.
            foreach (var (what, planned, minutes) in Schedule.Compare(play.Diary))
                Console.WriteLine($"| {what} | {planned:0.#} | {minutes:0.#} | {minutes / planned:0.00} |");
            // The label never goes beyond the end of the run: one that ends at minute 45 prints
            // 30, 45 and 45.
            foreach (double until in (double[])[30, 60, double.MaxValue])
                Console.WriteLine($"Longest time without anything new until {Math.Min(until, play.Diary.Minute):0}: {play.Diary.FindLongestPause(until)}");
            Console.WriteLine($"Longest time of nothing but gathering: {play.Diary.LongestWork}");
            Console.WriteLine($"Longest time of serving customers: {play.Diary.LongestService}");
            var activities = play.Diary.Activities.OrderByDescending(static activity => activity.Value);
            Console.WriteLine($"Minutes by activity: {string.Join(", ", activities.Select(static activity => $"{activity.Key} {activity.Value:0.0}"))}");
            Console.WriteLine("Coins per minute from trade, at each level: "
                + $"{string.Join(", ", play.Diary.Income.Select(static level => $"{level.Level}: {level.Coins:0}"))}");
            Console.WriteLine($"Windows that opened by themselves in two hours: {intrusions.Count(TwoHours)}");
            Console.WriteLine($"Goals reached at each island: {string.Join(", ", goals)}");
            Console.WriteLine(string.Join("\n", game.Faults));
        }

        var diary = play.Diary;
        // The cells follow the order of the header in Compare, so a change to one needs the same
        // change in the other. Trades add up selling, serving, filling orders and collecting
        // coins.
        string[] cells =
        [
            name, .. diary.News.Where(static news => news.What.StartsWith("island", StringComparison.Ordinal)).Select(static news => $"{news.Minute:0}"),
            Share(new Activity(ActivityKind.Fights)),
            Share(new(ActivityKind.Sells), new(ActivityKind.Serves), new(ActivityKind.FillsOrders), Diary.CollectsCoins),
            Share(new Activity(ActivityKind.Gathers, "Fish")), Share(new Activity(ActivityKind.Gathers, "Wood")),
            $"{diary.FindLongestPause(double.MaxValue).Minutes:0} min",
        ];
        string row = $"| {string.Join(" | ", cells)} |";
        Console.WriteLine(row);
        return row;

        // Turns a fraction of the time into a whole percentage, such as 0.256 into 26 %.
        string Share(params Activity[] activities) => $"{diary.GetShare(activities) * 100:0} %";

        // Beside the save, so that the game doesn't get this file.
        string MinutesOf(int island) => FolderOf(folder!, name, island) + ".minutes";

        void Print()
        {
            for (; printed < play.Diary.News.Count; printed++)
                Console.WriteLine($"{play.Diary.News[printed].Minute,6:0.0} {play.Diary.News[printed].What}");
        }
    }

    /// <summary>Returns the folder of the save after an island.</summary>
    public static string FolderOf(string folder, string style, int island) => Path.Combine(folder, $"{style}-{island}");

    /// <summary>
    /// Reads only the files directly in the folder and stores them under their bare names, which
    /// Save later joins to a folder again. The folder must exist; the callers check that
    /// beforehand.
    /// </summary>
    public static void Restore(MemoryFileStore files, string folder)
    {
        foreach (string file in Directory.GetFiles(folder))
            files.Files.Add(Path.GetFileName(file), File.ReadAllBytes(file));
    }

    private static void Save(WindowlessGame game, MemoryFileStore files, string folder)
    {
        // Comes before the copy, so that whatever the game writes to the store when the player
        // looks away gets into the folder as well.
        game.LookAway();
        Directory.CreateDirectory(folder);
        foreach (var (name, bytes) in files.Files)
            File.WriteAllBytes(Path.Combine(folder, name), bytes);
    }
}
