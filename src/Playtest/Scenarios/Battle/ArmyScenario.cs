/*
 * Leads the hero from one trigger zone to the next and takes shots of what opens there. Each
 * window follows the same order: walk into the zone, wait until the window is shown, and only then
 * press or shoot. Play deals with the barracks and the pier, then hands over to TrainMilitia,
 * which goes on in the same town with whatever is left in the purse.
 */
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters.Soldiers;
using Keepshore.Game.Construction.Castle;
using Keepshore.Game.Construction.Upgrades;
using Keepshore.Game.Services.Scenes;
using Keepshore.Playtest.Players;

namespace Keepshore.Playtest.Scenarios.Battle;

/// <summary>
/// Upgrades the spearmen to swordsmen in the window of their barracks, and shows them there and at the pier. Then trains militia, and opens the list of
/// the town hall.
/// </summary>
internal sealed class ArmyScenario() : BuilderScenario(Ready)
{
    /// <summary>
    /// The buildings are copied before the castle is set to 3, so the shared SecondChapter stays as
    /// it is. The purse is replaced as a whole and holds nothing but these 3000 coins.
    /// </summary>
    private static readonly PreparedGame Ready = PreparedGame.SecondChapter with
    {
        Buildings = new(PreparedGame.SecondChapter.Buildings) { ["Castle"] = 3 }, Purse = new() { ["RegularCoins"] = 3000 },
    };

    protected override void Play()
    {
        Arrive(SceneNames.Home);
        Player.Wait(1);
        var (barracks, window) = (Find("BuildingSquad1"), Services.Get<UiBarracksUpgradeView>());
        Player.WalkTo(14, -13);
        Player.Wait(1.5f);
        Shot("barracks");
        Player.WalkTo(barracks.Entity.UpgradeTrigger.Data.UpgradeTriggerZone!.Transform.Position);
        Player.WaitUntil(window.IsShow, "the window of the barracks");
        Player.Wait(1);
        Shot("window");
        Player.Press(window.buttonUpgrade.Object);
        Player.Wait(.5f);
        Shot("window-new");
        Player.Wait(2.5f);
        Shot("window-later");
        Close(window, window.buttonClose);
        Player.WalkTo(14, -13);
        Player.Wait(2);
        Shot("barracks-new");
        Player.WalkTo(0, -30);
        Player.Wait(5);
        Shot("pier");
        TrainMilitia();
    }

    private void TrainMilitia()
    {
        var (militia, window) = (Find("BuildingMilitia"), Services.Get<UiSquadSelectView>());
        // Raised by a direct call instead of a purchase in a window, and before the walk, so that
        // the yard has its new level when the list opens.
        militia.LevelUp(3);
        Player.WalkTo(militia.Entity.ProduceZone.Data.TriggerZoneActivate.Transform.Position);
        Player.WaitUntil(window.IsShow, "the list of militia yards");
        // Chooses the first entry three times. The items are asked for again in each pass, so no
        // button is kept from before the last press. The shot below comes 4.7 seconds after the
        // last press (0.2 + 4.5).
        for (int i = 0; i < 3; i++)
        {
            Player.Press(window.collectionCharacterSelectItems.GetItems()[0].buttonSelect.Object);
            Player.Wait(.2f);
        }
        Player.Wait(4.5f);
        Shot("militia");
        Player.WalkTo(militia.Entity.UnitUpgrade.Data.ActivateTriggerZone.Transform.Position);
        Player.WaitUntil(Services.Get<UiUnitUpgradeView>().IsShow, "the militia's drill");
        Player.Wait(1);
        Shot("drill");
        Close(Services.Get<UiUnitUpgradeView>(), Services.Get<UiUnitUpgradeView>().buttonClose);
        var zone = Services.Get<IBuildingsProvider>().GetTownHallEntity()!.TownHall.Data.ActivateTriggerZone!;
        Player.WalkTo(zone.Transform.Position);
        Player.WaitUntil(Services.Get<UiTownHallUpgradeView>().IsShow, "the list of the town hall");
        Player.Wait(1);
        Shot("town");
    }
}
