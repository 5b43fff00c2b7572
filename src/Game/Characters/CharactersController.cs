/*
 * Keeps the lists of enemies, of the player's side and of bots, and decides what follows when one
 * of them dies. Initialize subscribes to deaths and destroyed buildings, so nothing is won or lost
 * here until it has run. A death goes through OnDeath, which pays the reward, takes the fallen off
 * its list, checks its squad, removes it from the scene and only then looks whether a side is
 * finished. Those checks read the shared lists, so each step relies on the ones before it. Other
 * methods answer queries from the same lists or switch a character's AI and animation.
 */
using Keepshore.Engine.Entities;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters.Attacks;
using Keepshore.Game.Characters.Harvest;
using Keepshore.Game.Characters.Soldiers;
using Keepshore.Game.Characters.Targets;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ecs;
using Keepshore.Game.Platform;
using Keepshore.Game.Services.Analytics;
using Keepshore.Game.Services.Pools;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Visuals.Clips;

namespace Keepshore.Game.Characters;

/// <inheritdoc cref="ICharactersController"/>
public sealed partial class CharactersController : ICharactersController, IInitializable, ITickable, ISceneDataLoad
{
    /// <summary>Maximum distance in metres at which the hero sees and hears what happens.</summary>
    private const float MAX_PLAYER_MAIN_ACTIVITY_DISTANCE = 15;

    private readonly CharacterServices _services;
    private readonly SignalBus _signals;
    private readonly GameConfig _config;
    private readonly IGameDataController _data;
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
    /// <summary>
    /// The public properties and GetTargets hand out these very lists, not copies. A caller who
    /// loops over one while characters die must copy it first, as KillAllEnemies does.
    /// </summary>
    private readonly List<CharacterView> _enemies = [];
    private readonly List<CharacterView> _players = [];
    private readonly List<CharacterView> _bots = [];
    private SceneLoadedDto _sceneData = new();
    private Link<CharacterView> _playerMain;
    private Vector3 _mainPlayerSpawnPoint;

    public CharactersController(
        CharacterServices services, ISceneController scenes, GameConfig config, IGameDataController data, ICurrencyController currency, PoolController pool,
        ICharacterFactory factory, ITargetBuildingProvider buildings, ICollectedResourceController resources, IBattleController battle, Lifetime lifetime,
        Scene scene)
    {
        _services = services;
        _signals = services.Signals;
        SceneController = scenes;
        _config = config;
        _data = data;
        _currency = currency;
        _pool = pool;
        _factory = factory;
        _buildings = buildings;
        _resources = resources;
        _battle = battle;
        _lifetime = lifetime;
        _scene = scene;
        // The queue calls SpawnBot by itself, and only Tick moves it on.
        _botQueue = new BotSpawnQueue(services.Clock, SpawnBot);
        _friendHelp = new FriendHelp(services);
        // Repairs marked as destroyed don't match, so a squad whose repair building is gone no
        // longer counts as able to return.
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
    private string PlayerMainSkinName => _data.CurrentGameData.PlayerMainSkinName ?? "";

    public void Initialize()
    {
        _signals.GetStream<SignalCharacterDeath>().Subscribe(OnDeath).TiedTo(_lifetime);
        // A building can be the last thing standing after the last enemy has died, so its fall
        // needs the same check as a death.
        _signals.GetStream<SignalBuildingDestroyComplete>().Subscribe(_ => CheckBattleComplete()).TiedTo(_lifetime);
    }

    public void SetSceneData(SceneLoadedDto sceneData) => _sceneData = sceneData;

    public void Tick() => _botQueue.Tick();

    public void ReapplyMainPlayerNavmeshPosition()
    {
        // The result is ignored: without ground within the helper's search radius the hero stays
        // where he is.
        if (PlayerMain is { } hero)
            _services.Helper.SetOnNavMeshPosition(hero.Object);
    }

    public void ShowPlayerMain(bool value)
    {
        if (PlayerMain is not { } hero)
            return;
        hero.Object.SetTreeLayer(value ? CharactersHelper.LayerDefault : Layers.None);
        // The call above also puts the hero's own object on the default layer. The player layer
        // must therefore come second, or it would be overwritten.
        if (value)
            hero.Object.Layer = CharactersHelper.LayerPlayer;
    }

    /// <summary>
    /// Without a hero each position counts as near. Height counts too, and the limit itself is
    /// included: 9 metres along and 12 up make exactly 15, which passes.
    /// </summary>
    public bool CheckPlayerMainDistancePosition(Vector3 position)
        => PlayerMain is not { } hero || Vector3.Distance(hero.Transform.Position, position) <= MAX_PLAYER_MAIN_ACTIVITY_DISTANCE;

    /// <summary>
    /// Pieces of 5 and 3 in the wanted currency and 2 in another give 8. Pieces without an amount
    /// drop out in the filter, which the sum relies on. No hero gives 0.
    /// </summary>
    public long GetStackAmount(CurrencyData currency)
        => PlayerMain?.Stack.Where(piece => piece.currencyAmount?.Id == currency.Id).Sum(static piece => piece.currencyAmount!.Amount) ?? 0;

    /// <summary>
    /// The flag is the side of the one who asks, so true returns the player's side. Bots are in
    /// neither list.
    /// </summary>
    public IReadOnlyList<CharacterView> GetTargets(bool isEnemy) => SideOf(!isEnemy);

    /// <summary>
    /// Builds a new list, so later deaths don't change what the caller holds.
    /// </summary>
    public IReadOnlyList<CharacterView> GetCharactersEnemyInSquad(Squad squad) => _enemies.FindAll(enemy => enemy.Squad == squad);

    public void RemoveCharacterFromLogic(CharacterView characterView) => ListOf(characterView).Remove(characterView);

    /// <summary>
    /// Takes a character away without treating it as a death: no reward, no signal and no check for
    /// the end of the battle. The squad's indicator is freed while the character still exists.
    /// </summary>
    public void Remove(CharacterView character)
    {
        character.SquadFormation?.FreeIndicator(character);
        RemoveCharacterFromLogic(character);
        _pool.DestroyCharacter(character);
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
        // Loops over a copy, because a death handled during the loop removes the enemy from the
        // list, and changing a list inside its own foreach throws. The damage equals the health
        // left.
        foreach (var enemy in _enemies.ToArray())
            enemy.ApplyDamage(new DamageData(enemy.Health.Value, null), isBaseTarget: true);
    }

    public void CheckBattleComplete()
    {
        // Both must be empty. If the last enemy falls while one building stands, nothing happens
        // until that building is destroyed and the check runs again.
        if (_enemies.Count == 0 && _buildings.GetEnemyTarget(isEnemy: true).Count == 0)
            _battle.Win();
    }

    public void CheckSquadDefeated(Squad? squad, bool isEnemy)
    {
        // Counts the squad's members still listed, so a fallen one must be off its list before
        // this call. A squad that a repair building can bring back isn't reported yet.
        if (squad is not null && !SideOf(isEnemy).Exists(character => character.Squad == squad) && !HasRepair(squad))
            _signals.SendAnalytics("squad_defeated", ("squad_name", squad.Object.Name));
    }

    public void StartPlayVictoryAnimationLoopPlayers()
    {
        foreach (var soldier in _players.Where(static soldier => soldier is { IsMainPlayer: false, IsDeath: false }))
        {
            soldier.Animator?.SetNumber(CharacterMotions.Speed, 0);
            // Takes away his speed. Otherwise a running soldier would slide on for metres while he cheers.
            soldier.Agent?.Warp(soldier.Transform.Position);
            soldier.Agent?.IsStopped = true;
            // The behaviour graph has to stop as well, since it could give the soldier new orders
            // during the cheer.
            soldier.GraphOwner?.Stop();
            soldier.RestoreHp();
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
        // Adding is harmless for a character that is already listed, since AddToList ignores
        // duplicates.
        if (addToLists)
            AddToList(characterView, ListOf(characterView));
        characterView.EnableAi(true);
    }

    public void DisableAnimators(CharacterView characterView)
    {
        foreach (var animator in characterView.Animators)
            animator.IsEnabled = false;
    }

    /// <summary>
    /// True lets the AI run and false halts it, with the agent and the graph switched together.
    /// </summary>
    public void PauseAi(CharacterView characterView, bool value)
    {
        characterView.Agent?.IsStopped = !value;
        if (value)
        {
            characterView.GraphOwner?.Run();
            return;
        }
        characterView.GraphOwner?.Pause();
        // The halted graph can't bring the speed down itself, so the walking motion is ended here.
        characterView.Animator?.SetNumber(CharacterMotions.Speed, 0);
    }

    public void ShowBotsWaving(bool value, CharacterView botCharacterView)
    {
        botCharacterView.EnableAi(!value);
        var entrance = botCharacterView.Object.Get<OvroAnimator>();
        entrance?.Kill();
        // When the entrance starts, it gets Wave as its callback. Without an entrance animator, or
        // if Play doesn't return true, Wave is called at once. To end the waving, the entrance is
        // skipped and the flag cleared directly.
        if (!value || entrance?.Play("show", Wave) != true)
            Wave();

        void Wave() => botCharacterView.Animator?.SetFlag(CharacterMotions.Waving, value);
    }

    public CollectedResource? GetNearestMiningResource(Vector3 position) => _resources.GetNearestMiningResource(position);

    /// <summary>
    /// Works in two steps: the resource controller narrows the choice to the range and angle, then
    /// the helper picks the nearest that isn't gone, or null.
    /// </summary>
    public CollectedResource? GetNearestMiningResourceByAngleRange(Vector3 position, Vector3 forward, float range, float angleRange)
        => _services.Helper.GetNearestTarget(position, _resources.GetNearestMiningResourcesByAngleRange(position, forward, range, angleRange));

    public IReadOnlyList<OcBuildingTarget> GetNearestBuildings(Vector3 position, bool isEnemy) => _buildings.GetEnemyTarget(isEnemy);

    public IReadOnlyList<OcBuildingTarget> GetNearestPriorityBuildings(bool isEnemy) => _buildings.GetNearestPriorityBuildings(isEnemy);

    private List<CharacterView> SideOf(bool isEnemy) => isEnemy ? _enemies : _players;

    /// <summary>
    /// Being a bot comes before the side. The list is worked out anew at each call, so a character
    /// whose flags changed after it was added would be looked for in the wrong one.
    /// </summary>
    private List<CharacterView> ListOf(CharacterView character) => character.IsBot ? _bots : SideOf(character.IsEnemy);

    /// <summary>Adds a character to a list. It leaves the list at the latest when it leaves the scene, for whatever reason.</summary>
    private static void AddToList(CharacterView character, List<CharacterView> list)
    {
        if (list.Contains(character))
            return;
        list.Add(character);
        // Holds on to the list it was added to, so this removal works whatever the flags say by
        // then. If the character has already left, it does nothing.
        Disposable.Create(() => list.Remove(character)).TiedTo(character);
    }

    private void OnDeath(SignalCharacterDeath death)
    {
        var fallen = death.CharacterView;
        // The hero's death loses the battle and drops nothing. An enemy pays in any case, the
        // others only if they didn't cause their own death through DeathSelf.
        if (fallen.IsMainPlayer)
            _signals.Fire(new SignalBattleComplete(IsWin: false));
        else if (fallen.IsEnemy || !death.IsDeathSelf)
            ReturnResources(fallen);
        // Must come before the checks below. They count the lists, and the last enemy would
        // otherwise still stand in the way of its own squad's defeat and of the victory.
        RemoveCharacterFromLogic(fallen);
        if (fallen.IsEnemy)
            CheckSquadDefeated(fallen.Squad, isEnemy: true);
        RemoveFromScene(fallen);
        if (fallen.IsEnemy)
            CheckBattleComplete();
        else if (!_players.Exists(static character => !character.IsMainPlayer))
            _signals.Fire(new SignalPlayersSoldiersOver());
    }

    /// <summary>Drops the reward for the death of a character.</summary>
    private void ReturnResources(CharacterView fallen)
    {
        const int MaxPieces = 10;
        if (fallen.CharacterData.RewardOnDeath is { IsValid: true } reward)
            _currency.DropLootInGround(reward, fallen.Transform.Position, fallen.CharacterData.ShouldUseStack, MaxPieces, null, 1);
    }

    private bool HasRepair(Squad? squad)
    {
        foreach (var building in _squadRepairs)
        {
            if (building.BuildingSquadRepair.Data.Squad == squad)
                return true;
        }
        return false;
    }

    private void RemoveFromScene(CharacterView fallen)
    {
        DisableCharacterLogic(fallen, removeFromLists: false);
        _onDeathCharacter.OnNext(fallen);
        // A raider who can be brought back to life is only switched off.
        if (HasRepair(fallen.Squad))
            fallen.Object.IsActive = false;
        else
            _pool.DestroyCharacter(fallen);
        _signals.Fire(new SignalPlaySoundFx(_config.GetSoundData().soundCharacterDeath, fallen.Transform.Position));
    }
}

/// <summary>
/// Fired at the end of a character's death animation. <see cref="IsDeathSelf"/> tells that <see cref="CharacterView.DeathSelf"/> caused the death.
/// </summary>
public readonly record struct SignalCharacterDeath(CharacterView CharacterView, bool IsDeathSelf);
