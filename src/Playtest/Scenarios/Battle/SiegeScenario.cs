/*
 * Builds a camp by hand, puts a line of soldiers before it and watches until the buildings are
 * gone. Make creates a fighter from his template, Put places a thing and adds it to the scene, and
 * Join hands a fighter to the characters controller at the place where he stands. A fighter must
 * therefore be placed and in the scene, alone or within his camp or tower, before he joins.
 */
using System.Numerics;
using Keepshore.Content.Buildings;
using Keepshore.Content.Models;
using Keepshore.Content.Models.Buildings;
using Keepshore.Engine.Objects;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Soldiers;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Services.Scenes;

namespace Keepshore.Playtest.Scenarios.Battle;

/// <summary>Lets soldiers attack a camp with a tower, a hut, barracks and crates, until its buildings have fallen.</summary>
internal sealed class SiegeScenario : Scenario
{
    private static readonly string[] Soldiers = ["SoldierSword", "ArcherWarden", "HeavyPaladin", "SoldierSpear", "HeavyPaladin", "SoldierSword",
        "ArcherWarden", "SoldierGuard"];

    protected override void Play()
    {
        Arrive(SceneNames.Home);
        GoAbroad();
        var camp = new SceneObject("Camp", new Squad());
        // Four raiders at x −2, −0.5, 1 and 2.5 within the camp, the second of them the chief.
        // These places are local, so the whole row moves when the camp is put at z −13.
        var men = Enumerable.Range(0, 4).Select(i => Make(i == 1 ? "RaiderChief" : "RaiderClub", camp, i * 1.5f - 2, 0)).ToList();
        // Has no parent here, because the tower below takes him as its lookout.
        var guard = Make("TowerGuard", null, 0, 0);
        Put(camp, 0, -13);
        SceneObject[] targets =
        [
            Put(EnemyBuildings.Tower("siege-tower", RaiderHomes.Watchtower(Palette.Rock), 60, 6, guard, leavesLookout: true), -5, -17),
            Put(EnemyBuildings.Make("EnemyHut", "siege-hut", RaiderHomes.Hut(Palette.Rock, Palette.WoodDark), new(3.2f, 3), 50), 5, -17),
            Put(EnemyBuildings.Barracks("siege-barracks", RaiderHomes.Barracks(Palette.Rock, Palette.RedDark), camp.Require<Squad>(), 90), 0, -9),
            Put(EnemyBuildings.CrateGoods("siege-crates", health: 20, new CurrencyAmount(Services.Get<GameConfig>().GetCurrencyData("Wood"), 12)), 1, -20),
        ];
        // Not among the targets, so the wait at the end doesn't depend on this crate.
        Put(EnemyBuildings.CrateGear("siege-gear", "Axe_Rare"), -9, -21);
        // Comes after the camp and the tower have been put down, since Join reads the world
        // position of each fighter.
        men.Append(guard).ToList().ForEach(Join);
        Player.WalkTo(-2, -21.5f);
        Player.Wait(.5f);
        Shot("camp");
        foreach (var (i, id) in Soldiers.Index())
            Join(Player.Loop.Scene.Add(Make(id, null, i * 1.3f - 4.5f, -25)));
        for (int i = 1; i <= 10; i++)
        {
            Player.Wait(.9f);
            Shot($"siege-{i}");
            if (i == 2)
                Player.WalkTo(2.9f, -18.5f);
        }
        // The ten shots cover only the first part of the siege. This waits for the four targets,
        // whoever is still alive.
        Player.WaitUntil(() => Array.TrueForAll(targets, static target => target.IsGone), "the fall of all buildings", 90);
        Player.Wait(2);
        Shot("ruins");
    }

    private CharacterView Make(string id, SceneObject? parent, float x, float z)
    {
        var fighter = Services.Get<GameConfig>().GetCharactersTemplateById(id)!.Make();
        fighter.Transform.LocalPosition = new Vector3(x, 0, z);
        parent?.Add(fighter.Object);
        return fighter;
    }

    private SceneObject Put(SceneObject thing, float x, float z)
    {
        thing.Transform.Position = new Vector3(x, 0, z);
        return Player.Loop.Scene.Add(thing);
    }

    private void Join(CharacterView fighter)
        => Services.Get<ICharactersController>().AddCharacterInLogic(fighter, fighter.Transform.Position, spendResources: false);
}
