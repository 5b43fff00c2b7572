/*
 * Reacts to the end of a battle, and only if it is won: it fires the level-complete sound and
 * starts the looping victory animation. Initialize subscribes, and the subscription ends with the
 * given lifetime.
 */
using Keepshore.Game.Characters;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Platform;

namespace Keepshore.Game.Battle.Islands;

/// <summary>Lets the soldiers cheer where they stand when the battle is won.</summary>
public sealed class VictoryCheer(SignalBus signals, GameConfig config, ICharactersController characters, Lifetime lifetime) : IInitializable
{
    public void Initialize() => signals.GetStream<SignalBattleComplete>().Where(static signal => signal.IsWin).Subscribe(_ =>
    {
        signals.Fire(new SignalPlaySoundFx(config.GetSoundData().soundLevelComplete));
        characters.StartPlayVictoryAnimationLoopPlayers();
    }).TiedTo(lifetime);
}
