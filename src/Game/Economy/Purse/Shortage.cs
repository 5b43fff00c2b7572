using Keepshore.Engine.Composition;
using Keepshore.Game.Characters;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Shell.Sounds;
using Keepshore.Game.Visuals.Flying;

namespace Keepshore.Game.Economy.Purse;

/// <summary>Answers the hero who stands on a mark and has not what it asks for: the missing amounts rise over his head, with a soft sound.</summary>
public sealed class Shortage(IMainPlayerProvider players, GameConfig config, SignalBus signals)
{
    /// <param name="missing">Empty where a sign beside the mark tells what it takes.</param>
    public void Tell(params IEnumerable<CurrencyAmount> missing)
    {
        if (players.PlayerMain is not { } hero)
            return;
        signals.Fire(new SignalPlaySoundFx(config.GetSoundData().soundMissing));
        foreach (var amount in missing)
            signals.Fire(SignalShowItemIndicator.Missing(amount, hero.GetIndicatorSpawnPoint()));
    }
}
