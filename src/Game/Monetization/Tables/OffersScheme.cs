namespace Keepshore.Game.Monetization.Tables;

/// <summary>A row of the offers. The one with an id opens an offer; those below without id add things to it.</summary>
public sealed class OffersScheme
{
    public bool Enabled;
    public string Offer_ID = "", Product_ID = "";
    public int Discount;

    public string Type = "";
    public string Content = "";
    public int Value;

    public string Title = "", Description = "";
    public float ShowDelayS;
    public EOfferShowElements ShowElements;
    public string Style = "";
    public string ButtonIcon = "", ShopIcon = "", PopupIcon = "";

    public EOfferTriggerType TriggerType;
    public string Value1 = "", Value2 = "";

    public EOfferPeriodType PeriodType;
    public EOfferDurationType DurationType;
    public int Duration;
    public string CategoryId = "";
    public int Priority;
}
