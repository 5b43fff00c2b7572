using Keepshore.Engine.Storage;
using Keepshore.Game.Debug.Saves;
using Keepshore.Game.Services.Remote;

namespace Keepshore;

/// <summary>The folders for the save and for pictures.</summary>
internal static class Folders
{
    /// <summary>Suffix of files and folders that aren't complete yet.</summary>
    private const string UnfinishedSuffix = ".tmp";

    /// <summary>The picture for the window's icon.</summary>
    public static string Icon => Path.Combine(AppContext.BaseDirectory, "content", "icon.png");

    /// <summary>Name of the file with the remote configuration for this version.</summary>
    public static string RemoteName => Pelorin.FileNameFor(Version);

    public static string Version => typeof(Folders).Assembly.GetName().Version!.ToString(3);

    /// <summary>Returns the file of the remote configuration: the named one, or the one beside the player's save.</summary>
    public static string RemoteOf(Options options)
        => options.Remote is { Length: > 0 } named ? Path.GetFullPath(named) : Path.Combine(DataOf(options), RemoteName);

    /// <summary>Returns the folder of the save; an empty string when the system has none.</summary>
    public static string DataOf(Options options)
    {
        if (options.Data is { } named)
            return Path.GetFullPath(named);
        try
        {
            // Without the Create option, the result is empty when the folder doesn't exist yet.
            string home = Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create);
            return home.Length > 0 ? Path.Combine(home, "Keepshore") : "";
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return "";
        }
    }

    /// <summary>Returns the folder to play in. The debug tools can change anything, so they work on a copy of the player's files.</summary>
    public static string OpenData(Options options)
    {
        string folder = DataOf(options);
        if (!options.IsDebug)
            return folder;
        string copy = Path.Combine(folder, "debug");
        if (Directory.Exists(copy))
            return copy;
        // The copy gets its final name when it is complete. Otherwise a later run would use a copy that was interrupted.
        string aside = copy + UnfinishedSuffix;
        try
        {
            // If the files couldn't be copied last time, a tester has played here. What he has kept under a name stays.
            foreach (var left in Directory.CreateDirectory(aside).GetFileSystemInfos().Where(static left => left.Name != SaveFolder.FolderName))
            {
                if (left is DirectoryInfo directory)
                    directory.Delete(recursive: true);
                else
                    left.Delete();
            }
            foreach (var file in new DirectoryInfo(folder).EnumerateFiles()
                .Where(static file => file.Extension is not (UnfinishedSuffix or FolderLock.Extension)))
                file.CopyTo(Path.Combine(aside, file.Name));
            Directory.Move(aside, copy);
            return copy;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Console.Error.WriteLine($"The save could not be copied, so this debug run starts a new game: {e.Message}");
            return aside;
        }
    }

    /// <summary>Returns why there is no folder for the save, why a file is missing, or why pictures can't be written; otherwise null.</summary>
    public static string? Check(Options options)
    {
        if (DataOf(options).Length == 0)
            return "There is no home folder for the save. Choose a folder with --data DIR.";
        if (options.Remote is not null && !File.Exists(RemoteOf(options)))
            return $"There is no file {RemoteOf(options)}. --export-tables writes one for this version.";
        if (options.Shots.Length == 0)
            return null;
        try
        {
            Directory.CreateDirectory(options.Shots);
            using var trial = new FileStream(Path.Combine(options.Shots, ".trial"), FileMode.Create, FileAccess.Write, FileShare.None, 1,
                FileOptions.DeleteOnClose);
            return null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return $"Pictures cannot be written to {options.Shots}: {e.Message}";
        }
    }
}
