/*
 * Refers to an entity's OcSetBotPurchaseMultFromBuildingLevel and computes no multiplier here.
 */
using Keepshore.Game.Economy;

namespace Keepshore.Game.Ecs.Components.Buildings;

[Game(41)]
public sealed class SetBotPurchaseMultFromBuildingLevelComponent : DataComponent<OcSetBotPurchaseMultFromBuildingLevel>;
