using Keepshore.Engine.Storage;

namespace Keepshore;

/// <summary>Where the save and the pictures go.</summary>
internal static class Folders
{
    /// <summary>Ends the name of what is still being written.</summary>
    private const string Unfinished = ".tmp";

    /// <summary>Empty when the system names none.</summary>
    public static string DataOf(Options options)
    {
        if (options.Data is { } named)
            return Path.GetFullPath(named);
        try
        {
            // Without the wish to make it, a folder that is not there yet has no name.
            string home = Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create);
            return home.Length > 0 ? Path.Combine(home, "Keepshore") : "";
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return "";
        }
    }

    /// <summary>The folder to play in. The tools for testing change anything, so they have one of their own, which begins as what the player has.</summary>
    public static string OpenData(Options options)
    {
        string folder = DataOf(options);
        if (!options.IsDebug)
            return folder;
        string copy = Path.Combine(folder, "debug");
        if (Directory.Exists(copy))
            return copy;
        // It gets its name only when it is whole, or a copy that was cut off would be played on for good.
        string aside = copy + Unfinished;
        try
        {
            if (Directory.Exists(aside))
                Directory.Delete(aside, recursive: true);
            Directory.CreateDirectory(aside);
            foreach (var file in new DirectoryInfo(folder).EnumerateFiles().Where(static file => file.Extension is not (Unfinished or FolderLock.Extension)))
                file.CopyTo(Path.Combine(aside, file.Name));
            Directory.Move(aside, copy);
            return copy;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Console.Error.WriteLine($"The save could not be copied for testing, so this run has a new game: {e.Message}");
            return aside;
        }
    }

    /// <summary>Why the program cannot work with its folders; none when it can.</summary>
    public static string? Check(Options options)
    {
        if (DataOf(options).Length == 0)
            return "There is no home folder to keep the save in. Name a folder with --data DIR.";
        if (options.Shots.Length == 0)
            return null;
        try
        {
            Directory.CreateDirectory(options.Shots);
            using var trial = new FileStream(Path.Combine(options.Shots, ".trial"), FileMode.Create, FileAccess.Write, FileShare.None, 1, FileOptions.DeleteOnClose);
            return null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return $"No pictures can be written to {options.Shots}: {e.Message}";
        }
    }
}
