using R3;

namespace Keepshore.Engine.Storage;

/// <summary>Keeps a second copy of the program out of the player's folder, since each would overwrite the other's save.</summary>
public static class FolderLock
{
    public const string Extension = ".lock";

    private const string FileName = "running" + Extension;

    /// <param name="timeout">How long another program may take to let go of the folder: one that was closed still writes its save.</param>
    /// <returns>An object that locks the folder until it is disposed or the program ends in any way; null if another program still holds the lock after
    /// the timeout.</returns>
    public static IDisposable? Take(string folder, TimeSpan timeout = default)
    {
        IDisposable? taken = null;
        SpinWait.SpinUntil(() => (taken = TryTake(folder)) is not null, timeout);
        return taken;
    }

    private static IDisposable? TryTake(string folder)
    {
        string file = Path.Combine(folder, FileName);
        try
        {
            Directory.CreateDirectory(folder);
            return new FileStream(file, FileMode.OpenOrCreate, FileAccess.Read, FileShare.None);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // Where no file can be created, no program can save anything either, and the game still starts.
            return e is IOException && File.Exists(file) ? null : Disposable.Empty;
        }
    }
}
