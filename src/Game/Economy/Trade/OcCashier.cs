using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Economy.Trade;

/// <summary>The place where customers of the counters pay.</summary>
public sealed class OcCashier : Role<OcCashier, CashierComponent>;

[Game(11)]
public sealed class CashierComponent : DataComponent<OcCashier>;
