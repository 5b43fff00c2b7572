/*
 * Ties an OcSquadRepair to its game entity, as component 6.
 */
using Keepshore.Game.Characters;

namespace Keepshore.Game.Ecs.Components.Buildings;

[Game(6)]
public sealed class BuildingSquadRepair : DataComponent<OcSquadRepair>;
