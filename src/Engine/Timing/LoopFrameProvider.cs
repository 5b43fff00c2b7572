/*
 * Moves each registered item on once per Run, in order of registration, until it reports its end.
 */
using R3;

namespace Keepshore.Engine.Timing;

/// <summary>Drives the streams that emit in every step. What they call a frame is a step.</summary>
public sealed class LoopFrameProvider : FrameProvider
{
    private readonly List<IFrameRunnerWorkItem?> _items = [];
    private long _step;

    internal Action<object, Exception>? OnFault { get; set; }

    public override long GetFrameCount() => _step;

    public override void Register(IFrameRunnerWorkItem callback) => _items.Add(callback);

    internal void Run(long step)
    {
        _step = step;
        // Items that a callback registers during the loop lie beyond this count and wait for the
        // next run.
        int count = _items.Count;
        for (int i = 0; i < count; i++)
        {
            if (_items[i] is { } item && !MoveNext(item))
                _items[i] = null;
        }
        _items.RemoveAll(static item => item is null);
    }

    private bool MoveNext(IFrameRunnerWorkItem item)
    {
        try
        {
            return item.MoveNext(_step);
        }
        catch (Exception e) when (OnFault is not null)
        {
            OnFault(item, e);
            // A failed item stays registered and is tried again in the next run.
            return true;
        }
    }
}
