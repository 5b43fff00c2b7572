namespace Keepshore.Game.Monetization;

/// <summary>One thing of an offer, by its id.</summary>
public sealed class OfferProductVo
{
    public string Content = "";
    public int Value;
}
