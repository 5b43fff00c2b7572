/*
 * Ties an OcBuildingInfo to its game entity, as component 5.
 */
using Keepshore.Game.Buildings;

namespace Keepshore.Game.Ecs.Components.Buildings;

[Game(5)]
public sealed class BuildingInfoComponent : DataComponent<OcBuildingInfo>;
