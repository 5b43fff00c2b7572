using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Ecs;
using Keepshore.Game.Platform;
using Keepshore.Game.Shell.Scenes;

namespace Keepshore.Game.Battle.Islands;

/// <summary>When the enemy's keep falls, destroys all raiders and their buildings. After the victory the soldiers cheer and then return to the landing.</summary>
public sealed class CastleMainDestroyController(
    SignalBus signals, GameConfig config, ISceneController scenes, ICharactersController characters, IBuildingsController buildings, TweenSystem tweens, Lifetime lifetime) : IInitializable
{
    /// <summary>Duration of the cheering, in seconds of real time.</summary>
    private const float CheerTime = 3;

    public void Initialize()
    {
        signals.GetStream<SignalBuildingCastleMainDestroy>().Subscribe(signal => Fall(signal.Entity)).TiedTo(lifetime);
        signals.GetStream<SignalBattleComplete>().Where(signal => signal.IsWin && scenes.IsTravelLevel).Subscribe(_ => Cheer()).TiedTo(lifetime);
    }

    private void Fall(GameEntity keep)
    {
        keep.Building.Object.IsActive = false;
        signals.Fire(new SignalPlaySoundFx(keep.CastleMainLevel.Data.SoundVictory));
        keep.IsDestroyed = true;
        foreach (var enemy in characters.Enemies)
            enemy.DeathSelf();
        buildings.DestroyAllEnemyBuildings();
    }

    private void Cheer()
    {
        signals.Fire(new SignalPlaySoundFx(config.GetSoundData().soundLevelComplete));
        characters.StartPlayVictoryAnimationLoopPlayers();
        tweens.RealDelay(CheerTime, Leave).TiedTo(lifetime);
    }

    /// <summary>Frees the soldiers: a squad that finds no enemy marches back to its starting point.</summary>
    private void Leave()
    {
        foreach (var soldier in characters.Players.Where(static soldier => !soldier.IsMainPlayer))
        {
            soldier.StopVictoryAnimationLoop();
            soldier.Agent?.IsStopped = false;
            soldier.EnableAi(true);
        }
    }
}
