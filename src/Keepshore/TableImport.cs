using System.Text;
using System.Text.RegularExpressions;
using Keepshore.Content;
using Keepshore.Engine.Assets;
using Keepshore.Engine.Logging;
using Keepshore.Engine.Storage;
using Keepshore.Game.Composition;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Config.Sheets;
using R3;

namespace Keepshore;

/// <summary>
/// Replaces the files of tables by their shared spreadsheets. The pages are read first and then checked together, since new rows of one table need those of
/// others. With any fault that the files don't have yet, all of them stay as they are. Advice keeps none out.
/// </summary>
/// <param name="output">Receives the progress in a line that is written again and again, then which lines are new, or why the tables were not replaced.</param>
internal sealed partial class TableImport(string folder, Spreadsheets sheets, TextWriter output)
{
    /// <summary>Number of letters that the line of the progress has room for.</summary>
    private const int Width = 79;

    /// <summary>More than any table needs. A wrong address may answer without end.</summary>
    private const int MaxPageBytes = 1 << 25;

    private static readonly TimeSpan Timeout = TimeSpan.FromSeconds(30);

    /// <summary>Reads all tables, with their definitions, but derives nothing from them yet.</summary>
    public static GameConfig ReadTables(ITablePages pages, Log log)
    {
        var config = MakeConfig(log);
        config.ReadTables(pages);
        return config;
    }

    /// <summary>Imports the table with this page, or all tables that have a place if the name is empty. Returns whether they were replaced.</summary>
    public async Task<bool> Run(string name, CancellationToken abort)
    {
        var log = new Log();
        log.Entries.Where(static entry => entry.Kind >= LogKind.Error).Subscribe(entry => output.WriteLine($"\r{entry.Text,-Width}"));
        var tables = MakeConfig(log).Tables.Where(table => name.Length == 0 ? sheets.Has(table) : ImportQueue.PagesOf(table).Contains(name)).ToList();
        if (tables.Count == 0 || !tables.All(sheets.Has))
        {
            output.WriteLine(name.Length == 0 ? "spreadsheets.json names no document yet"
                : tables.Count > 0 ? $"spreadsheets.json lacks a document or page of {name}"
                : $"There is no table {name}{Suggestion.For(name, sheets.Pages.Keys)}");
            return false;
        }
        var before = new TableFolder(folder);
        var pages = new ChangedPages(before);
        bool isComplete = await Read(tables, pages, log, abort);
        output.Write($"\r{"",-Width}\r");
        var found = isComplete ? FindNewFaults(before, pages) : [];
        if (!isComplete || abort.IsCancellationRequested)
        {
            output.WriteLine(abort.IsCancellationRequested ? "Aborted. All tables stay as they are" : "All tables stay as they are");
            return false;
        }
        if (found.FindAll(static line => !Advice.Is(line)) is { Count: > 0 } faults)
        {
            output.WriteLine($"All tables stay as they are, because the new ones have faults:\n  {string.Join("\n  ", faults)}");
            return false;
        }
        found.ForEach(output.WriteLine);
        var files = new DiskFileStore(folder);
        var changed = pages.Changed.Where(page => page.Value != before.Read(page.Key)).ToList();
        // A full disk must not leave a part of tables that need each other, so all new texts are on the disk before one of them replaces a file.
        foreach (var (page, text) in changed)
            files.Write(page + ".csv.tmp", Encoding.UTF8.GetBytes(text));
        foreach (var (page, text) in changed)
        {
            string lines = NewLines(before.Read(page) ?? "", text);
            files.Rename(page + ".csv.tmp", page + ".csv");
            output.WriteLine($"Replaced {page}.csv, {lines}");
        }
        if (changed.Count == 0)
            output.WriteLine("The tables are the same as before");
        return true;
    }

    /// <summary>Returns the numbers of the lines that a text didn't have before, such as "new lines: 3-5, 9".</summary>
    private static string NewLines(string before, string after)
    {
        var known = before.Split('\n').ToHashSet();
        var ranges = new List<(int First, int Last)>();
        foreach (var (i, _) in after.Split('\n').Index().Where(line => !known.Contains(line.Item)))
        {
            if (ranges is [.., var range] && range.Last == i)
                ranges[^1] = (range.First, i + 1);
            else
                ranges.Add((i + 1, i + 1));
        }
        return ranges.Count == 0 ? "in which lines were removed or moved"
            : "new lines: " + string.Join(", ", ranges.Select(static range => range.First == range.Last ? $"{range.First}" : $"{range.First}-{range.Last}"));
    }

    private static GameConfig MakeConfig(Log log)
    {
        var assets = new AssetStore();
        ContentAssets.AddTo(assets);
        return new GameConfig(assets, log, GameTables.All);
    }

    /// <summary>Downloads the pages of all tables. Returns whether each is there.</summary>
    private async Task<bool> Read(List<DataContainerBase> tables, ChangedPages pages, Log log, CancellationToken abort)
    {
        using var client = new HttpClient { Timeout = Timeout, MaxResponseContentBufferSize = MaxPageBytes };
        // Names the faults of single cells only once, when all pages are checked.
        var importer = new SheetImporter(pages, new Log(), new RowPlaces());
        bool isComplete = true;
        foreach (var table in tables)
        {
            ImportQueue queue = null!;
            queue = new ImportQueue(table, sheets, client, importer, log)
            {
                OnOutputChanged = () => output.Write($"\r{$"{queue.Progress,4:0%} {queue.Output}",-Width}"),
            };
            isComplete &= await queue.Run(abort);
            foreach (var (page, text) in queue.Pages)
                pages.Changed[page] = text;
        }
        return isComplete;
    }

    /// <summary>Returns the faults and the advice that only the new pages bring.</summary>
    private static List<string> FindNewFaults(ITablePages before, ITablePages after)
    {
        // A fault is the same one if it has only moved to another line.
        var known = FindFaults(before, out _).CountBy(static fault => Line().Replace(fault, "")).ToDictionary();
        var found = new List<string>();
        var faults = FindFaults(after, out string? end);
        foreach (string fault in faults)
        {
            string text = Line().Replace(fault, "");
            int left = known.GetValueOrDefault(text);
            known[text] = left - 1;
            // Of many cells in a column that can't be read, only the first are named one by one. The others aren't empty either.
            if (left <= 0 && !GameConfig.IsSaid(fault, found))
                found.Add(fault);
        }
        // Even if the files have it already, since it hides what else is wrong.
        if (end is not null)
            found.Add(end);
        return found;
    }

    /// <param name="end">What ended the check before all tables were checked, such as a missing column; null if nothing did.</param>
    private static List<string> FindFaults(ITablePages pages, out string? end)
    {
        end = null;
        var faults = new List<string>();
        var log = new Log();
        log.Entries.Where(static entry => entry.Kind != LogKind.Info).Subscribe(entry => faults.Add(entry.Text));
        try
        {
            var config = ReadTables(pages, log);
            config.ApplyTables();
            // A cell that can't be read also counts as empty, which would hide another one that is.
            var unread = faults.FindAll(static line => line.Contains(", line "));
            faults.AddRange(config.FindFaults().Where(fault => !GameConfig.IsSaid(fault, unread)));
        }
        catch (InvalidDataException e)
        {
            end = e.Message;
        }
        return faults;
    }

    [GeneratedRegex(", line \\d+")]
    private static partial Regex Line();

    /// <summary>The files as they will be.</summary>
    private sealed class ChangedPages(ITablePages files) : ITablePages
    {
        public Dictionary<string, string> Changed { get; } = [];

        public string? Read(string page) => Changed.GetValueOrDefault(page) ?? files.Read(page);
    }
}
