namespace Keepshore.Game.Monetization;

/// <summary>The things of one kind in an offer.</summary>
public sealed class OfferProductCategoryVo
{
    public EItemCategoryType Type;
    public OfferProductVo[] Products = [];
}
