/*
 * Helper for tests that need fighters or workers in a running GameFixture. Add builds the scene
 * object, puts it into the scene and hands it to the characters controller, which from then on
 * counts it among its characters. AddFriend and AddEnemy differ only in the layer and the default
 * kind.
 */
using System.Numerics;
using Keepshore.Engine.Behaviour;
using Keepshore.Engine.Navigation;
using Keepshore.Engine.Objects;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Targets;
using Keepshore.Game.Data.Config;

namespace Keepshore.Game.Tests.Characters;

/// <summary>Adds characters to a running game, and removes its enemies.</summary>
internal sealed class Cast(GameFixture game)
{
    public ICharactersController Controller => game.Get<ICharactersController>();
    /// <summary>
    /// PlayerMain becomes null when the hero dies, so read this before his death.
    /// </summary>
    public CharacterView Hero => Controller.PlayerMain!;

    /// <summary>Removes all enemies and their destructible buildings from the level.</summary>
    public void RemoveEnemies()
    {
        // The copy lets the loop finish although destroying an enemy changes the controller's
        // list.
        foreach (var enemy in Controller.Enemies.ToArray())
            enemy.Object.Destroy();
        foreach (var building in game.Get<ITargetBuildingProvider>().GetEnemyTarget(isEnemy: true).ToArray())
            building.Object.Destroy();
    }

    /// <summary>Adds a character of the hero's side.</summary>
    public CharacterView AddFriend(float x, float z, Func<CharacterBlackboard, Node>? graph = null, string kind = "SoldierSpear", params Component[] roles)
        => Add(kind, x, z, CharactersHelper.LayerPlayer, graph, roles);

    public CharacterView AddEnemy(float x, float z, Func<CharacterBlackboard, Node>? graph = null, string kind = "RaiderClub", params Component[] roles)
        => Add(kind, x, z, CharactersHelper.LayerEnemy, graph, roles);

    /// <summary>
    /// The kind must exist in the game's config, since the result of the lookup is used without a
    /// null check. Roles are components that join the object before the controller sees it.
    /// </summary>
    private CharacterView Add(string kind, float x, float z, Layers layer, Func<CharacterBlackboard, Node>? graph, Component[] roles)
    {
        var back = new SceneObject("Back");
        var character = new CharacterView(game.Get<GameConfig>().GetCharacterDataById(kind)!) { StackRoot = back };
        var person = new SceneObject(kind, [new Agent(), character, .. roles]) { Layer = layer };
        person.Add(back);
        game.Loop.Scene.Add(person);
        // Without a graph the character gets no GraphOwner here and so no behaviour from this
        // helper.
        if (graph is not null)
            character.Object.Add(new GraphOwner(board => graph(new CharacterBlackboard(board))));
        Controller.AddCharacterInLogic(character, new Vector3(x, 0, z), spendResources: false);
        return character;
    }
}
