using System.Text;
using Keepshore.Content;
using Keepshore.Engine.Assets;
using Keepshore.Engine.Logging;
using Keepshore.Engine.Storage;
using Keepshore.Game.Composition;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Config.Sheets;
using R3;

namespace Keepshore;

/// <summary>Replaces the files of tables by their shared spreadsheets. A table whose pages have any fault keeps its files.</summary>
/// <param name="output">Receives the progress, and why a table was not replaced.</param>
internal sealed class TableImport(string folder, Spreadsheets sheets, TextWriter output)
{
    private static readonly TimeSpan Timeout = TimeSpan.FromSeconds(30);

    /// <summary>Reads all tables, with their definitions, but derives nothing from them yet.</summary>
    public static GameConfig ReadTables(ITablePages pages, Log log)
    {
        var assets = new AssetStore();
        ContentAssets.AddTo(assets);
        var config = new GameConfig(assets, log, GameTables.All);
        config.ReadTables(pages);
        return config;
    }

    /// <summary>Imports the table with this page, or all tables that have a place if the name is empty. Returns whether each was replaced.</summary>
    public async Task<bool> Run(string name, CancellationToken abort)
    {
        var tables = ReadTables(new TableFolder(folder), new Log()).Tables
            .Where(table => name.Length == 0 ? sheets.Has(table) : ImportQueue.PagesOf(table).Contains(name)).ToList();
        if (tables.Count == 0 || !tables.All(sheets.Has))
        {
            output.WriteLine(name.Length == 0 ? "spreadsheets.json names no document yet"
                : tables.Count > 0 ? $"spreadsheets.json lacks a document or page of {name}"
                : $"There is no table {name}{Suggestion.For(name, sheets.Pages.Keys)}");
            return false;
        }
        using var client = new HttpClient { Timeout = Timeout };
        bool isDone = true;
        foreach (var type in tables.Select(static table => table.GetType()))
        {
            if (abort.IsCancellationRequested)
                break;
            isDone &= await Replace(type, client, abort);
        }
        if (abort.IsCancellationRequested)
            output.WriteLine("Aborted. The tables that were not replaced yet stay as they are");
        return isDone && !abort.IsCancellationRequested;
    }

    private async Task<bool> Replace(Type type, HttpClient client, CancellationToken abort)
    {
        var log = new Log();
        var faults = new List<string>();
        var config = ReadTables(new TableFolder(folder), log);
        log.Entries.Where(static entry => entry.Kind != LogKind.Info).Subscribe(entry => faults.Add(entry.Text));
        var table = config.Tables.Single(table => table.GetType() == type);
        ImportQueue queue = null!;
        queue = new ImportQueue(table, sheets, client, new SheetImporter(new TableFolder(folder), log, new RowPlaces()), log)
        {
            OnOutputChanged = () => output.WriteLine($"{queue.Progress,4:0%} {queue.Output}"),
        };
        if (await queue.Run(abort) && faults.Count == 0)
            log.Guard(config.ApplyTables);
        if (abort.IsCancellationRequested)
            return false;
        if (faults.Count > 0)
        {
            output.WriteLine($"Not replaced: {string.Join(" and ", ImportQueue.PagesOf(table))}\n  {string.Join("\n  ", faults)}");
            return false;
        }
        var files = new DiskFileStore(folder);
        foreach (var (page, text) in queue.Pages)
            files.Replace(page + ".csv", Encoding.UTF8.GetBytes(text));
        output.WriteLine($"Replaced: {string.Join(" and ", queue.Pages.Keys)}");
        return true;
    }
}
