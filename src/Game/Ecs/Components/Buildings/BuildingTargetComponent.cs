/*
 * Ties an OcBuildingTarget to its game entity, as component 7.
 */
using Keepshore.Game.Battle;

namespace Keepshore.Game.Ecs.Components.Buildings;

[Game(7)]
public sealed class BuildingTargetComponent : DataComponent<OcBuildingTarget>;
