/*
 * Walks from one trigger zone to the next on the home island and pictures what each building
 * opens. The purse is filled from the start, so nothing has to be gathered in between. Each step
 * waits for a level, a page or the camera before the next begins.
 */
using Keepshore.Game.Buildings.Presentations;
using Keepshore.Game.Debug;
using Keepshore.Game.Shell.Scenes;

namespace Keepshore.Scenarios;

/// <summary>Buildings that open something: a house and its page, the pier, a larger castle, and the gate to the east.</summary>
internal sealed class OpeningsScenario(Options options) : BuilderScenario(options, Begin)
{
    /// <summary>
    /// The buildings of the prepared first island without the pier, which the script builds itself.
    /// The field is static because the call of the base constructor can't use instance members.
    /// </summary>
    private static readonly PreparedGame Begin = new()
    {
        PlayerLevel = 4,
        Buildings = PreparedGame.FirstIsland.Buildings.Where(static building => building.Key is not "BuildingPier").ToDictionary(),
        Purse = new() { ["RegularCoins"] = 900, ["Wood"] = 500, ["Planks"] = 90 },
    };

    private UiBuildingAccentView Page => Services.Get<UiBuildingAccentView>();

    public override void Play()
    {
        Arrive(SceneNames.Home);
        Stop(Find("BuildingPier").Entity.BuildTrigger.Data.BuildTriggerZone);
        Player.Until(() => Find("BuildingPier").Level == 1, "the pier");
        Player.Wait(.5f);
        Shot("1-pier");

        Stop(Find("BuildingWoodcutter").Entity.UpgradeTrigger.Data.UpgradeTriggerZone!);
        Read("2-woodcutter");

        Stop(Find("Castle").Entity.UpgradeTrigger.Data.UpgradeTriggerZone!);
        Player.Until(() => Find("Castle").Level == 2, "stone walls");
        Player.Wait(1.3f);
        Shot("3-castle-grows");
        Read("4-castle");

        Stop(Find("BuildingGateEast").Entity.BuildTrigger.Data.BuildTriggerZone);
        Player.Until(() => Find("BuildingGateEast").Level == 1, "the gate");
        Player.Wait(.5f);
        Shot("5-gate");
        // The camera's focus, not the hero, has to pass 45 on the X axis; the picture is taken on
        // that flight.
        Player.Until(() => Player.Loop.Director.Focus.Transform.Position.X > 45, "the land behind it");
        Player.Wait(1);
        Shot("6-stonehill");
        Player.Until(() => Player.Loop.Director.IsIdle, "the view to come home");
        Player.Wait(1);
        Shot("7-home");
    }

    /// <summary>
    /// Nothing is tapped here: the page comes and goes by itself. Waiting for its end keeps it out
    /// of the next step.
    /// </summary>
    private void Read(string shot)
    {
        Player.Until(Page.IsShow, "a page");
        Player.Wait(2.2f);
        Shot(shot);
        Player.Until(() => !Page.IsShow(), "its end");
    }
}
