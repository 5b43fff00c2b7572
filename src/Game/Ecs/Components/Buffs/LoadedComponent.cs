using Keepshore.Engine.Entities;

namespace Keepshore.Game.Ecs.Components.Buffs;

/// <summary>The buff comes from the save.</summary>
[Buff(9)]
public sealed class LoadedComponent : IEntityComponent
{
    public override string ToString() => "IsLoaded";
}
