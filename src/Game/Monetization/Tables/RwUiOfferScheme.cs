namespace Keepshore.Game.Monetization.Tables;

/// <summary>How a currency is shown when it is offered for an advert.</summary>
public sealed class RwUiOfferScheme
{
    public string SRCurrency = "";
    public string SRIcon = "";
    public string SRCaption = "";
}
