namespace Keepshore.Game.Monetization.Offers;

/// <summary>One special offer: what it holds, when it comes and how long it stays.</summary>
public sealed class OfferVo
{
    public bool Enabled;
    public string Id = "";

    /// <summary>Offers of a category compete; the higher priority wins. Empty stands alone.</summary>
    public string CategoryId = "";
    public int Priority;
    public EOfferPeriodType PeriodType;
    public EOfferDurationType DurationType;

    /// <summary>In seconds; 0 has no timer.</summary>
    public int Duration;
    public string ProductId = "";
    public OfferProductCategoryVo[] Categories = [];
    public OfferInfoVo Info = new();
    public OfferTriggerVo Trigger = new();

    public bool HasTimer => Duration > 0;

    public bool HasDiscount => Info.Discount > 0;
}

/// <summary>How an offer is shown.</summary>
public sealed class OfferInfoVo
{
    public string Title = "";
    public string Description = "";

    /// <summary>In percent; 0 is none.</summary>
    public int Discount;
    public float ShowDelayS;
    public EOfferShowElements ShowElements;
    public string Style = "";
    public string ButtonIcon = "", ShopIcon = "", PopupIcon = "";
}

/// <summary>The things of one kind in an offer.</summary>
public sealed class OfferProductCategoryVo
{
    public EItemCategoryType Type;
    public OfferProductVo[] Products = [];
}

/// <summary>One thing of an offer, by its id.</summary>
public sealed class OfferProductVo
{
    public string Content = "";
    public int Value;
}

/// <summary>What brings an offer: a building and its level, or the number of a mission.</summary>
public sealed class OfferTriggerVo
{
    public EOfferTriggerType Type;
    public string Value1 = "";
    public string Value2 = "";
}

/// <summary>How long an offer lives: as its popup is open, until something of its category is bought, or for its time.</summary>
public enum EOfferDurationType : byte
{
    OneShot = 0,
    Permanent = 1,
    Temporary = 2,
}

public enum EOfferPeriodType : byte
{
    OneTime = 0,
}

/// <summary>Where an offer stands, besides its popup.</summary>
[Flags]
public enum EOfferShowElements : byte
{
    All = 1,
    Button = 2,
    Shop = 4,
}

public enum EOfferTriggerType : byte
{
    BuildingLevel = 0,
    MissionComplete = 1,
}

public enum EItemCategoryType : byte
{
    Custom = 0,
    Currency = 1,
    Item = 2,
    Skin = 3,
    LootCollection = 4,
}
