/*
 * Holds the OcProductionResourcesBot of an entity; Data must be set before reading.
 */
using Keepshore.Game.Economy;

namespace Keepshore.Game.Ecs.Components.Buildings;

[Game(26)]
public sealed class ProductionResourcesBotComponent : DataComponent<OcProductionResourcesBot>;
