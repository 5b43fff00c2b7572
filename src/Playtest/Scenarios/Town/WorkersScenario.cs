/*
 * Raises five buildings by a level, then visits the woodcutter, the quarry and the farm in turn.
 * At the woodcutter's it waits for real wood on the pile before filling it; the other stops rely
 * on fixed pauses.
 */
using System.Numerics;
using Keepshore.Game.Goods.Piles;
using Keepshore.Game.Services.Scenes;

namespace Keepshore.Playtest.Scenarios.Town;

/// <summary>Shows workers at the woodcutter's, in the quarry and on the farm, and the carrier between the farm and the bakery.</summary>
internal sealed class WorkersScenario : BuilderScenario
{
    protected override void Play()
    {
        Arrive(SceneNames.Home);
        foreach (string id in (string[])["BuildingWoodcutter", "BuildingQuarry", "BuildingFarm", "BuildingBakery", "BuildingCarter"])
            Find(id).LevelUp();
        Player.WalkTo(-12.5f, 0);
        Player.Wait(3);
        Shot("woodcutter-goes");
        Player.Wait(4);
        Shot("woodcutter-strikes");
        var pile = Find("BuildingWoodcutter").Object.Require<OcCollectionZone>();
        Player.WaitUntil(() => pile.StockZone.Count > 0, "wood on his pile");
        Shot("woodcutter-home");
        // Offers as much wood as the pile's limit, so that the later picture shows the woodcutter
        // when his pile has no room left.
        pile.Stock.Receive("Wood", pile.Stock.Limit);
        Player.Wait(75);
        Shot("woodcutter-waits");

        // Sets the position directly instead of walking, so the way there costs no time.
        Player.Hero.Transform.Position = Find("BuildingQuarry").Transform.Position + new Vector3(3, 0, -4);
        Player.Wait(6);
        Shot("quarry");
        Player.Hero.Transform.Position = Find("BuildingFarm").Transform.Position + new Vector3(4, 0, 1);
        Player.Wait(6);
        for (int i = 0; i < 5; i++)
        {
            Player.Wait(1.7f);
            Shot($"farm{i}");
        }
    }
}
