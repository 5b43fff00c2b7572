namespace Keepshore.Game.Monetization;

/// <summary>What brings an offer: a building and its level, or the number of a mission.</summary>
public sealed class OfferTriggerVo
{
    public EOfferTriggerType Type;
    public string Value1 = "";
    public string Value2 = "";
}
