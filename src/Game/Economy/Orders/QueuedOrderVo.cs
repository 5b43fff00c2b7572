namespace Keepshore.Game.Economy.Orders;

/// <summary>An order that is not drawn but given.</summary>
public sealed class QueuedOrderVo
{
    public OrderCurrencyVo[] required = [];
    public OrderCurrencyVo[] reward = [];
}
