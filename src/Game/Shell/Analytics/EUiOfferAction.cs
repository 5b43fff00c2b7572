namespace Keepshore.Game.Shell.Analytics;

/// <summary>What the player did with an offered advert. The names are sent.</summary>
public enum EUiOfferAction { show = 0, click = 1, claim = 2, income = 3 }
