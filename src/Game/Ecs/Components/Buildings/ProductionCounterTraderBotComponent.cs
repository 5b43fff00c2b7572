/*
 * Makes the OcProductionCounterTraderBot of an entity available to systems through Data.
 */
using Keepshore.Game.Economy;

namespace Keepshore.Game.Ecs.Components.Buildings;

[Game(24)]
public sealed class ProductionCounterTraderBotComponent : DataComponent<OcProductionCounterTraderBot>;
