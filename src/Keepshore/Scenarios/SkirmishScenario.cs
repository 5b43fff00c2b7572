/*
 * Places two rows of fighters on an island and takes pictures while they fight. Play travels
 * first, because the fighters are added to the scene that is current at that moment, and then
 * calls LineUp once for each side. After that it only waits and takes pictures; it checks no
 * outcome of the fight.
 */
using System.Numerics;
using Keepshore.Game.Characters;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Shell.Scenes;

namespace Keepshore.Scenarios;

/// <summary>One of each kind of soldier and raider on the first island: they line up, meet and fight.</summary>
internal sealed class SkirmishScenario(Options options) : Scenario(options)
{
    private static readonly string[] Soldiers =
        ["SoldierSpear", "SoldierSword", "SoldierGuard", "HeavyMace", "HeavyHalberd", "HeavyPaladin", "Militia", "Recruit", "ArcherHunter", "ArcherRanger", "ArcherWarden"];

    private static readonly string[] Raiders = ["RaiderClub", "RaiderClub", "RaiderAxe", "RaiderShield", "RaiderAxe", "RaiderBrute", "RaiderChief", "RaiderBow", "RaiderBow"];

    public override void Play()
    {
        Arrive(SceneNames.Home);
        Scenes.LoadTravelLevel(0);
        Player.Until(() => Scenes.IsTravelLevel, "an island");
        // The name is read only after the island has become current; before that it would still be
        // the name of the home scene.
        Arrive(Scenes.GetLastLevelName);
        LineUp(Soldiers, -26, 180);
        LineUp(Raiders, -16, 0);
        Player.Wait(.3f);
        Shot("meet");
        for (int i = 1; i <= 6; i++)
        {
            Player.Wait(1.3f);
            Shot($"fight-{i}");
        }
        Player.Wait(10);
        Shot("end");
    }

    /// <summary>
    /// Spreads the fighters 1.4 apart around x = 0. The division drops the remainder, so 11
    /// soldiers stand from (0 - 5) * 1.4 = -7 to 7 and 9 raiders from -5.6 to 5.6. An even number
    /// would stand half a step to the left.
    /// </summary>
    private void LineUp(string[] ids, float z, float yaw)
    {
        var controller = Services.Get<ICharactersController>();
        for (int i = 0; i < ids.Length; i++)
        {
            var fighter = Player.Loop.Scene.Add(Services.Get<GameConfig>().GetCharactersTemplateById(ids[i])!.Make());
            fighter.Transform.Yaw = yaw;
            controller.AddCharacterInLogic(fighter, new Vector3((i - ids.Length / 2) * 1.4f, 0, z), spendResources: false);
        }
    }
}
