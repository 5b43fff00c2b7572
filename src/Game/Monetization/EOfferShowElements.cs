namespace Keepshore.Game.Monetization;

/// <summary>Where an offer stands, besides its popup.</summary>
[Flags]
public enum EOfferShowElements : byte
{
    All = 1,
    Button = 2,
    Shop = 4,
}
