namespace Keepshore.Game.Shell.Signals;

/// <summary>Asks for an advert between two things.</summary>
public readonly record struct SignalShowInterstitial(string Place);
