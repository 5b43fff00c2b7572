using Keepshore.Engine.Storage;

namespace Keepshore.Playtest.Harness;

/// <summary>A folder in memory that can refuse to write, like a full disk.</summary>
public sealed class MemoryFileStore : IFileStore
{
    private readonly Dictionary<string, MemoryFileStore> _folders = [];
    private Task _lastWork = Task.CompletedTask;

    public Dictionary<string, byte[]> Files { get; } = [];
    public IReadOnlyList<string> Names => [.. Files.Keys.Order(StringComparer.Ordinal)];

    /// <summary>Free space for each file, in bytes. A write that needs more leaves an incomplete file.</summary>
    public int Room { get; set; } = int.MaxValue;

    public bool IsReadOnly { get; set; }

    /// <summary>Work in the background waits for the end of this task.</summary>
    public Task Disk { get; set; } = Task.CompletedTask;

    /// <summary>Called with the name of each written file, and with the new name of each renamed one.</summary>
    public Action<string>? Changed { get; set; }

    public IFileStore Folder(string name)
    {
        if (!_folders.TryGetValue(name, out var folder))
            _folders.Add(name, folder = new MemoryFileStore());
        return folder;
    }

    public bool Exists(string name) => Files.ContainsKey(name);

    public byte[] Read(string name) => Files[name];

    public void Write(string name, byte[] bytes)
    {
        Refuse();
        Files[name] = bytes[..Math.Min(bytes.Length, Room)];
        Changed?.Invoke(name);
        if (bytes.Length > Room)
            throw new IOException("No space left");
    }

    public void Append(string name, byte[] bytes) => Write(name, [.. Files.GetValueOrDefault(name) ?? [], .. bytes]);

    public void Rename(string name, string newName)
    {
        Refuse();
        Files[newName] = Files[name];
        Files.Remove(name);
        Changed?.Invoke(newName);
    }

    public void Delete(string name)
    {
        Refuse();
        Files.Remove(name);
    }

    /// <summary>Adds the files and folders of another store.</summary>
    public void CopyFrom(MemoryFileStore other)
    {
        foreach (var (name, bytes) in other.Files)
            Files.Add(name, bytes);
        foreach (var (name, folder) in other._folders)
            ((MemoryFileStore)Folder(name)).CopyFrom(folder);
    }

    public Task Begin(Action work)
        => _lastWork = Task.WhenAll(_lastWork, Disk).ContinueWith(_ => work(), default, TaskContinuationOptions.ExecuteSynchronously, TaskScheduler.Default);

    private void Refuse()
    {
        if (IsReadOnly)
            throw new UnauthorizedAccessException("Read-only");
    }
}
