/*
 * Ties an OcBuildingCharacterLevel to its game entity, as component 2.
 */
using Keepshore.Game.Characters;

namespace Keepshore.Game.Ecs.Components.Buildings;

[Game(2)]
public sealed class BuildingCharacterLevelComponent : DataComponent<OcBuildingCharacterLevel>;
