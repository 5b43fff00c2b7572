using System.Diagnostics;

namespace Keepshore.Bench;

/// <summary>The durations of repeated runs of an action in milliseconds, and the memory that they allocate.</summary>
internal sealed class Timing
{
    private readonly double[] _times;

    public Timing(int runs, Action action)
    {
        _times = new double[runs];
        long bytes = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < runs; i++)
        {
            long start = Stopwatch.GetTimestamp();
            action();
            _times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        Bytes = (GC.GetAllocatedBytesForCurrentThread() - bytes) / runs;
        Array.Sort(_times);
    }

    /// <summary>Bytes allocated per run, on average.</summary>
    public long Bytes { get; }

    public double Average => _times.Average();

    /// <summary>Returns the duration that only this share of the runs exceeds.</summary>
    public double ExceededBy(double share) => _times[^((int)(_times.Length * share) + 1)];
}
