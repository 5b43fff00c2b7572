using Keepshore.Engine.Entities;
using Keepshore.Engine.Entities.Systems;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;
using Keepshore.Game.Platform;
using Keepshore.Game.Services.Pools;

namespace Keepshore.Game.Characters.Soldiers;

/// <summary>The building that restores the raiders of a camp for as long as it stands.</summary>
public sealed class OcSquadRepair : Role<OcSquadRepair, BuildingSquadRepair>
{
    public required Squad Squad { get; init; }

    /// <summary>Additional seconds before a raider returns while he is the only one missing.</summary>
    public float startDelay { get; init; } = 5;

    /// <summary>Seconds per returning raider.</summary>
    public float productionInterval { get; init; } = 2;

    /// <summary>Where the raiders appear; if left out, each one at his post.</summary>
    public SceneObject? SpawnPoint { get; init; }

    public ITemplate? VfxSpawnCharacter { get; init; }

    /// <summary>The raider who returns next.</summary>
    public Link<CharacterView> Next { get; set; }

    public float SecondsLeft { get; set; }
}

[Game(6)]
public sealed class BuildingSquadRepair : DataComponent<OcSquadRepair>;

/// <summary>Brings the fallen raiders of a camp back to life, one after the other.</summary>
public sealed class SquadRepairExecuteSystem(
    GameContext context, ICharactersController characters, PoolController pool, SignalBus signals, Clock clock) : IUpdateSystem
{
    private readonly Group<GameEntity> _repairs = context.GetGroup(GameMatcher.AllOf(GameMatcher.BuildingView, GameMatcher.BuildingSquadRepair)
        .AndNoneOf(GameMatcher.Destroyed));

    public void Update()
    {
        foreach (var entity in _repairs)
            Repair(entity.BuildingSquadRepair.Data);
    }

    private void Repair(OcSquadRepair repair)
    {
        if (repair.Next.Value is not { } next)
        {
            int missing = repair.Squad.CountFallen(out var first);
            if (missing > 0)
            {
                repair.Next = first;
                repair.SecondsLeft = repair.productionInterval + (missing == 1 ? repair.startDelay : 0);
            }
            return;
        }
        repair.SecondsLeft -= clock.UnscaledDelta;
        if (repair.SecondsLeft > 0)
            return;
        repair.Next = default;
        characters.RespawnCharacter(next, canBattle: true);
        if (repair.SpawnPoint is not { } door)
            return;
        // From there he walks to his post by himself.
        next.Agent?.Warp(door.Transform.Position);
        pool.ShowEffect(repair.VfxSpawnCharacter, door.Transform.Position);
        signals.Fire(new SignalPlaySoundFx(next.CharacterData.SoundUnitSpawn));
    }
}
