/*
 * Visits the islands in the order of the scenes and takes three shots on each. The first comes
 * after the level has loaded but before Arrive, the second after it, and the third when the hero
 * has walked inland. The army is put into the game data before the first journey, so that it is
 * there when a level loads.
 */
using Keepshore.Game.Data;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Services.Scenes;

namespace Keepshore.Playtest.Scenarios.Battle;

/// <summary>Shows each island with an army on it: the keep, the landing and the first camp.</summary>
internal sealed class IslandsScenario : Scenario
{
    private static readonly ArmyTransferVo[] Army =
    [
        new() { BuildingId = "BuildingMilitia", Level = 3 }, new() { BuildingId = "BuildingTavern", Level = 2 },
        new() { BuildingId = "BuildingWeaponRack", Level = 1 }, new() { BuildingId = "BuildingBallista", Level = 1 },
        Squad("BuildingSquad1", "SoldierSword", 5), Squad("BuildingSquad2", "ArcherRanger", 5), Squad("BuildingSquad3", "HeavyMace", 3),
    ];

    protected override void Play()
    {
        Arrive(SceneNames.Home);
        Services.Get<IGameDataController>().CurrentGameData.ArmyTransfer = [.. Army];
        // Distinct drops repeated names, so an island that occurs again in the order is shown
        // once.
        foreach (var (i, island) in Scenes.GetSceneOrder().Distinct().Index())
        {
            Scenes.LoadTravelLevel(i);
            Player.WaitUntil(() => Scenes.GetLastLevelName == island, island);
            Player.Wait(1.4f);
            Shot($"{i + 1}-{island}-keep");
            Arrive(island);
            Player.Wait(.8f);
            Shot($"{i + 1}-{island}-landing");
            Player.WalkTo(0, -17);
            Shot($"{i + 1}-{island}-camp");
        }
    }

    /// <summary>
    /// Repeats the soldier's id for each man: 5 men give five equal entries.
    /// </summary>
    private static ArmyTransferVo Squad(string building, string soldier, int men)
        => new() { BuildingId = building, Characters = [.. Enumerable.Repeat(soldier, men)] };
}
