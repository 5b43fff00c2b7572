/*
 * Connects an entity with its OcProductionTraderBot, separately from the counter trader's
 * component.
 */
using Keepshore.Game.Economy;

namespace Keepshore.Game.Ecs.Components.Buildings;

[Game(29)]
public sealed class ProductionTraderBotComponent : DataComponent<OcProductionTraderBot>;
