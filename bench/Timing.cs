using System.Diagnostics;

namespace Keepshore.Bench;

/// <summary>How long the single turns of something took, in milliseconds, and what they left to the collector.</summary>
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

    /// <summary>Of one turn.</summary>
    public long Bytes { get; }

    public double Average => _times.Average();

    /// <summary>What only this share of the turns exceeds.</summary>
    public double Exceeded(double share) => _times[^((int)(_times.Length * share) + 1)];
}
