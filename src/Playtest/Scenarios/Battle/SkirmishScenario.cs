/*
 * Shows two scenes one after the other on the same ground. ShowLanding places a forge and a tavern
 * beside the hero, opens the window of the recruits and removes everything again. LineUp then sets
 * up soldiers and raiders face to face, ten metres apart, and hands them to the characters
 * controller. The shots of the fight follow fixed times, not its outcome.
 */
using System.Numerics;
using Keepshore.Content.Buildings;
using Keepshore.Content.Models.Buildings;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Solids;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Soldiers;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Services.Scenes;

namespace Keepshore.Playtest.Scenarios.Battle;

/// <summary>
/// Shows the field forge and the tavern of a landing, and a fight between a line of soldiers and a line of raiders, with nearly all kinds of both.
/// </summary>
internal sealed class SkirmishScenario : Scenario
{
    private static readonly string[] Soldiers =
        ["SoldierSpear", "SoldierSword", "SoldierGuard", "HeavyMace", "HeavyHalberd", "HeavyPaladin", "Militia", "Recruit", "ArcherHunter",
            "ArcherRanger", "ArcherWarden"];

    private static readonly string[] Raiders = ["RaiderClub", "RaiderClub", "RaiderAxe", "RaiderShield", "RaiderAxe", "RaiderBrute", "RaiderChief",
        "RaiderBow", "RaiderBow"];

    protected override void Play()
    {
        Arrive(SceneNames.Home);
        GoAbroad();
        Player.Wait(1.5f);
        ShowLanding();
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

    /// <summary>Shows the field forge and the tavern beside the hero, and the window in which recruits are hired.</summary>
    private void ShowLanding()
    {
        var forge = Player.Loop.Scene.Add(FieldForge.Make("5d1f7a40-93c6-4be2-8f0a-6c2b7e9d2bff"));
        forge.Transform.Position = Player.Hero.Transform.Position + new Vector3(7, 0, 2);
        // The model is picked directly as entry 4, and the level is set to 4 further down, before
        // the window opens for this building.
        var tavern = new SceneObject("BuildingTavern", new BuildingView("BuildingTavern"), new Model(Foods.Tavern[4]));
        foreach (var role in Barracks.Recruits(tavern, 0, 0))
            tavern.Add(role);
        Player.Loop.Scene.Add(tavern).Transform.Position = Player.Hero.Transform.Position + new Vector3(-8, 0, 3);
        Player.Wait(1);
        Shot("landing");
        tavern.Require<BuildingView>().SetLevel(4);
        Services.Get<UiRecruitsRewardPresenter>().Open(tavern.Require<BuildingView>().Entity);
        Player.Wait(1.2f);
        Shot("recruits");
        // The window is closed before the tavern is destroyed, because it was opened for the
        // tavern's entity.
        Services.Get<UiRecruitsRewardPresenter>().Close();
        Player.Wait(1);
        tavern.Destroy();
        forge.Destroy();
    }

    /// <summary>
    /// Places one fighter for each id in a row along x, with all of them turned the same way.
    /// </summary>
    private void LineUp(string[] ids, float z, float yaw)
    {
        var controller = Services.Get<ICharactersController>();
        for (int i = 0; i < ids.Length; i++)
        {
            var fighter = Player.Loop.Scene.Add(Services.Get<GameConfig>().GetCharactersTemplateById(ids[i])!.Make());
            fighter.Transform.Yaw = yaw;
            // The row is centred on x 0 with 1.4 metres between neighbours. The division drops the
            // remainder: 11 soldiers stand from −7 to 7, as (0 − 5) × 1.4 = −7, and 9 raiders from
            // −5.6 to 5.6. An even number would reach one place further to the negative side.
            controller.AddCharacterInLogic(fighter, new Vector3((i - ids.Length / 2) * 1.4f, 0, z), spendResources: false);
        }
    }
}
