namespace Keepshore.Game.Economy.Tables;

/// <summary>
/// A row of the market orders, with nine groups of columns side by side. A group's first column opens an entry;
/// rows below with that column empty continue it.
/// </summary>
public sealed class OrderScheme
{
    /// <summary>From this player level on, each group draws among these size numbers.</summary>
    public int Level;
    public string SimpleOrders = "";
    public int OrderChanceSimple;
    public string MediumOrders = "";
    public int OrderChanceMedium;
    public string HardOrders = "";
    public int OrderChanceHard;

    public string OrdersChain = "";

    /// <summary>Group and size number, such as Medium2.</summary>
    public string OrderTypeReward = "";
    public int CurrencyTier;
    public float MinOrderSize, MaxOrderSize;
    public string WeightSlot1 = "", WeightSlot2 = "", WeightSlot3 = "", WeightSlot4 = "";

    public string RewardTier = "";
    public string MonetaryId = "";
    public float MonetaryMutMin, MonetaryMutMax;
    public string XpId = "";
    public float XPMultMin, XPMultMax;

    public int ExpLevel, XPBase;

    public string OrderCurrency = "";

    public string SettingKey = "", SettingValue = "";

    public int QueueOrder;
    public string QueueRequired = "";
    public int QueueRequiredAmount;
    public string QueueReward = "";
    public int QueueRewardAmount;

    public int AddOrdersCount;
    public string BuildingId = "";
}
