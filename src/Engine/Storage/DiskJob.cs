namespace Keepshore.Engine.Storage;

/// <summary>Work on files that the game does not wait for: many disks need longer than a frame.</summary>
public sealed class DiskJob(IFileStore files)
{
    private Task? _work;

    /// <summary>Something was begun that nobody has ended.</summary>
    public bool IsBegun => _work is not null;

    /// <summary>The disk still works on it.</summary>
    public bool IsBusy => _work is { IsCompleted: false };

    public void Begin(Action work) => _work = files.Begin(work);

    /// <summary>Waits for the disk, and throws what it refused.</summary>
    public void End()
    {
        var work = _work;
        _work = null;
        work?.GetAwaiter().GetResult();
    }
}
