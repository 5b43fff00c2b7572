using Keepshore.Game.Economy;

namespace Keepshore.Game.Data.States;

public interface IMarketOrdersStateVoHolder : IGameStateVoHolder
{
    MarketOrdersStateVo MarketOrders { get; }
}
