using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Construction;
using Keepshore.Game.Ecs;
using Keepshore.Game.Platform;

namespace Keepshore.Game.Battle.Islands;

/// <summary>
/// When the enemy's keep falls, destroys all raiders and their buildings. The battle is won with the last of them
/// (<see cref="ICharactersController.CheckBattleComplete"/>). The soldiers cheer where they stand.
/// </summary>
public sealed class CastleMainDestroyController(
    SignalBus signals, ICharactersController characters, IBuildingsController buildings, Lifetime lifetime) : IInitializable
{
    public void Initialize() => signals.GetStream<SignalBuildingCastleMainDestroy>().Subscribe(signal => Fall(signal.Entity)).TiedTo(lifetime);

    private void Fall(GameEntity keep)
    {
        keep.Building.Object.IsActive = false;
        signals.Fire(new SignalPlaySoundFx(keep.CastleMainLevel.Data.SoundVictory));
        characters.StartPlayVictoryAnimationLoopPlayers();
        keep.IsDestroyed = true;
        foreach (var enemy in characters.Enemies)
            enemy.DeathSelf();
        buildings.DestroyAllEnemyBuildings();
    }
}
