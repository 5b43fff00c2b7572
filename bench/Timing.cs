using System.Diagnostics;

namespace Keepshore.Bench;

/// <summary>The duration of each run of an action in milliseconds, and its garbage.</summary>
internal sealed class Timing
{
    private readonly double[] _times;

    public Timing(int turns, Action turn)
    {
        _times = new double[turns];
        long bytes = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < turns; i++)
        {
            long start = Stopwatch.GetTimestamp();
            turn();
            _times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        Bytes = (GC.GetAllocatedBytesForCurrentThread() - bytes) / turns;
        Array.Sort(_times);
    }

    /// <summary>Garbage per run, in bytes.</summary>
    public long Bytes { get; }

    public double Average => _times.Average();

    /// <summary>Returns the duration that only this share of the runs exceeds.</summary>
    public double Exceeded(double share) => _times[^((int)(_times.Length * share) + 1)];
}
