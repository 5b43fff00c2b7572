namespace Keepshore.Game.Monetization;

/// <summary>One offer of the shop, as its table row says.</summary>
public sealed class OfferVo
{
    public string Id = "";
}
