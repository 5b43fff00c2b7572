/*
 * Gives systems the OcOpenIsland behind an entity, held by reference in Data.
 */
using Keepshore.Game.Buildings;

namespace Keepshore.Game.Ecs.Components.Buildings;

[Game(19)]
public sealed class OpenIslandComponent : DataComponent<OcOpenIsland>;
