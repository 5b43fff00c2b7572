using Keepshore.Engine.Entities;
using Keepshore.Engine.Entities.Marks;
using Keepshore.Game.Ecs;

namespace Keepshore.Game.Battle.Buffs;

[Buff(3)]
public sealed class BuffTypeComponent : IEntityComponent
{
    public EBuffType Value;
}

/// <summary>The buff is at work.</summary>
[Buff(5, 0)]
[Event(EventTarget.Any)]
public sealed class AppliedComponent : IEntityComponent;

/// <summary>How long the buff still lasts.</summary>
[Buff(4, 2)]
[Event(EventTarget.Self)]
public sealed class DurationComponent : IEntityComponent
{
    public float Seconds;
}

/// <summary>The buff comes from the save.</summary>
[Buff(9)]
public sealed class LoadedComponent : IEntityComponent
{
    public override string ToString() => "IsLoaded";
}

/// <summary>Marks the entity that listens to all buffs.</summary>
[Buff(6)]
[Unique]
public sealed class SingletonComponent : IEntityComponent;

/// <summary>The effects that show the buff; disposing one ends it.</summary>
[Buff(8)]
public sealed class VfxComponent : IEntityComponent
{
    public List<IDisposable> List = [];
}

/// <summary>The buff still needs its effects.</summary>
[Buff(7)]
public sealed class WaitVfxComponent : IEntityComponent;
