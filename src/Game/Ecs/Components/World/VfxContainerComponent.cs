/*
 * Gives systems the VfxContainerView of a character's entity.
 */
using Keepshore.Engine.Entities;
using Keepshore.Game.Visuals;

namespace Keepshore.Game.Ecs.Components.World;

/// <summary>Where effects hang on a character.</summary>
[Game(61)]
public sealed class VfxContainerComponent : IEntityComponent
{
    public VfxContainerView Value = null!;

    /// <summary>
    /// Reads the object's name through Value, so Value must be assigned first.
    /// </summary>
    public override string ToString() => $"VfxContainer: {Value.Object.Name}";
}
