using System.Numerics;
using Keepshore.Engine.Objects;
using Keepshore.Game.Battle.Targets;
using Keepshore.Game.Characters.Soldiers;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Harvest;
using Keepshore.Game.Shell.Scenes;
using R3;

namespace Keepshore.Game.Characters;

/// <summary>Brings the characters of a level to life, knows them all, and answers their deaths.</summary>
public interface ICharactersController : IMainPlayerProvider
{
    Observable<CharacterView> OnRespawnMainCharacter { get; }

    Observable<CharacterView> OnCreateCharacter { get; }

    /// <summary>Before the character's object goes.</summary>
    Observable<CharacterView> OnDeathCharacter { get; }

    /// <summary>What lands on the back of the hero, whichever hero that is.</summary>
    Observable<CurrencyAmount> OnStack { get; }

    ISceneController SceneController { get; }

    IReadOnlyList<CharacterView> Enemies { get; }

    /// <summary>The hero and his soldiers.</summary>
    IReadOnlyList<CharacterView> Players { get; }

    IReadOnlyList<CharacterView> Bots { get; }

    /// <summary>Lets everybody placed in the level begin, the hero first.</summary>
    void CreateCharactersFromSceneData();

    /// <summary>A copy of a kind of character for a window.</summary>
    CharacterView? CreateCharacterFor3dView(string id, SceneObject root, Vector3 spawnPosition);

    /// <summary>A copy of a hero for a window.</summary>
    CharacterView? CreateCharacterMainFor3dView(string templateName, SceneObject root, Vector3 spawnPosition);

    /// <summary>Replaces the hero.</summary>
    /// <param name="staysInPlace">The new one stands where the old one stood, if there was one, and not where heroes land.</param>
    CharacterView SpawnMainPlayer(Template<CharacterView> characterTemplate, bool staysInPlace = false);

    void RespawnMainCharacter();

    Vector3 GetPlayerMainSpawnPoint();

    /// <summary>Puts the hero back on the ground after it changed.</summary>
    void ReapplyMainPlayerNavmeshPosition();

    /// <summary>Only his look comes and goes: he stays in his place and in its zones.</summary>
    void ShowPlayerMain(bool value);

    /// <summary>Whether the hero is near enough to hear something, or there is none.</summary>
    bool CheckPlayerMainDistancePosition(Vector3 position);

    long GetStackAmount(CurrencyData currency);

    /// <summary>Whom a character of this side attacks.</summary>
    IReadOnlyList<CharacterView> GetTargets(bool isEnemy);

    IReadOnlyList<CharacterView> GetCharactersEnemyInSquad(Squad squad);

    /// <summary>Lets a character join its side, for its price or for nothing.</summary>
    void AddCharacterInLogic(CharacterView characterView, Vector3 position, bool spendResources);

    void RemoveCharacterFromLogic(CharacterView characterView);

    /// <summary>Asks for a bot; it comes a little later.</summary>
    /// <param name="isAtWork">It comes in the next step, and where it first wants to go: it was there before the player saw the level.</param>
    void SpawnCharacterBot(string id, SceneObject spawnPoint, Action<CharacterView?>? completeSpawn, bool isAtWork = false);

    /// <summary>Brings a fallen character back to where it belongs.</summary>
    void RespawnCharacter(CharacterView characterView, bool canBattle);

    void ActivateAllEnemies();

    void KillAllEnemies();

    /// <summary>The battle is won when no enemy and no building of theirs stands.</summary>
    void CheckBattleComplete();

    void CheckSquadDefeated(Squad? squad, bool isEnemy);

    void StartPlayVictoryAnimationLoopPlayers();

    void DisableCharacterLogic(CharacterView characterView, bool removeFromLists);

    void EnableCharacterLogic(CharacterView characterView, bool addToLists);

    void DisableAnimators(CharacterView characterView);

    /// <summary>Lets a character act, or holds him where he stands.</summary>
    /// <param name="value">He acts.</param>
    void PauseAi(CharacterView characterView, bool value);

    void ShowBotsWaving(bool value, CharacterView botCharacterView);

    CollectedResource? GetNearestMiningResource(Vector3 position);

    CollectedResource? GetNearestMiningResourceByAngleRange(Vector3 position, Vector3 forward, float range, float angleRange);

    IReadOnlyList<OcBuildingTarget> GetNearestBuildings(Vector3 position, bool isEnemy);

    IReadOnlyList<OcBuildingTarget> GetNearestPriorityBuildings(bool isEnemy);
}

/// <summary>Knows the hero.</summary>
public interface IMainPlayerProvider
{
    /// <summary>None before the level is built. A new skin or a new life makes another hero.</summary>
    CharacterView? PlayerMain { get; }
}
