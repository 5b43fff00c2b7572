using Keepshore.Game.Ecs.Components.World;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Buildings;

/// <summary>A zone with a camera of its own.</summary>
public sealed class OcDynamicCameraZone : ObjectComponent<DynamicCameraZoneComponent>;
