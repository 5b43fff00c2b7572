/*
 * Attaches an OcOverrideInteractiveObjects to an entity; whoever adds it must set Data.
 */
using Keepshore.Game.Buildings;

namespace Keepshore.Game.Ecs.Components.Buildings;

[Game(20)]
public sealed class OverrideInteractiveObjectsComponent : DataComponent<OcOverrideInteractiveObjects>;
