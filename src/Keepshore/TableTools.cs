/*
 * Turns the game's tables into JSON files, and can first refresh them from the shared
 * spreadsheets. Import hands the download and the check to TableImport and goes on to Export only
 * if that returns true, which it also does when no table changed. Both report expected failures on
 * the error stream and return 1 instead of throwing, so the result can serve as exit code.
 */
using Keepshore.Engine.Logging;
using Keepshore.Engine.Storage;
using Keepshore.Game.Data.Config.Sheets;
using Keepshore.Game.Debug;
using Keepshore.Game.Services.Remote;
using Newtonsoft.Json;
using R3;

namespace Keepshore;

/// <summary>What designers do with the tables in a terminal, without a window.</summary>
internal static class TableTools
{
    /// <summary>Writes all tables as JSON. Returns the exit code.</summary>
    /// <param name="saysFaults">Whether to name what is wrong with the tables.</param>
    public static int Export(Options options, TableFolder tables, bool saysFaults = true)
    {
        // Without a name, or with an empty one, the data folder is used. A relative name counts
        // from the current directory: "out" in /work gives /work/out.
        string folder = options.Export is { Length: > 0 } named ? Path.GetFullPath(named) : Folders.DataOf(options);
        try
        {
            var log = new Log();
            // Subscribed before the tables are read, so that warnings and errors from reading and
            // applying them are both printed.
            if (saysFaults)
                log.Entries.Where(static entry => entry.Kind > LogKind.Info).Subscribe(static entry => Console.Error.WriteLine(entry.Text));
            var config = TableImport.ReadTables(tables, log);
            // Reading alone derives nothing, so this has to come before the export.
            config.ApplyTables();
            var export = new TableExport(config, new DiskFileStore(folder), log);
            export.ExportToJson();
            export.ExportRemoteFile(Folders.RemoteName, new PelorinGameConfig());
            Console.WriteLine($"""

                Each table is in {Path.Combine(folder, TableExport.JSON_FOLDER_NAME)}
                All together are in {Path.Combine(folder, Folders.RemoteName)}
                Change that file, then play with it: ./run --debug --remote "{Path.Combine(folder, Folders.RemoteName)}"
                """);
            return 0;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            Console.Error.WriteLine($"The tables were not written: {e.Message}");
            return 1;
        }
    }

    /// <summary>Replaces tables in the folder "content" of the repository by their shared spreadsheets, then exports all. Returns the exit code.</summary>
    public static async Task<int> Import(Options options)
    {
        string content = Path.GetFullPath("content");
        string settings = Path.Combine(content, "spreadsheets.json");
        if (!File.Exists(settings))
        {
            Console.Error.WriteLine($"There is no file {settings}. Start in the folder of the repository.");
            return 1;
        }
        using var abort = new CancellationTokenSource();
        ConsoleCancelEventHandler stop = (_, pressed) =>
        {
            // Keeps the process alive, so that the import can notice the token, leave the tables
            // as they are and return 1.
            pressed.Cancel = true;
            abort.Cancel();
        };
        Console.CancelKeyPress += stop;
        try
        {
            // An empty file, or one with only null, deserializes to null.
            var sheets = JsonConvert.DeserializeObject<Spreadsheets>(await File.ReadAllTextAsync(settings)) ?? new Spreadsheets();
            string tables = Path.Combine(content, "tables");
            // The import has named what is new.
            return await new TableImport(tables, sheets, Console.Out).Run(options.Import!, abort.Token)
                ? Export(options, new TableFolder(tables), saysFaults: false) : 1;
        }
        catch (Exception e) when (e is JsonException or IOException or UnauthorizedAccessException or InvalidDataException)
        {
            Console.Error.WriteLine($"The import ended: {e.Message}");
            return 1;
        }
        finally
        {
            // The event is static and would keep the handler after this method. It must go before
            // abort is disposed, since cancelling a disposed source throws.
            Console.CancelKeyPress -= stop;
        }
    }
}
