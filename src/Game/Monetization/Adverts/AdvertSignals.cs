using Keepshore.Game.Economy.Currencies;

namespace Keepshore.Game.Monetization.Adverts;

/// <summary>Asks for an advert between two things.</summary>
public readonly record struct SignalShowInterstitial(string Place);

/// <summary>Asks for a video that pays the player.</summary>
public readonly record struct SignalShowRewarded(string Place, CurrencyAmount Reward);
