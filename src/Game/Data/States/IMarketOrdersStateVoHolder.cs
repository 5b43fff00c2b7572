using Keepshore.Game.Economy.Orders;

namespace Keepshore.Game.Data.States;

/// <summary>Keeps the part of the save about orders.</summary>
public interface IMarketOrdersStateVoHolder : IGameStateVoHolder
{
    MarketOrdersStateVo MarketOrders { get; }
}
