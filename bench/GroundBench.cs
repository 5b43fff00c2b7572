using System.Numerics;
using BenchmarkDotNet.Attributes;
using Keepshore.Engine.Navigation;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Triggers;

namespace Keepshore.Bench;

/// <summary>
/// Measures the ground of an island 100 m across: the lengths of 20 × 12 paths, the change when a house appears or disappears, and this change together
/// with the next step and all lengths on the new ground.
/// </summary>
[InProcess]
[MemoryDiagnoser]
public class GroundBench
{
    private readonly BusyIsland _island = new(people: 0, tweens: 0);
    private readonly SceneObject _house = new("House", new Obstacle(Shape.Box(new Vector3(4, 3, 4))));
    private Vector3[] _soldiers = [];
    private Vector3[] _targets = [];

    [GlobalSetup]
    public void PlaceEverybody()
    {
        _soldiers = [.. Enumerable.Range(0, 20).Select(_ => _island.RandomGround())];
        _targets = [.. Enumerable.Range(0, 12).Select(_ => _island.RandomGround())];
        _island.Loop.Scene.Add(_house);
        // The lengths are calculated over several steps.
        for (int i = 0; i < 100; i++)
        {
            _island.Loop.Step();
            PathLengths();
        }
    }

    [Benchmark]
    public float PathLengths()
    {
        float sum = 0;
        foreach (var from in _soldiers)
        {
            foreach (var to in _targets)
                sum += _island.Loop.Navigation.PathLength(from, to) ?? 0;
        }
        return sum;
    }

    [Benchmark]
    public void ToggleHouse()
    {
        _house.IsActive = !_house.IsActive;
        _island.Loop.Navigation.RebuildNow();
    }

    [Benchmark]
    public float PathLengthsOnNewGround()
    {
        ToggleHouse();
        _island.Loop.Step();
        return PathLengths();
    }
}
