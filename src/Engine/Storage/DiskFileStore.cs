namespace Keepshore.Engine.Storage;

/// <summary>Files in a folder on the disk, which is created by the first write.</summary>
public sealed class DiskFileStore(string folder) : IFileStore
{
    private Task _last = Task.CompletedTask;

    public IReadOnlyList<string> Names
        => Directory.Exists(folder) ? [.. new DirectoryInfo(folder).EnumerateFiles().Select(static file => file.Name).Order(StringComparer.Ordinal)] : [];

    public IFileStore Folder(string name) => new DiskFileStore(At(name));

    public bool Exists(string name) => Path.Exists(At(name));

    public byte[] Read(string name) => File.ReadAllBytes(At(name));

    public void Write(string name, byte[] bytes)
    {
        Directory.CreateDirectory(folder);
        MakeRoom(name);
        using var file = new FileStream(At(name), FileMode.Create, FileAccess.Write, FileShare.None);
        file.Write(bytes);
        file.Flush(flushToDisk: true);
    }

    public void Append(string name, byte[] bytes)
    {
        Directory.CreateDirectory(folder);
        File.AppendAllBytes(At(name), bytes);
    }

    public void Rename(string name, string newName)
    {
        MakeRoom(newName);
        if (Directory.Exists(At(name)))
            Directory.Move(At(name), At(newName));
        else
            File.Move(At(name), At(newName), overwrite: true);
    }

    public void Delete(string name) => File.Delete(At(name));

    public Task Begin(Action work) => _last = _last.ContinueWith(_ => work(), TaskScheduler.Default);

    /// <summary>Moves a folder aside that has the name of the file, since a file cannot replace a folder.</summary>
    private void MakeRoom(string name)
    {
        if (Directory.Exists(At(name)))
            this.PutAside(name);
    }

    private string At(string name) => Path.Combine(folder, name);
}
