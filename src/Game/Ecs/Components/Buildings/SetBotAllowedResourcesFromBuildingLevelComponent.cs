/*
 * Refers to an entity's OcSetBotAllowedResourcesFromBuildingLevel and applies nothing to bots
 * itself.
 */
using Keepshore.Game.Economy;

namespace Keepshore.Game.Ecs.Components.Buildings;

[Game(39)]
public sealed class SetBotAllowedResourcesFromBuildingLevelComponent : DataComponent<OcSetBotAllowedResourcesFromBuildingLevel>;
