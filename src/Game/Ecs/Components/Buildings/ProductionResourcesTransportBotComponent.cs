/*
 * Holds an OcProductionTransporterBot, whose name differs from that of the component.
 */
using Keepshore.Game.Economy;

namespace Keepshore.Game.Ecs.Components.Buildings;

[Game(27)]
public sealed class ProductionResourcesTransportBotComponent : DataComponent<OcProductionTransporterBot>;
