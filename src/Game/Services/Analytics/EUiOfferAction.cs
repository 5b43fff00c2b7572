namespace Keepshore.Game.Services.Analytics;

/// <summary>What has happened to an offered advert, from its appearance to the reward. Sent as a name.</summary>
public enum EUiOfferAction
{
    /// <summary>The offer is visible.</summary>
    show = 0,

    /// <summary>The player looks at the offer, but has not accepted it yet.</summary>
    click = 1,

    /// <summary>He has accepted the offer.</summary>
    claim = 2,

    /// <summary>He gets the reward.</summary>
    income = 3,
}
