/*
 * Ties an OcCashier to its game entity through DataComponent.
 */
using Keepshore.Game.Economy;

namespace Keepshore.Game.Ecs.Components.Buildings;

[Game(11)]
public sealed class CashierComponent : DataComponent<OcCashier>;
