namespace Keepshore.Engine.Storage;

/// <summary>Files in a folder on the disk, which is created by the first write.</summary>
public sealed class DiskFileStore(string folder) : IFileStore
{
    /// <summary>Time to wait for a file that another program, such as a virus scanner, keeps for itself.</summary>
    private static readonly TimeSpan MaxWait = TimeSpan.FromSeconds(3);

    private Task _lastWork = Task.CompletedTask;

    public IReadOnlyList<string> Names
        => Directory.Exists(folder) ? [.. new DirectoryInfo(folder).EnumerateFiles().Select(static file => file.Name).Order(StringComparer.Ordinal)] : [];

    public IFileStore Folder(string name) => new DiskFileStore(PathOf(name));

    public bool Exists(string name) => Path.Exists(PathOf(name));

    public byte[] Read(string name)
    {
        byte[]? bytes = null;
        SpinWait.SpinUntil(() => (bytes = TryRead(PathOf(name))) is not null, MaxWait);
        // The last attempt throws the reason.
        return bytes ?? File.ReadAllBytes(PathOf(name));
    }

    public void Write(string name, byte[] bytes)
    {
        Directory.CreateDirectory(folder);
        MakeRoom(name);
        using var file = new FileStream(PathOf(name), FileMode.Create, FileAccess.Write, FileShare.None);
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
            File.Move(PathOf(name), PathOf(newName), overwrite: true);
    }

    public void Delete(string name) => File.Delete(PathOf(name));

    public Task Begin(Action work) => _lastWork = _lastWork.ContinueWith(_ => work(), TaskScheduler.Default);

    private static byte[]? TryRead(string path)
    {
        try
        {
            return File.ReadAllBytes(path);
        }
        catch (IOException) when (File.Exists(path))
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
