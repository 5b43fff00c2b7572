namespace Keepshore.Game.Monetization;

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
