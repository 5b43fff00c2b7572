using Keepshore.Engine.Entities;

namespace Keepshore.Game.Ecs.Components.Buffs;

/// <summary>The effects that show the buff; disposing one ends it.</summary>
[Buff(8)]
public sealed class VfxComponent : IEntityComponent
{
    public List<IDisposable> List = [];
}
