/*
 * Identifies an entity that has an OcTradeTent and gives access to it.
 */
using Keepshore.Game.Economy;

namespace Keepshore.Game.Ecs.Components.Buildings;

[Game(43)]
public sealed class TradeTentComponent : DataComponent<OcTradeTent>;
