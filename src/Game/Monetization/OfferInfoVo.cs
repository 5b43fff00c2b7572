namespace Keepshore.Game.Monetization;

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
