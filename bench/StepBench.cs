using BenchmarkDotNet.Attributes;

namespace Keepshore.Bench;

/// <summary>One step of the engine in a busy town: to stay under 1 ms and to allocate nothing.</summary>
[InProcess]
[MemoryDiagnoser]
public class StepBench
{
    private readonly Town _town = new();

    [GlobalSetup]
    public void LetEverybodySetOut()
    {
        for (int i = 0; i < 1200; i++)
            _town.Loop.Step();
    }

    [Benchmark]
    public void Step() => _town.Loop.Step();
}
