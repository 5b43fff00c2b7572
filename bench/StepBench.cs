using BenchmarkDotNet.Attributes;

namespace Keepshore.Bench;

/// <summary>Measures one step of the engine on a busy island. It should take less than 1 ms and allocate nothing.</summary>
[InProcess]
[MemoryDiagnoser]
public class StepBench
{
    private readonly BusyIsland _island = new();

    [GlobalSetup]
    public void LetEverybodySetOut()
    {
        for (int i = 0; i < 1200; i++)
            _island.Loop.Step();
    }

    [Benchmark]
    public void Step() => _island.Loop.Step();
}
