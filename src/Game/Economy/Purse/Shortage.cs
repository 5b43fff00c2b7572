using Keepshore.Game.Characters;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Flying;
using Keepshore.Game.Platform;

namespace Keepshore.Game.Economy.Purse;

/// <summary>Tells the player that he lacks what a mark requires: the missing amounts rise beside the hero, with a soft sound.</summary>
public sealed class Shortage(IMainPlayerProvider players, GameConfig config, SignalBus signals)
{
    /// <summary>Distance from the hero's feet to where the amounts start. There they cover neither him nor the plates of his mark.</summary>
    private static readonly Vector3 Beside = new(1.5f, .8f, 0);

    /// <param name="missing">If empty, only the sound is played.</param>
    public void Show(params IEnumerable<CurrencyAmount> missing)
    {
        if (players.PlayerMain is not { } hero)
            return;
        signals.Fire(new SignalPlaySoundFx(config.GetSoundData().soundMissing));
        foreach (var amount in missing)
            signals.Fire(SignalShowItemIndicator.Missing(amount, hero.GetIndicatorSpawnPoint() + Beside));
    }
}
