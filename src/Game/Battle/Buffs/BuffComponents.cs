using Keepshore.Engine.Entities;
using Keepshore.Engine.Entities.Attributes;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Ecs;

namespace Keepshore.Game.Battle.Buffs;

[Buff(3)]
public sealed class BuffTypeComponent : IEntityComponent
{
    public EBuffType Value;
}

/// <summary>The buff is active.</summary>
[Buff(5, 0)]
[Event(EventTarget.Any)]
public sealed class AppliedComponent : IEntityComponent;

/// <summary>The remaining time of the buff.</summary>
[Buff(4, 2)]
[Event(EventTarget.Self)]
public sealed class DurationComponent : IEntityComponent
{
    public float Seconds;
}

/// <summary>The buff was restored from the save.</summary>
[Buff(9)]
public sealed class LoadedComponent : IEntityComponent
{
    public override string ToString() => "IsLoaded";
}

/// <summary>Marks the entity that is told of each buff that becomes active.</summary>
[Buff(6)]
[Unique]
public sealed class SingletonComponent : IEntityComponent;

/// <summary>The visible effects of the buff; disposing one removes it.</summary>
[Buff(8)]
public sealed class VfxComponent : IEntityComponent
{
    public List<IDisposable> List = [];
}

/// <summary>The buff still needs its visible effects.</summary>
[Buff(7)]
public sealed class WaitVfxComponent : IEntityComponent;
