namespace Keepshore.Engine.Storage;

/// <summary>Runs work on files in the background, since many disks take longer than a frame.</summary>
public sealed class DiskJob(IFileStore files)
{
    private Task? _work;

    /// <summary>Whether there is work that <see cref="End"/> has not waited for yet.</summary>
    public bool IsBegun => _work is not null;

    /// <summary>Whether the work begun last is still running.</summary>
    public bool IsBusy => _work is { IsCompleted: false };

    public void Begin(Action work) => _work = files.Begin(work);

    /// <summary>Waits for the work begun last, and throws its exception if it failed.</summary>
    public void End()
    {
        var work = _work;
        _work = null;
        work?.GetAwaiter().GetResult();
    }
}
