/*
 * Opens parts of the town by stopping the hero in their trigger zones, and photographs each
 * result. Play goes from pier to woodcutter, castle and gate, paying from one purse that isn't
 * refilled in between. Read handles the page that follows the castle's upgrade, and the camera
 * must return from the gate before the last part. SeeScaffolding then raises levels directly and
 * refills the purse to reach an upgrade that takes time.
 */
using Keepshore.Game.Construction.Presentations;
using Keepshore.Game.Services.Scenes;
using Keepshore.Playtest.Players;

namespace Keepshore.Playtest.Scenarios.Town;

/// <summary>
/// Shows how the town grows: the pier, the woodcutter's house, a larger castle with its page, the land behind the gate to the east, and a house behind
/// scaffolding.
/// </summary>
internal sealed class OpeningsScenario() : BuilderScenario(Ready)
{
    /// <summary>
    /// The pier is left out so that it can be built, and ToDictionary makes a separate copy. The
    /// purse must pay for everything up to the gate.
    /// </summary>
    private static readonly PreparedGame Ready = new()
    {
        PlayerLevel = 4,
        Buildings = PreparedGame.FirstIsland.Buildings.Where(static building => building.Key is not "BuildingPier").ToDictionary(),
        Purse = new() { ["RegularCoins"] = 900, ["Wood"] = 500, ["Planks"] = 90 },
    };

    private UiBuildingAccentView Page => Services.Get<UiBuildingAccentView>();

    protected override void Play()
    {
        Arrive(SceneNames.Home);
        // A building that doesn't stand yet has a build trigger and goes to level 1; the
        // woodcutter and the castle below use an upgrade trigger and go from 1 to 2.
        Player.StopIn(Find("BuildingPier").Entity.BuildTrigger.Data.BuildTriggerZone);
        Player.WaitUntil(() => Find("BuildingPier").Level == 1, "the pier");
        Player.Wait(.5f);
        Shot("1-pier");

        Player.StopIn(Find("BuildingWoodcutter").Entity.UpgradeTrigger.Data.UpgradeTriggerZone!);
        Player.WaitUntil(() => Find("BuildingWoodcutter").Level == 2, "the woodcutter's house");
        Player.Wait(1);
        Shot("2-woodcutter");

        Player.StopIn(Find("Castle").Entity.UpgradeTrigger.Data.UpgradeTriggerZone!);
        Player.WaitUntil(() => Find("Castle").Level == 2, "stone walls");
        Player.Wait(1.3f);
        Shot("3-castle-grows");
        // The page has to be gone before the hero goes on to the gate.
        Read("4-castle");

        Player.StopIn(Find("BuildingGateEast").Entity.BuildTrigger.Data.BuildTriggerZone);
        Player.WaitUntil(() => Find("BuildingGateEast").Level == 1, "the gate");
        Player.Wait(.5f);
        Shot("5-gate");
        // The focus passes X = 45 once the camera has flown east, so this waits for the place
        // rather than for a fixed time.
        Player.WaitUntil(() => Player.Loop.Director.Focus.Transform.Position.X > 45, "the land behind it");
        Player.Wait(1);
        Shot("6-stonehill");
        WaitForView();
        Player.Wait(1);
        Shot("7-home");
        SeeScaffolding();
    }

    /// <summary>Upgrades to high levels take time, so the scaffolding is visible.</summary>
    private void SeeScaffolding()
    {
        var house = Find("BuildingHouse1");
        Find("Castle").LevelUp(3);
        // Sets the level without payment, so the upgrade started below is the one from 3 to 4.
        house.LevelUp(3);
        foreach (string good in (string[])["RegularCoins", "Wood", "Planks", "Stone"])
            SetPurse(good, 900);
        Player.StopIn(house.Entity.UpgradeTrigger.Data.UpgradeTriggerZone!);
        // Waits for the process, not for the new level, because the scaffolding is to be seen
        // while the work goes on.
        Player.WaitUntil(() => house.HasUpgradeProcess, "scaffolding");
        Player.Wait(2);
        Shot("8-scaffolding");
    }

    private void Read(string shot)
    {
        Player.WaitUntil(Page.IsShow, "a page");
        Player.Wait(1.8f);
        Shot(shot);
        // Nothing is pressed here: the page must close by itself.
        Player.WaitUntil(() => !Page.IsShow(), "the page to close");
    }
}
