using Keepshore.Game.Characters.Harvest;
using Keepshore.Game.Characters.Soldiers;
using Keepshore.Game.Characters.Targets;
using Keepshore.Game.Data;
using Keepshore.Game.Services.Scenes;

namespace Keepshore.Game.Characters;

/// <summary>Starts the characters of a level, lists them, and handles their deaths.</summary>
public interface ICharactersController : IMainPlayerProvider
{
    Observable<CharacterView> OnRespawnMainCharacter { get; }

    Observable<CharacterView> OnCreateCharacter { get; }

    /// <summary>Fires after the death animation, before the character's object is removed or switched off.</summary>
    Observable<CharacterView> OnDeathCharacter { get; }

    /// <summary>Fires for each piece that lands on the hero's back, even after the hero was replaced.</summary>
    Observable<CurrencyAmount> OnStack { get; }

    ISceneController SceneController { get; }

    IReadOnlyList<CharacterView> Enemies { get; }

    /// <summary>The hero and his soldiers.</summary>
    IReadOnlyList<CharacterView> Players { get; }

    IReadOnlyList<CharacterView> Bots { get; }

    /// <summary>Creates the hero, then starts the characters placed in the level.</summary>
    void CreateCharactersFromSceneData();

    /// <summary>Creates a character that is only shown in a window.</summary>
    CharacterView? CreateCharacterFor3dView(string id, SceneObject root, Vector3 spawnPosition);

    /// <summary>Creates a copy of the hero, in one of his skins, that is only shown in a window.</summary>
    CharacterView? CreateCharacterMainFor3dView(string templateName, SceneObject root, Vector3 spawnPosition);

    /// <summary>Creates the hero, and removes the old one if there is one.</summary>
    CharacterView SpawnMainPlayer(Template<CharacterView> characterTemplate);

    void RespawnMainCharacter();

    /// <summary>Returns the hero's starting point: his marker in the level, or another point that replaces it from a certain level of a building on.</summary>
    Vector3 GetPlayerMainSpawnPoint();

    /// <summary>Puts the hero back on the ground after the ground has changed.</summary>
    void ReapplyMainPlayerNavmeshPosition();

    /// <summary>Shows or hides the hero. Zones still detect a hidden hero.</summary>
    void ShowPlayerMain(bool value);

    /// <summary>Whether the hero is near enough to see and hear what happens at this position. True when there is no hero.</summary>
    bool CheckPlayerMainDistancePosition(Vector3 position);

    /// <summary>Returns the amount that the hero carries on his back.</summary>
    long GetStackAmount(CurrencyData currency);

    /// <summary>Returns the characters that this side attacks.</summary>
    IReadOnlyList<CharacterView> GetTargets(bool isEnemy);

    IReadOnlyList<CharacterView> GetCharactersEnemyInSquad(Squad squad);

    /// <summary>Places a character, starts it if it is new, and lists it.</summary>
    /// <param name="spendResources">Whether the player pays its price.</param>
    void AddCharacterInLogic(CharacterView characterView, Vector3 position, bool spendResources);

    void RemoveCharacterFromLogic(CharacterView characterView);

    /// <summary>Takes a character out of the game, with his place in his squad. What a carrier has on loan goes back.</summary>
    void Remove(CharacterView character);

    /// <summary>Requests a bot, which is created a little later.</summary>
    /// <param name="completeSpawn">Gets the bot, or null if there is no such kind.</param>
    void SpawnCharacterBot(string id, SceneObject spawnPoint, Action<CharacterView?>? completeSpawn);

    /// <summary>Brings a fallen character back to life at its post.</summary>
    void RespawnCharacter(CharacterView characterView, bool canBattle);

    void ActivateAllEnemies();

    void KillAllEnemies();

    /// <summary>Ends the battle with a victory when no enemy and no destructible enemy building is left.</summary>
    void CheckBattleComplete();

    /// <summary>Reports a camp to the analytics when it has no raider left and no building that restores it.</summary>
    void CheckSquadDefeated(Squad? squad, bool isEnemy);

    void StartPlayVictoryAnimationLoopPlayers();

    void DisableCharacterLogic(CharacterView characterView, bool removeFromLists);

    void EnableCharacterLogic(CharacterView characterView, bool addToLists);

    void DisableAnimators(CharacterView characterView);

    /// <summary>Lets a character act, or pauses it where it stands.</summary>
    /// <param name="value">Whether the character acts.</param>
    void PauseAi(CharacterView characterView, bool value);

    /// <summary>Stops a bot and makes it wave, or sends it back to work.</summary>
    void ShowBotsWaving(bool value, CharacterView botCharacterView);

    CollectedResource? GetNearestMiningResource(Vector3 position);

    CollectedResource? GetNearestMiningResourceByAngleRange(Vector3 position, Vector3 forward, float range, float angleRange);

    /// <summary>Returns all destructible buildings of one side, in no particular order.</summary>
    /// <param name="position">Has no effect.</param>
    IReadOnlyList<OcBuildingTarget> GetNearestBuildings(Vector3 position, bool isEnemy);

    /// <summary>Returns the buildings of one side that are attacked first.</summary>
    IReadOnlyList<OcBuildingTarget> GetNearestPriorityBuildings(bool isEnemy);
}

/// <summary>Provides the hero.</summary>
public interface IMainPlayerProvider
{
    /// <summary>
    /// The hero; null until the level is built, and from the end of his death animation until he returns. A new skin and a return create a new hero.
    /// </summary>
    CharacterView? PlayerMain { get; }
}
