/*
 * Connects an entity with its OcProductionSellerBot by way of the typed Data field.
 */
using Keepshore.Game.Economy;

namespace Keepshore.Game.Ecs.Components.Buildings;

[Game(28)]
public sealed class ProductionSellerBotComponent : DataComponent<OcProductionSellerBot>;
