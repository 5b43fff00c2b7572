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
/// others. With any fault that the files don't have yet, all of them stay as they are.
/// </summary>
/// <param name="output">Receives the progress, and why the tables were not replaced.</param>
internal sealed partial class TableImport(string folder, Spreadsheets sheets, TextWriter output)
{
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
        log.Entries.Where(static entry => entry.Kind >= LogKind.Error).Subscribe(entry => output.WriteLine(entry.Text));
        var tables = MakeConfig(log).Tables.Where(table => name.Length == 0 ? sheets.Has(table) : ImportQueue.PagesOf(table).Contains(name)).ToList();
        if (tables.Count == 0 || !tables.All(sheets.Has))
        {
            output.WriteLine(name.Length == 0 ? "spreadsheets.json names no document yet"
                : tables.Count > 0 ? $"spreadsheets.json lacks a document or page of {name}"
                : $"There is no table {name}{Suggestion.For(name, sheets.Pages.Keys)}");
            return false;
        }
        var pages = new ChangedPages(new TableFolder(folder));
        if (!await Read(tables, pages, log, abort))
        {
            output.WriteLine(abort.IsCancellationRequested ? "Aborted. All tables stay as they are" : "All tables stay as they are");
            return false;
        }
        var faults = FindNewFaults(pages);
        if (faults.Count > 0)
        {
            output.WriteLine($"All tables stay as they are, because the new ones have faults:\n  {string.Join("\n  ", faults)}");
            return false;
        }
        var files = new DiskFileStore(folder);
        foreach (var (page, text) in pages.Changed)
            files.Replace(page + ".csv", Encoding.UTF8.GetBytes(text));
        output.WriteLine($"Replaced: {string.Join(", ", pages.Changed.Keys)}");
        return true;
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
        using var client = new HttpClient { Timeout = Timeout };
        // Names the faults of single cells only once, when all pages are checked.
        var importer = new SheetImporter(pages, new Log(), new RowPlaces());
        bool isComplete = true;
        foreach (var table in tables)
        {
            ImportQueue queue = null!;
            queue = new ImportQueue(table, sheets, client, importer, log)
            {
                OnOutputChanged = () => output.WriteLine($"{queue.Progress,4:0%} {queue.Output}"),
            };
            isComplete &= await queue.Run(abort);
            foreach (var (page, text) in queue.Pages)
                pages.Changed[page] = text;
        }
        return isComplete;
    }

    /// <summary>Returns the faults that the files have only with the new pages.</summary>
    private List<string> FindNewFaults(ChangedPages pages)
    {
        // A fault is the same one if it has only moved to another line.
        var known = FindFaults(new TableFolder(folder)).CountBy(static fault => Line().Replace(fault, "")).ToDictionary();
        return FindFaults(pages).FindAll(fault =>
        {
            string text = Line().Replace(fault, "");
            int left = known.GetValueOrDefault(text);
            known[text] = left - 1;
            return left <= 0;
        });
    }

    private static List<string> FindFaults(ITablePages pages)
    {
        var faults = new List<string>();
        var log = new Log();
        log.Entries.Where(static entry => entry.Kind != LogKind.Info).Subscribe(entry => faults.Add(entry.Text));
        try
        {
            var config = ReadTables(pages, log);
            config.ApplyTables();
            faults.AddRange(config.FindFaults());
        }
        catch (InvalidDataException e)
        {
            faults.Add(e.Message);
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
