/*
 * Cuts a long battle down to its last fight, then lets that fight run until it is decided. Play
 * puts an army into the game data, travels, strengthens the hero, clears the way, sets the army
 * down before the court and wounds the chief. The army must be in the data before the level loads,
 * and the way is cleared before the fighters are moved. After that only the hero is steered,
 * towards the chief.
 */
using System.Numerics;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Battle.Targets;
using Keepshore.Game.Characters;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Inventory.Lessons;
using Keepshore.Game.Shell.Scenes;
using Keepshore.Playtest.Players;

namespace Keepshore.Playtest.Scenarios.Battle;

/// <summary>Shows the end of a battle: the last fight before a court, the fall of the chief and that of the keep.</summary>
internal sealed class FinaleScenario() : Scenario(PreparedGame.LateGame)
{
    /// <summary>
    /// The island counts from one, so the scenes get index 6. Lessons tells how often each of the
    /// hero's two tracks, damage and health, is raised.
    /// </summary>
    private const int Island = 7, Lessons = 7;

    /// <summary>Distance from the middle of the court at which the army begins, in metres.</summary>
    private const float StartDistance = 15;

    /// <summary>Share of his health that the chief has left, so that the fight is short.</summary>
    private const float HealthLeft = .25f;

    private static readonly ArmyTransferVo[] Army =
    [
        new() { BuildingId = "BuildingSquad1", SquadIndex = 11, Characters = [.. Enumerable.Repeat("SoldierGuard", 8)] },
        new() { BuildingId = "BuildingSquad2", SquadIndex = 11, Characters = [.. Enumerable.Repeat("ArcherWarden", 8)] },
        new() { BuildingId = "BuildingSquad3", SquadIndex = 9, Characters = [.. Enumerable.Repeat("HeavyPaladin", 4)] },
    ];

    protected override void Play()
    {
        Arrive(SceneNames.Home);
        Services.Get<IGameDataController>().CurrentGameData.ArmyTransfer = [.. Army];
        Scenes.SetCurrentLevelIndex(Island - 1);
        Scenes.LoadTravelLevel(Island - 1);
        Player.WaitUntil(() => Scenes.IsTravelLevel, "an island");
        Arrive(Scenes.GetLastLevelName);
        var (characters, battle) = (Services.Get<ICharactersController>(), Services.Get<IBattleController>());
        Player.WalkTo(0, -22);
        float court = Player.Loop.Scene.Find<CompleteLevelTriggerZone>()!.Transform.Position.Z;
        for (int i = 0; i < Lessons; i++)
        {
            Services.Get<IUpgradeSequenceController>().UpgradeCharacter(characters.PlayerMain!, EUpgradeSequenceType.Damage);
            Services.Get<IUpgradeSequenceController>().UpgradeCharacter(characters.PlayerMain!, EUpgradeSequenceType.Health);
        }
        foreach (var building in Services.Get<ITargetBuildingProvider>().GetNearestPriorityBuildings(isEnemy: true).ToList())
            building.ApplyDamage(new(building.MaxHealth, null), isBaseTarget: true);
        // Raiders more than 7.5 metres before the court fall, those nearer to it or beyond stay
        // for the fight. The list is copied first, since a death may change the collection while
        // it is read.
        foreach (var raider in characters.Enemies.Where(raider => raider.Transform.Position.Z < court - StartDistance / 2).ToList())
            raider.DeathSelf();
        // Sets up rows of seven, a metre apart: fighter 0 stands at x −3, 15 metres before the
        // court, and fighter 8 at x −2, 16 metres before it. A fighter without an agent stays
        // where he is.
        foreach (var (i, fighter) in characters.Players.Index())
            fighter.Agent?.Warp(new Vector3(i % 7 - 3, fighter.Transform.Position.Y, court - StartDistance - i / 7));
        Player.Wait(1);
        Shot("before");
        var chief = characters.Enemies.MaxBy(static raider => raider.MaxHealth)!;
        // Deals three quarters of his present health: 300 points if he has 400.
        chief.ApplyDamage(new(chief.Health.Value * (1 - HealthLeft), null), isBaseTarget: true);
        for (int i = 1; battle.Outcome == BattleOutcome.Open; i++)
        {
            // Each pass aims at the chief's present position, as he may have moved. The walk
            // breaks off when he falls or the battle is decided, so that the shots go on without
            // delay.
            if (characters.PlayerMain is { IsDeath: false } && !chief.IsGone)
                Player.WalkTo(chief.Transform.Position, near: 2, shouldStop: () => chief.IsGone || battle.Outcome != BattleOutcome.Open);
            Player.Wait(.4f);
            Shot($"fight-{i:00}");
        }
        for (int i = 1; i <= 6; i++)
        {
            Player.Wait(.5f);
            Shot($"victory-{i}");
        }
    }
}
