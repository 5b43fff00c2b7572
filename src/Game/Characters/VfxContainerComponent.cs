using Keepshore.Engine.Entities;
using Keepshore.Game.Ecs;
using Keepshore.Game.Visuals.Effects;

namespace Keepshore.Game.Characters;

/// <summary>The object to which a character's effects are attached.</summary>
[Game(61)]
public sealed class VfxContainerComponent : IEntityComponent
{
    public VfxContainerView Value = null!;

    public override string ToString() => $"VfxContainer: {Value.Object.Name}";
}
