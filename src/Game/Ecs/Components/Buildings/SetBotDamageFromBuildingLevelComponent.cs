/*
 * Refers to an entity's OcSetBotDamageFromBuildingLevel and leaves the damage change to other
 * code.
 */
using Keepshore.Game.Economy;

namespace Keepshore.Game.Ecs.Components.Buildings;

[Game(40)]
public sealed class SetBotDamageFromBuildingLevelComponent : DataComponent<OcSetBotDamageFromBuildingLevel>;
