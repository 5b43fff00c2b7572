/*
 * Brings characters into a level and makes copies of them for windows.
 * CreateCharactersFromSceneData runs first: it takes the hero's place from the marker, spawns him,
 * thins out the enemies and then starts the placed characters. Start sets a character up and hands
 * it to the factory, Announce tells subscribers, and Join enters it in its list;
 * AddCharacterInLogic combines these steps for everyone but the hero, who has his own path in
 * SpawnMainPlayer. Bots are only queued on request and made by SpawnBot. Window copies are set up
 * but neither announced nor listed.
 */
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Data;
using Keepshore.Game.Services.Scenes;

namespace Keepshore.Game.Characters;

/// <remarks>How characters come into a level: placed in it, created later or brought back to life. Also makes copies for windows.</remarks>
public sealed partial class CharactersController
{
    public void CreateCharactersFromSceneData()
    {
        // Nothing is set up yet, so IsMainPlayer goes by the tag here. The marker's position must
        // be read before it is destroyed.
        if (_sceneData.characters.Find(static character => character.IsMainPlayer) is { } marker)
        {
            _mainPlayerSpawnPoint = marker.Transform.Position;
            _pool.DestroyCharacter(marker);
        }
        else
        {
            _services.Log.Error($"[{nameof(CharactersController)}] {SceneController.GetLastLevelName} has no marker for the hero's place");
        }
        // The hero comes before the others, because friendly characters get him as their leader
        // when they start.
        if (GetPlayerMainTemplate() is { } template)
            _services.Log.Guard(_ => SpawnMainPlayer(template), template.Name);
        // Must precede the loop, so that surplus enemies are never set up or announced.
        RemoveSurplusEnemies();
        foreach (var character in _sceneData.characters)
        {
            // Skips the marker, which has no character data and couldn't be started, and the
            // enemies just removed.
            if (!character.IsGone)
                StartOrRemove(character);
        }
    }

    public CharacterView? CreateCharacterFor3dView(string id, SceneObject root, Vector3 spawnPosition)
    {
        if (_config.GetCharactersTemplateById(id) is { } template)
            return CreateFor3dView(template, root, spawnPosition);
        _services.Log.Error($"[{nameof(CharactersController)}] CreateCharacterFor3dView error not found for id = {id}");
        return null;
    }

    /// <summary>
    /// Differs from CreateCharacterFor3dView only in the lookup: by template name among the hero's
    /// looks instead of by id. An unknown name is logged and gives null.
    /// </summary>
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
            // If he appears on the same mark, it must not take the price of another level, or open its window again.
            if (former.TriggerZone is { Use: not ZoneUse.Gives } mark)
                mark.SetFirstActivate();
            Remove(former);
        }
        _services.Helper.HasPositionOnNavMesh(GetPlayerMainSpawnPoint(), out var place);
        var hero = Start(Spawn(characterTemplate, place), leader: null);
        // Set before the announcement, so that subscribers who ask for the hero already get the
        // new one.
        _playerMain = hero;
        AddToList(hero, _players);
        // Passes his stack events on to the controller's own stream, so its subscribers needn't
        // subscribe again when the hero is replaced.
        hero.OnStack.Subscribe(_onStack.OnNext).TiedTo(hero);
        Announce(hero);
        return hero;
    }

    /// <summary>
    /// Builds a new hero rather than reviving the old one, whom SpawnMainPlayer removes. Without a
    /// template nothing happens here beyond the error already logged.
    /// </summary>
    public void RespawnMainCharacter()
    {
        if (GetPlayerMainTemplate() is not { } template)
            return;
        var hero = SpawnMainPlayer(template);
        _pool.ShowEffect(hero.CharacterData.ReSpawnVfx, hero.Transform.Position);
        _onRespawnMainCharacter.OnNext(hero);
        // He may return into a fight, where the player has to find him first.
        hero.SetInvulnerabilityDamage();
    }

    /// <summary>
    /// The override holds only with a point, a building and a sufficient level: if level 3 is
    /// required, a building at 3 moves the hero there, while one at 2 leaves him at the marker's
    /// place.
    /// </summary>
    public Vector3 GetPlayerMainSpawnPoint()
        => _sceneData.LevelSceneConfig is { ShouldOverrideSpawnPoint: true,
            OverrideSpawnPointStruct: { SpawnPoint: { } point, RequiredBuilding: { } building } other }
            && building.Level >= other.RequiredBuildingLevel ? point.Position : _mainPlayerSpawnPoint;

    public void AddCharacterInLogic(CharacterView characterView, Vector3 position, bool spendResources)
    {
        characterView.Transform.Position = position;
        // A returning character is already set up. Starting it again would create a second entity
        // and subscribe to its damage twice.
        if (!characterView.HasInit)
        {
            Start(characterView, characterView.IsEnemy ? null : PlayerMain);
            Announce(characterView);
        }
        // An inactive character is set up and announced, but enters no list until it is added
        // again while active.
        if (characterView.Object.IsActiveInScene)
            Join(characterView);
        if (spendResources)
            SpendResources(characterView);
    }

    /// <summary>
    /// The bot doesn't exist yet when this returns. The callback gets it later from SpawnBot, or
    /// gets null at once if the id is unknown.
    /// </summary>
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

    /// <summary>
    /// Reuses the same object, unlike the hero's respawn. It has to be active before
    /// AddCharacterInLogic, which otherwise leaves it out of the lists, and its graph runs only
    /// once it is alive, healed and back at its spawn point. Even with canBattle true, bans still
    /// in force keep it from fighting.
    /// </summary>
    public void RespawnCharacter(CharacterView characterView, bool canBattle)
    {
        _services.Helper.SetOnNavMeshPosition(characterView.Object);
        characterView.Object.IsActive = true;
        characterView.SetCanBattle(canBattle);
        // The ballista may have aimed at the character when it fell.
        characterView.IsHighlight = false;
        characterView.Blackboard.IsDeath.Value = false;
        characterView.Blackboard.CurrentHealth.Value = characterView.MaxHealth;
        characterView.SetHealth(characterView.MaxHealth);
        AddCharacterInLogic(characterView, characterView.Blackboard.SpawnPointPosition.Value, spendResources: false);
        characterView.EnableAi(true);
    }

    private Template<CharacterView>? GetPlayerMainTemplate()
    {
        var template = _config.GetCharacterMainTemplateByName(PlayerMainSkinName) ?? _config.playerMainCharacterViewDefault;
        if (template is null)
            _services.Log.Error("CharacterController error : not found Main player character prefab data in GameConfig");
        return template;
    }

    /// <summary>Places the character before it enters the scene, so that it is never seen or detected elsewhere.</summary>
    private CharacterView Spawn(Template<CharacterView> template, Vector3 place)
    {
        var character = template.Make();
        character.Transform.Position = place;
        return _scene.Add(character);
    }

    /// <summary>The table of islands can leave out some enemies: those nearest to the court in front of the keep.</summary>
    private void RemoveSurplusEnemies()
    {
        int surplus = _config.GetIslandsTableData().GetForceRemoveUnits(SceneController.CurrentLevelIndex);
        if (surplus <= 0 || !SceneController.IsTravelLevel || _scene.Find<CompleteLevelTriggerZone>() is not { } court)
            return;
        // With a surplus of 2 and enemies at 5, 9 and 12 metres, those at 5 and 9 go; a surplus
        // above their number removes them all. ToArray completes the query before the first one is
        // destroyed.
        foreach (var enemy in _sceneData.characters.Where(static character => character is { IsGone: false, IsEnemy: true })
            .OrderBy(enemy => Vector3.Distance(enemy.Transform.Position, court.Transform.Position)).Take(surplus).ToArray())
            enemy.Object.Destroy();
    }

    /// <summary>Removes a character that fails to start, so that the others still start.</summary>
    private void StartOrRemove(CharacterView character)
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

    /// <summary>
    /// Set-up comes first, so the factory receives a character that already has its services,
    /// entity and stats.
    /// </summary>
    private CharacterView Start(CharacterView character, CharacterView? leader)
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
        AddToList(character, ListOf(character));
        // A stationary character is listed, but not moved onto the navigation mesh, which could
        // shift it from its place.
        if (character.IsStationary)
            return;
        _services.Helper.SetOnNavMeshPosition(character.Object);
        character.Agent?.IsEnabled = true;
    }

    /// <summary>
    /// A missing or invalid price is logged and nothing is spent; a price of 0 is valid and simply
    /// costs nothing.
    /// </summary>
    private void SpendResources(CharacterView character)
    {
        if (character.CharacterData.Price is not { IsValid: true } price)
            _services.Log.Error($"[{nameof(CharactersController)}] {character.CharacterDataId} has no price");
        else if (price.Amount > 0)
            _currency.SpendCurrency(price, CheckPlayerMainDistancePosition(character.Transform.Position), character.Transform.Position);
    }

    private void SpawnBot(SpawnCharacterBotQueueData request)
    {
        var point = request.SpawnPoint.Transform;
        _services.Helper.HasPositionOnNavMesh(point.Position, out var place);
        var bot = Spawn(request.Template, place);
        // Added before the start, so that the guid can be read during set-up and by subscribers to
        // the announcement. Without it, Guid logs an error and returns an empty string.
        bot.Object.Add(new MapGuid(Guid.NewGuid().ToString()));
        AddCharacterInLogic(bot, place, spendResources: false);
        // RespawnCharacter brings the bot back to this point. Both values are set before the
        // callback, which can rely on them.
        bot.Blackboard.SpawnPointPosition.Value = point.Position;
        bot.Blackboard.SpawnPointDirection.Value = point.Forward;
        request.CompleteSpawnAction?.Invoke(bot);
    }

    private CharacterView CreateFor3dView(Template<CharacterView> template, SceneObject root, Vector3 spawnPosition)
    {
        var character = template.Make();
        // Must come before SetUp. Until then IsMainPlayer goes by the tag and is true for a copy
        // of the hero; SetUp reads this flag and makes it false, so the copy's entity isn't marked
        // as the player.
        character.IsMainPlayerFor3dView = character.IsMainPlayer;
        root.Add(character.Object);
        character.Transform.Position = spawnPosition;
        character.SetUp(_services);
        // This also switches off its agent and its body: the copy stands neither on the ground nor in a zone.
        character.EnableAi(false);
        // A window opens during a pause, too.
        character.Animator?.IsInRealTime = true;
        _config.SetLayerForFor3dView(character.Object);
        return character;
    }
}
