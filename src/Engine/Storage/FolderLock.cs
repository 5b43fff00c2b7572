using R3;

namespace Keepshore.Engine.Storage;

/// <summary>Keeps a second copy of the program out of a player's folder, where each would overwrite what the other saves.</summary>
public static class FolderLock
{
    public const string Extension = ".lock";

    private const string FileName = "running" + Extension;

    /// <returns>What holds the folder until it is disposed or the program ends, in whatever way; none while another program holds it.</returns>
    public static IDisposable? Take(string folder)
    {
        string file = Path.Combine(folder, FileName);
        try
        {
            Directory.CreateDirectory(folder);
            return new FileStream(file, FileMode.OpenOrCreate, FileAccess.Read, FileShare.None);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // Where no file can be made nobody can save either, and the game still starts.
            return e is IOException && File.Exists(file) ? null : Disposable.Empty;
        }
    }
}
