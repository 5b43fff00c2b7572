namespace Keepshore.Game.Economy.Orders;

/// <summary>How hard an order of the board is.</summary>
public enum EOrderGroupType : byte
{
    Simple = 0,
    Medium = 1,
    Hard = 2,
}
