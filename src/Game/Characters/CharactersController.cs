using System.Numerics;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Entities;
using Keepshore.Engine.Objects;
using Keepshore.Game.Battle;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Battle.Targets;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters.Hero;
using Keepshore.Game.Characters.Soldiers;
using Keepshore.Game.Characters.Workers;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Harvest;
using Keepshore.Game.Ecs;
using Keepshore.Game.Shell.Analytics;
using Keepshore.Game.Shell.Pools;
using Keepshore.Game.Shell.Scenes;
using Keepshore.Game.Shell.Sounds;
using Keepshore.Game.Visuals.Clips;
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
    CharacterView SpawnMainPlayer(Template<CharacterView> characterTemplate);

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
    void SpawnCharacterBot(string id, SceneObject spawnPoint, Action<CharacterView?>? completeSpawn);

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

    /// <summary>Lets a character's graph run, or holds it.</summary>
    void PauseAi(CharacterView characterView, bool value);

    void ShowBotsWaving(bool value, CharacterView botCharacterView);

    CollectedResource? GetNearestMiningResource(Vector3 position);

    CollectedResource? GetNearestMiningResourceByAngleRange(Vector3 position, Vector3 forward, float range, float angleRange);

    /// <summary>The nearest building of this side by way.</summary>
    OcBuildingTarget? GetNearestBuilding(Vector3 position, bool isEnemy);

    IReadOnlyList<OcBuildingTarget> GetNearestBuildings(Vector3 position, bool isEnemy);

    OcBuildingTarget? GetNearestPriorityBuilding(Vector3 position, bool isEnemy);

    IReadOnlyList<OcBuildingTarget> GetNearestPriorityBuildings(bool isEnemy);
}

/// <inheritdoc cref="ICharactersController"/>
public sealed class CharactersController : ICharactersController, IInitializable, ITickable, ISceneDataLoad, ISetLoadedData
{
    /// <summary>Within it the hero hears what is spent.</summary>
    private const float MAX_PLAYER_MAIN_ACTIVITY_DISTANCE = 15;

    private readonly CharacterServices _services;
    private readonly SignalBus _signals;
    private readonly GameConfig _config;
    private readonly ICurrencyController _currency;
    private readonly PoolController _pool;
    private readonly ICharacterFactory _factory;
    private readonly ITargetBuildingProvider _buildings;
    private readonly ICollectedResourceController _resources;
    private readonly IBattleController _battle;
    private readonly Lifetime _lifetime;
    private readonly Scene _scene;
    private readonly BotSpawnQueue _botQueue;
    private readonly FriendHelp _friendHelp;
    private readonly Group<GameEntity> _squadRepairs;
    private readonly Subject<CharacterView> _onCreateCharacter = new();
    private readonly Subject<CharacterView> _onDeathCharacter = new();
    private readonly Subject<CharacterView> _onRespawnMainCharacter = new();
    private readonly Subject<CurrencyAmount> _onStack = new();
    private readonly List<CharacterView> _enemies = [];
    private readonly List<CharacterView> _players = [];
    private readonly List<CharacterView> _bots = [];
    private SceneLoadedDto _sceneData = new();
    private GameDataVo _save = new();
    private Link<CharacterView> _playerMain;
    private Vector3 _mainPlayerSpawnPoint;

    public CharactersController(
        CharacterServices services, ISceneController scenes, GameConfig config, ICurrencyController currency, PoolController pool, ICharacterFactory factory,
        ITargetBuildingProvider buildings, ICollectedResourceController resources, IBattleController battle, Lifetime lifetime, Scene scene)
    {
        (_services, _signals, SceneController, _config, _currency, _pool) = (services, services.Signals, scenes, config, currency, pool);
        (_factory, _buildings, _resources, _battle, _lifetime, _scene) = (factory, buildings, resources, battle, lifetime, scene);
        _botQueue = new BotSpawnQueue(services.Clock, SpawnBot);
        _friendHelp = new FriendHelp(services);
        _squadRepairs = services.Game.GetGroup(GameMatcher.AllOf(GameMatcher.BuildingSquadRepair).AndNoneOf(GameMatcher.Destroyed));
    }

    public Observable<CharacterView> OnRespawnMainCharacter => _onRespawnMainCharacter;

    public Observable<CharacterView> OnCreateCharacter => _onCreateCharacter;

    public Observable<CharacterView> OnDeathCharacter => _onDeathCharacter;

    public Observable<CurrencyAmount> OnStack => _onStack;

    public ISceneController SceneController { get; }

    public IReadOnlyList<CharacterView> Enemies => _enemies;

    public IReadOnlyList<CharacterView> Players => _players;

    public IReadOnlyList<CharacterView> Bots => _bots;

    public CharacterView? PlayerMain => _playerMain.Value;

    private string PlayerMainSkinName => _save.PlayerMainSkinName ?? "";

    public void Initialize()
    {
        _signals.GetStream<SignalCharacterDeath>().Subscribe(OnDeath).TiedTo(_lifetime);
        _signals.GetStream<SignalBuildingDestroyComplete>().Subscribe(_ => CheckBattleComplete()).TiedTo(_lifetime);
    }

    public void SetSceneData(SceneLoadedDto sceneData) => _sceneData = sceneData;

    public void SetLoadedData(GameDataVo data, bool useDefaultData) => _save = data;

    public void Tick() => _botQueue.Tick();

    public void CreateCharactersFromSceneData()
    {
        if (_sceneData.characters.Find(static character => character.IsMainPlayer) is { } mark)
        {
            _mainPlayerSpawnPoint = mark.Transform.Position;
            _pool.DestroyCharacter(mark);
        }
        else
        {
            _services.Log.Error($"[{nameof(CharactersController)}] {SceneController.GetLastLevelName} has no place for the hero");
        }
        if (GetPlayerMainTemplate() is { } template)
            _services.Log.Guard(_ => SpawnMainPlayer(template), template.Name);
        ThinOut();
        foreach (var character in _sceneData.characters)
        {
            if (!character.IsGone)
                BeginOrLeaveOut(character);
        }
    }

    public CharacterView? CreateCharacterFor3dView(string id, SceneObject root, Vector3 spawnPosition)
    {
        if (_config.GetCharactersTemplateById(id) is { } template)
            return CreateFor3dView(template, root, spawnPosition);
        _services.Log.Error($"[{nameof(CharactersController)}] CreateCharacterFor3dView error not found for id = {id}");
        return null;
    }

    public CharacterView? CreateCharacterMainFor3dView(string templateName, SceneObject root, Vector3 spawnPosition)
    {
        if (_config.GetCharacterMainTemplateByName(templateName) is { } template)
            return CreateFor3dView(template, root, spawnPosition);
        _services.Log.Error($"[{nameof(CharactersController)}] CreateCharacterMainFor3dView error not found for prefabName = {templateName}");
        return null;
    }

    public CharacterView SpawnMainPlayer(Template<CharacterView> characterTemplate)
    {
        if (PlayerMain is { } former)
        {
            RemoveCharacterFromLogic(former);
            _pool.DestroyCharacter(former);
        }
        var place = GetPlayerMainSpawnPoint();
        _services.Helper.HasPositionOnNavMesh(place, out place);
        var hero = Begin(Spawn(characterTemplate, place), leader: null);
        _playerMain = hero;
        Enlist(hero, _players);
        hero.OnStack.Subscribe(_onStack.OnNext).TiedTo(hero);
        Announce(hero);
        return hero;
    }

    public void RespawnMainCharacter()
    {
        if (GetPlayerMainTemplate() is not { } template)
            return;
        var hero = SpawnMainPlayer(template);
        _pool.SpawnSceneObject(hero.CharacterData.ReSpawnVfx, hero.Object, CharacterView.VfxLifeTime);
        _onRespawnMainCharacter.OnNext(hero);
    }

    public Vector3 GetPlayerMainSpawnPoint()
        => _sceneData.LevelSceneConfig is { ShouldOverrideSpawnPoint: true, OverrideSpawnPointStruct: { SpawnPoint: { } point, RequiredBuilding: { } building } other }
            && building.Level >= other.RequiredBuildingLevel ? point.Position : _mainPlayerSpawnPoint;

    public void ReapplyMainPlayerNavmeshPosition()
    {
        if (PlayerMain is { } hero)
            _services.Helper.SetOnNavMeshPosition(hero.Object);
    }

    public void ShowPlayerMain(bool value)
    {
        if (PlayerMain is not { } hero)
            return;
        hero.Object.SetLayerBelow(value ? CharactersHelper.LayerDefault : Layers.None);
        if (value)
            hero.Object.Layer = CharactersHelper.LayerPlayer;
    }

    public bool CheckPlayerMainDistancePosition(Vector3 position)
        => PlayerMain is not { } hero || Vector3.Distance(hero.Transform.Position, position) <= MAX_PLAYER_MAIN_ACTIVITY_DISTANCE;

    public long GetStackAmount(CurrencyData currency)
        => PlayerMain?.Stack.Where(piece => piece.currencyAmount?.Id == currency.Id).Sum(static piece => piece.currencyAmount!.Amount) ?? 0;

    public IReadOnlyList<CharacterView> GetTargets(bool isEnemy) => SideOf(!isEnemy);

    public IReadOnlyList<CharacterView> GetCharactersEnemyInSquad(Squad squad) => _enemies.FindAll(enemy => enemy.Squad == squad);

    public void AddCharacterInLogic(CharacterView characterView, Vector3 position, bool spendResources)
    {
        characterView.Transform.Position = position;
        if (!characterView.HasInit)
        {
            Begin(characterView, characterView.IsEnemy ? null : PlayerMain);
            Announce(characterView);
        }
        if (characterView.Object.IsActiveInScene)
            Join(characterView);
        if (spendResources)
            SpendResources(characterView);
    }

    public void RemoveCharacterFromLogic(CharacterView characterView) => ListOf(characterView).Remove(characterView);

    public void SpawnCharacterBot(string id, SceneObject spawnPoint, Action<CharacterView?>? completeSpawn)
    {
        if (_config.GetCharactersTemplateById(id) is { } template)
        {
            _botQueue.Add(new SpawnCharacterBotQueueData(spawnPoint, template, completeSpawn));
            return;
        }
        _services.Log.Error($"SpawnCharacterBot prefab not found id = {id}");
        completeSpawn?.Invoke(null);
    }

    public void RespawnCharacter(CharacterView characterView, bool canBattle)
    {
        _services.Helper.SetOnNavMeshPosition(characterView.Object);
        characterView.Object.IsActive = true;
        characterView.SetCanBattle(canBattle);
        characterView.Blackboard.IsDeath.Value = false;
        characterView.Blackboard.CurrentHealth.Value = characterView.MaxHealth;
        characterView.SetHealth(characterView.MaxHealth);
        AddCharacterInLogic(characterView, characterView.Blackboard.SpawnPointPosition.Value, spendResources: false);
        characterView.EnableAi(true);
    }

    public void ActivateAllEnemies()
    {
        foreach (var enemy in _enemies)
        {
            enemy.SetCanBattle(true);
            enemy.SetCanBeAttacked(true);
        }
    }

    public void KillAllEnemies()
    {
        foreach (var enemy in _enemies.ToArray())
            enemy.ApplyDamage(new DamageData(enemy.Health.Value, null), isBaseTarget: true);
    }

    public void CheckBattleComplete()
    {
        if (_enemies.Count == 0 && _buildings.GetEnemyTarget(isEnemy: true).Count == 0)
            _battle.Win();
    }

    public void CheckSquadDefeated(Squad? squad, bool isEnemy)
    {
        if (squad is not null && !SideOf(isEnemy).Exists(character => character.Squad == squad) && !HasRepair(squad))
            _signals.Fire(new SignalAnalyticsCustomSend("squad_defeated", new Dictionary<string, object> { ["squad_name"] = squad.Object.Name }));
    }

    public void StartPlayVictoryAnimationLoopPlayers()
    {
        foreach (var soldier in _players.Where(static soldier => !soldier.IsMainPlayer))
        {
            soldier.Animator?.SetNumber(CharacterMotions.Speed, 0);
            soldier.Agent?.IsStopped = true;
            soldier.GraphOwner?.Stop();
            soldier.PlayVictoryAnimationLoop();
        }
    }

    public void DisableCharacterLogic(CharacterView characterView, bool removeFromLists)
    {
        if (removeFromLists)
            RemoveCharacterFromLogic(characterView);
        characterView.EnableAi(false);
    }

    public void EnableCharacterLogic(CharacterView characterView, bool addToLists)
    {
        if (addToLists)
            Enlist(characterView, ListOf(characterView));
        characterView.EnableAi(true);
    }

    public void DisableAnimators(CharacterView characterView)
    {
        foreach (var animator in characterView.Animators)
            animator.IsEnabled = false;
    }

    public void PauseAi(CharacterView characterView, bool value)
    {
        if (value)
        {
            characterView.GraphOwner?.Run();
            return;
        }
        characterView.GraphOwner?.Pause();
        characterView.Animator?.SetNumber(CharacterMotions.Speed, 0);
    }

    public void ShowBotsWaving(bool value, CharacterView botCharacterView)
    {
        botCharacterView.EnableAi(!value);
        var entrance = botCharacterView.Object.Get<OvroAnimator>();
        entrance?.Kill();
        if (!value || entrance?.Play("show", Wave) != true)
            Wave();

        void Wave() => botCharacterView.Animator?.SetFlag(CharacterMotions.Waving, value);
    }

    public CollectedResource? GetNearestMiningResource(Vector3 position) => _resources.GetNearestMiningResource(position);

    public CollectedResource? GetNearestMiningResourceByAngleRange(Vector3 position, Vector3 forward, float range, float angleRange)
        => _services.Helper.GetNearestTarget(position, _resources.GetNearestMiningResourcesByAngleRange(position, forward, range, angleRange));

    public OcBuildingTarget? GetNearestBuilding(Vector3 position, bool isEnemy) => NearestByWay(position, _buildings.GetEnemyTarget(isEnemy));

    public IReadOnlyList<OcBuildingTarget> GetNearestBuildings(Vector3 position, bool isEnemy) => _buildings.GetEnemyTarget(isEnemy);

    public OcBuildingTarget? GetNearestPriorityBuilding(Vector3 position, bool isEnemy) => NearestByWay(position, GetNearestPriorityBuildings(isEnemy));

    public IReadOnlyList<OcBuildingTarget> GetNearestPriorityBuildings(bool isEnemy) => _buildings.GetNearestPriorityBuildings(isEnemy);

    private List<CharacterView> SideOf(bool isEnemy) => isEnemy ? _enemies : _players;

    private List<CharacterView> ListOf(CharacterView character) => character.IsBot ? _bots : SideOf(character.IsEnemy);

    /// <summary>Nobody stays on a list who has gone, whichever way he went.</summary>
    private static void Enlist(CharacterView character, List<CharacterView> list)
    {
        if (list.Contains(character))
            return;
        list.Add(character);
        Disposable.Create(() => list.Remove(character)).TiedTo(character);
    }

    private OcBuildingTarget? NearestByWay(Vector3 from, IReadOnlyList<OcBuildingTarget> buildings)
        => _services.Helper.GetNearestTarget(from, buildings, needUsePathRemainingDistance: true);

    private Template<CharacterView>? GetPlayerMainTemplate()
    {
        var template = _config.GetCharacterMainTemplateByName(PlayerMainSkinName) ?? _config.playerMainCharacterViewDefault;
        if (template is null)
            _services.Log.Error("CharacterController error : not found Main player character prefab data in GameConfig");
        return template;
    }

    /// <summary>A copy that stands at its place before it enters, so that nobody sees or feels it elsewhere.</summary>
    private CharacterView Spawn(Template<CharacterView> template, Vector3 place)
    {
        var character = template.Make();
        character.Transform.Position = place;
        return _scene.Add(character);
    }

    /// <summary>The table may spare the player some enemies of an island: those who stand nearest to its court.</summary>
    private void ThinOut()
    {
        int tooMany = _config.GetIslandsTableData().GetForceRemoveUnits(SceneController.CurrentLevelIndex);
        if (tooMany <= 0 || !SceneController.IsTravelLevel || _scene.Find<CompleteLevelTriggerZone>() is not { } court)
            return;
        foreach (var enemy in _sceneData.characters.Where(static character => character is { IsGone: false, IsEnemy: true })
            .OrderBy(enemy => Vector3.Distance(enemy.Transform.Position, court.Transform.Position)).Take(tooMany).ToArray())
            enemy.Object.Destroy();
    }

    /// <summary>One who cannot begin must not keep everybody else from it.</summary>
    private void BeginOrLeaveOut(CharacterView character)
    {
        try
        {
            AddCharacterInLogic(character, character.Transform.Position, spendResources: false);
        }
        catch (Exception e)
        {
            _services.Log.Exception(character.Object.Name, e);
            character.Object.Destroy();
        }
    }

    private CharacterView Begin(CharacterView character, CharacterView? leader)
    {
        character.SetUp(_services);
        return _factory.Create(character, leader, this);
    }

    private void Announce(CharacterView character)
    {
        character.OnDamage.Subscribe(damage => _friendHelp.OnCharacterDamage(character, damage, SideOf(character.IsEnemy))).TiedTo(character);
        _onCreateCharacter.OnNext(character);
    }

    private void Join(CharacterView character)
    {
        Enlist(character, ListOf(character));
        if (character.IsStationary)
            return;
        _services.Helper.SetOnNavMeshPosition(character.Object);
        character.Agent?.IsEnabled = true;
    }

    private void SpendResources(CharacterView character)
    {
        if (character.CharacterData.Price is not { IsValid: true } price)
            _services.Log.Error($"[{nameof(CharactersController)}] {character.CharacterDataId} has no price");
        else if (price.Amount > 0)
            _currency.SpendCurrency(price, playSound: CheckPlayerMainDistancePosition(character.Transform.Position));
    }

    private void SpawnBot(SpawnCharacterBotQueueData wanted)
    {
        var point = wanted.SpawnPoint.Transform;
        _services.Helper.HasPositionOnNavMesh(point.Position, out var place);
        var bot = Spawn(wanted.Template, place);
        bot.Object.Add(new MapGuid(Guid.NewGuid().ToString()));
        AddCharacterInLogic(bot, place, spendResources: false);
        bot.Blackboard.SpawnPointPosition.Value = point.Position;
        bot.Blackboard.SpawnPointDirection.Value = point.Forward;
        wanted.CompleteSpawnAction?.Invoke(bot);
    }

    private CharacterView CreateFor3dView(Template<CharacterView> template, SceneObject root, Vector3 spawnPosition)
    {
        var character = template.Make();
        character.IsMainPlayerFor3dView = character.IsMainPlayer;
        root.Add(character.Object);
        character.Transform.Position = spawnPosition;
        character.SetUp(_services);
        // It neither stands on the ground nor in anybody's zone.
        character.EnableAi(false);
        _config.SetLayerForFor3dView(character.Object);
        return character;
    }

    private void OnDeath(SignalCharacterDeath death)
    {
        var fallen = death.CharacterView;
        if (fallen.IsMainPlayer)
            _signals.Fire(new SignalBattleComplete(IsWin: false));
        else if (fallen.IsEnemy || !death.IsDeathSelf)
            ReturnResources(fallen);
        RemoveCharacterFromLogic(fallen);
        if (fallen.IsEnemy)
            CheckSquadDefeated(fallen.Squad, isEnemy: true);
        Deactivate(fallen);
        if (fallen.IsEnemy)
            CheckBattleComplete();
        else if (!_players.Exists(static character => !character.IsMainPlayer))
            _signals.Fire(new SignalPlayersSoldiersOver());
    }

    private void ReturnResources(CharacterView fallen)
    {
        const int MostPieces = 10;
        if (fallen.CharacterData.RewardOnDeath is { IsValid: true } reward)
            _currency.DropLootInGround(reward, fallen.Transform.Position, fallen.CharacterData.ShouldUseStack, MostPieces, null, 1);
    }

    private bool HasRepair(Squad? squad)
    {
        foreach (var building in _squadRepairs)
        {
            if (squad is not null && building.BuildingSquadRepair.Data.Squad == squad)
                return true;
        }
        return false;
    }

    private void Deactivate(CharacterView fallen)
    {
        DisableCharacterLogic(fallen, removeFromLists: false);
        _onDeathCharacter.OnNext(fallen);
        // Who can be called back to life is only put away.
        if (HasRepair(fallen.Squad))
            fallen.Object.IsActive = false;
        else
            _pool.DestroyCharacter(fallen);
        _signals.Fire(new SignalPlaySoundFx(_config.GetSoundData().soundCharacterDeath));
    }
}

/// <summary>Somebody died, by a blow or by himself.</summary>
public readonly record struct SignalCharacterDeath(CharacterView CharacterView, bool IsDeathSelf);
