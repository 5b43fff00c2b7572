using Keepshore.Game.Characters.Indicators;

namespace Keepshore.Game.Monetization.Offers;

/// <summary>A special offer: its contents, when it starts and how long it lasts.</summary>
public sealed class OfferVo
{
    public bool Enabled;
    public string Id = "";

    /// <summary>In each category, only the offer with the highest priority is shown. Offers without a category are independent.</summary>
    public string CategoryId = "";
    public int Priority;
    public EOfferDurationType DurationType;

    /// <summary>Duration of a temporary offer, in seconds.</summary>
    public int Duration;
    public string ProductId = "";
    public OfferProductCategoryVo[] Categories = [];
    public OfferInfoVo Info = new();
    public OfferTriggerVo Trigger = new();

    public bool HasTimer => Duration > 0;
    public bool HasDiscount => Info.Discount > 0;
}

/// <summary>Appearance of an offer.</summary>
public sealed class OfferInfoVo
{
    public string Title = "";
    public string Description = "";

    /// <summary>Discount in percent; none when 0.</summary>
    public int Discount;
    public float ShowDelayS;
    public EOfferShowElements ShowElements;
    public string Style = "";
    public string ButtonIcon = "", ShopIcon = "", PopupIcon = "";
}

/// <summary>The products of one kind in an offer.</summary>
public sealed class OfferProductCategoryVo
{
    public EItemCategoryType Type;
    public OfferProductVo[] Products = [];
}

/// <summary>One product of an offer: its id and its amount. That of a currency is a multiple of the base amount at the player's level.</summary>
public sealed class OfferProductVo
{
    public string Content = "";
    public int Value;
}

/// <summary>Event that starts an offer: a building and its level, or the number of a goal.</summary>
public sealed class OfferTriggerVo
{
    public EOfferTriggerType Type;
    public string Value1 = "";
    public string Value2 = "";
}

/// <summary>How long an offer lasts: until its popup closes, until it or another one of its category is bought, or for a limited time.</summary>
public enum EOfferDurationType : byte
{
    OneShot = 0,
    Permanent = 1,
    Temporary = 2,
}

/// <summary>Places where an offer is shown, in addition to its popup.</summary>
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
