using Keepshore.Engine.Storage;
using Keepshore.Game.Data.Save;

namespace Keepshore;

/// <summary>Where the save and the pictures go.</summary>
internal static class Folders
{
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
        try
        {
            Directory.CreateDirectory(copy);
            foreach (string name in (string[])[GameDataDao.FileName, Preferences.FileName])
            {
                if (File.Exists(Path.Combine(folder, name)))
                    File.Copy(Path.Combine(folder, name), Path.Combine(copy, name));
            }
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Console.Error.WriteLine($"The save could not be copied for testing: {e.Message}");
        }
        return copy;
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
