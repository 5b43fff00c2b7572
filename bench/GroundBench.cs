using System.Numerics;
using BenchmarkDotNet.Attributes;

namespace Keepshore.Bench;

/// <summary>What the ground costs: lengths of 20 × 12 ways to stay under 1 ms, a rebuild of 100 m × 100 m under 10 ms.</summary>
[InProcess]
[MemoryDiagnoser]
public class GroundBench
{
    private readonly Town _town = new(people: 0, tweens: 0);
    private Vector3[] _soldiers = [];
    private Vector3[] _targets = [];

    [GlobalSetup]
    public void PlaceEverybody()
    {
        _soldiers = [.. Enumerable.Range(0, 20).Select(_ => _town.AnyGround())];
        _targets = [.. Enumerable.Range(0, 12).Select(_ => _town.AnyGround())];
    }

    [Benchmark]
    public float PathLengths()
    {
        float sum = 0;
        foreach (var from in _soldiers)
        {
            foreach (var to in _targets)
                sum += _town.Loop.Navigation.PathLength(from, to) ?? 0;
        }
        return sum;
    }

    [Benchmark]
    public void Rebuild() => _town.Loop.Navigation.RebuildNow();

    [Benchmark]
    public float PathLengthsOnNewGround()
    {
        _town.Loop.Navigation.RebuildNow();
        return PathLengths();
    }
}
