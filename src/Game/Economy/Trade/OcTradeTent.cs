using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Economy.Trade;

/// <summary>A tent where customers queue for goods.</summary>
public sealed class OcTradeTent : Role<OcTradeTent, TradeTentComponent>;

[Game(43)]
public sealed class TradeTentComponent : DataComponent<OcTradeTent>;
