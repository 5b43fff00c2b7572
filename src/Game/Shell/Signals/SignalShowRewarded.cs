using Keepshore.Game.Economy;

namespace Keepshore.Game.Shell.Signals;

/// <summary>Asks for a video that pays the player.</summary>
public readonly record struct SignalShowRewarded(string Place, CurrencyAmount Reward);
