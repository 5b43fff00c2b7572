using Keepshore.Content;
using Keepshore.Engine.Assets;
using Keepshore.Engine.Logging;
using Keepshore.Engine.Storage;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Config.Sheets;
using Keepshore.Game.Shell.Remote;
using R3;

namespace Keepshore;

/// <summary>What designers do with the tables in a terminal, without a window.</summary>
internal static class TableTools
{
    /// <summary>Writes all tables as JSON. Returns the exit code.</summary>
    public static int Export(Options options)
    {
        string folder = options.Export is { Length: > 0 } named ? Path.GetFullPath(named) : Folders.DataOf(options);
        try
        {
            var log = MakeLog();
            var export = new TableExport(ReadTables(TableFolder.Shipped, log), new DiskFileStore(folder), log);
            export.ExportToJson();
            export.ExportRemoteFile(Folders.RemoteName, new PelorinGameConfig());
            Console.WriteLine($"""

                Each table is in {Path.Combine(folder, TableExport.JSON_FOLDER_NAME)}
                All together are in {Path.Combine(folder, Folders.RemoteName)}
                Change that file, then play with it: --debug --remote{(options.Export is { Length: > 0 } ? " FILE" : "")}
                """);
            return 0;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            Console.Error.WriteLine($"The tables were not written: {e.Message}");
            return 1;
        }
    }

    private static Log MakeLog()
    {
        var log = new Log();
        log.Entries.Subscribe(static entry => (entry.Kind == LogKind.Info ? Console.Out : Console.Error).WriteLine(entry.Text));
        return log;
    }

    private static GameConfig ReadTables(ITablePages pages, Log log)
    {
        var assets = new AssetStore();
        ContentAssets.AddTo(assets);
        var config = new GameConfig(assets, log);
        config.ReadTables(pages);
        config.ApplyTables();
        return config;
    }
}
