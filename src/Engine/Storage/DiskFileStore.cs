namespace Keepshore.Engine.Storage;

/// <summary>Files in a folder on the disk, which is created by the first write.</summary>
public sealed class DiskFileStore(string folder) : IFileStore
{
    /// <summary>
    /// Time to wait for a file that another program, such as a virus scanner, keeps for itself. A write waits less, because the player may be closing the game.
    /// </summary>
    private static readonly TimeSpan MaxReadWait = TimeSpan.FromSeconds(3), MaxWriteWait = TimeSpan.FromSeconds(1);

    private Task _lastWork = Task.CompletedTask;

    public IReadOnlyList<string> Names
        => Directory.Exists(folder) ? [.. new DirectoryInfo(folder).EnumerateFiles().Select(static file => file.Name).Order(StringComparer.Ordinal)] : [];

    public IFileStore Folder(string name) => new DiskFileStore(PathOf(name));

    public bool Exists(string name) => Path.Exists(PathOf(name));

    public byte[] Read(string name) => OnceFree(PathOf(name), MaxReadWait, File.ReadAllBytes);

    public void Write(string name, byte[] bytes)
    {
        Directory.CreateDirectory(folder);
        MakeRoom(name);
        using var file = OnceFree(PathOf(name), MaxWriteWait, static path => new FileStream(path, FileMode.Create, FileAccess.Write, FileShare.None));
        file.Write(bytes);
        file.Flush(flushToDisk: true);
    }

    public void Append(string name, byte[] bytes)
    {
        Directory.CreateDirectory(folder);
        File.AppendAllBytes(PathOf(name), bytes);
    }

    public void Rename(string name, string newName)
    {
        MakeRoom(newName);
        if (Directory.Exists(PathOf(name)))
            Directory.Move(PathOf(name), PathOf(newName));
        else
            OnceFree(PathOf(name), MaxWriteWait, path => Move(path, PathOf(newName)));
    }

    public void Delete(string name) => File.Delete(PathOf(name));

    public Task Begin(Action work) => _lastWork = _lastWork.ContinueWith(_ => work(), TaskScheduler.Default);

    private static string Move(string path, string newPath)
    {
        File.Move(path, newPath, overwrite: true);
        return newPath;
    }

    /// <summary>Repeats what fails while another program uses the file.</summary>
    private static T OnceFree<T>(string path, TimeSpan maxWait, Func<string, T> use) where T : class
    {
        T? result = null;
        SpinWait.SpinUntil(() => (result = TryUse(path, use)) is not null, maxWait);
        // The last attempt throws the reason.
        return result ?? use(path);
    }

    private static T? TryUse<T>(string path, Func<string, T> use) where T : class
    {
        try
        {
            return use(path);
        }
        // Windows also refuses the access to a file that is in use.
        catch (Exception e) when ((e is IOException || e is UnauthorizedAccessException && OperatingSystem.IsWindows()) && File.Exists(path))
        {
            return null;
        }
    }

    /// <summary>Moves a folder with this name aside, since a file or another folder cannot replace it.</summary>
    private void MakeRoom(string name)
    {
        if (Directory.Exists(PathOf(name)))
            this.PutAside(name);
    }

    private string PathOf(string name) => Path.Combine(folder, name);
}
