using Keepshore.Engine.Cameras;
using Keepshore.Engine.Entities;
using Keepshore.Game.Buildings;

namespace Keepshore.Game.Ecs.Components.World;

/// <summary>While the hero stands in the zone, its camera shows the world.</summary>
[Game(64)]
public sealed class DynamicCameraZoneComponent : IEntityComponent
{
    public TriggerZone TriggerZone = null!;
    public VirtualCamera VirtualCamera = null!;
}
