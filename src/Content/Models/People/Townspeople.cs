/*
 * Registers a template for each kind of worker who gathers wood, stone or grain. AddTo loads the
 * tool's data and Add the character's data straight away, so the store must be able to supply both
 * when AddTo is called. The person is assembled later, when the template's function runs, from a
 * figure of PeopleLooks.
 */
using Keepshore.Content.Graphs;
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Assets;
using Keepshore.Engine.Behaviour;
using Keepshore.Engine.Navigation;
using Keepshore.Engine.Objects;
using Keepshore.Game.Battle.Weapons;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Workers;
using Keepshore.Game.Data.Config;

namespace Keepshore.Content.Models.People;

/// <summary>Those who work in the town by themselves: a line a kind.</summary>
public static class Townspeople
{
    public static void AddTo(AssetStore assets)
    {
        foreach (var (id, tool) in (ReadOnlySpan<(string, string)>)[("WorkerWood", "Axe"), ("WorkerStone", "Pickaxe"), ("WorkerGrain", "Scissors")])
        {
            var held = assets.Load<WeaponData>($"{WeaponData.Folder}/{tool}")!;
            // Runs once for each person, because the selector needs the "Hand" joint of that very
            // figure; only the weapon data in held is shared.
            Add(assets, id, WorkerGraphs.Harvest, person =>
            [
                new CcWeaponSelector(new WeaponSelectorData(held, person.FindNamed("Hand")!)),
                new CcResourceHarvest(),
            ]);
        }
    }

    private static void Add(AssetStore assets, string id, Func<CharacterBlackboard, Node> graph, Func<SceneObject, Component[]> roles)
    {
        var kind = assets.Load<CharacterData>($"{CharacterData.Folder}/{id}")!;
        assets.Add($"{GameConfig.CharacterTemplates}/{id}", new Template<CharacterView>(id, () =>
        {
            var person = PeopleLooks.Make(id);
            person.Add(new Agent { Areas = GroundAreas.Walkable });
            person.Add(new GraphOwner(board => graph(new CharacterBlackboard(board))));
            foreach (var part in roles(person))
                person.Add(part);
            Bubbles.AddTo(person);
            // Loads go to the "Back" joint. Add returns the view, which is what the template hands
            // out.
            return person.Add(new CharacterView(kind) { StackRoot = person.FindNamed("Back") });
        }));
    }
}
