/*
 * Declares two context attributes and sample components that use them. An attribute takes the
 * component's index in its context, followed by the indices of its listeners. A component in both
 * contexts has separate numbers in each, such as 5 in Forest and 1 in Harbour for FelledComponent.
 */
using Keepshore.Engine.Entities;
using Keepshore.Engine.Entities.Attributes;

namespace Keepshore.Engine.Tests.Entities.Sample;

/// <summary>
/// Numbers must not repeat within a context: here components take 0 to 5 and listeners 6 to 10.
/// </summary>
internal sealed class ForestAttribute(int index, params int[] listeners) : ContextAttribute(index, listeners);

internal sealed class HarbourAttribute(int index, params int[] listeners) : ContextAttribute(index, listeners);

[Forest(0)]
public sealed class NameComponent : IEntityComponent
{
    [PrimaryIndex]
    public string Value = "";
}

[Forest(1)]
public sealed class KindComponent : IEntityComponent
{
    [Index]
    public string Value = "";
}

/// <summary>
/// Two events need two listener indices, 6 and 7.
/// </summary>
[Forest(2, 6, 7)]
[Event(EventTarget.Self)]
[Event(EventTarget.Any)]
public sealed class HeightComponent : IEntityComponent
{
    public float Metres;
}

[Forest(3), Harbour(0)]
public sealed class FruitsComponent : IEntityComponent, IDisposable
{
    public List<string> Names = [];
    public int Weight;

    public int DisposeCount { get; private set; }

    /// <summary>
    /// Counts instead of setting a flag, so a second disposal can be seen.
    /// </summary>
    public void Dispose() => DisposeCount++;
}

[Forest(4, 8, 9)]
[Unique]
[Event(EventTarget.Any, Change.Removed, order: 10)]
[Event(EventTarget.Any, order: 20)]
public sealed class BloomingComponent : IEntityComponent;

[Forest(5, 10), Harbour(1, 2)]
[Event(EventTarget.Self)]
[Cleanup]
public sealed class FelledComponent : IEntityComponent;

[Harbour(3)]
[Cleanup]
public sealed class BerthComponent : IEntityComponent
{
    [PrimaryIndex]
    public int Number;

    [Index]
    public int Pier;
}
