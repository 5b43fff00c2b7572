namespace Keepshore.Game.Monetization;

/// <summary>How long an offer lives: as its popup is open, until something of its category is bought, or for its time.</summary>
public enum EOfferDurationType : byte
{
    OneShot = 0,
    Permanent = 1,
    Temporary = 2,
}
