using Keepshore.Engine.Assets;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Migrations;

namespace Keepshore.Content.Definitions;

/// <summary>Changes to older saves where the tables have changed what the player already had.</summary>
internal static class Migrations
{
    public static void AddTo(AssetStore assets)
    {
        ReplaceMissions("0.3.0", from: 31);
        ReplaceMissions("0.4.0", from: 16);
        ReplaceMissions("0.5.0", from: 23);
        Shorten("0.4.0", EUpgradeSequenceType.ObjectsDamageItemTypeAxe, 50, 130, 340, 880, 2300, 5900, 15000, 40000);
        Shorten("0.4.0", EUpgradeSequenceType.ObjectsDamageItemTypePickaxe, 150, 390, 1000, 2600, 6900, 18000, 46000, 120000);
        Shorten("0.4.0", EUpgradeSequenceType.ObjectsDamageItemTypeFishingRod, 500, 1300, 3400, 8800);
        Shorten("0.4.0", EUpgradeSequenceType.ObjectsDamageItemTypeScissors, 500, 1300, 3400, 8800);
        Shorten("0.5.0", EUpgradeSequenceType.SpeedWeapon, 1500, 4000, 10000, 25000);
        // The daily gifts and goals came with the castle and the clerk before, and now come with the house and the cart.
        Add("Buildings_0.5.0", new BuildingMigration
        {
            version = "0.5.0",
            buildingDependencies =
            [
                new(new("Castle", 2), new BuildingInfo("BuildingHouse1", 2)),
                new(new("BuildingClerk", 1), new BuildingInfo("BuildingCart", 1)),
            ],
        });
        // After the goal to fetch coins from the tent.
        Add("Tutorial_0.5.0", new TutorialMigration { version = "0.5.0", fromMissionNumber = 6 });
        // The second house, whose guests buy at the counter, came much later than the cashier before.
        Add("Buildings_0.6.0", new BuildingMigration
        {
            version = "0.6.0",
            buildingDependencies = [new(new("BuildingCashier", 1), new BuildingInfo("BuildingHouse2", 1))],
        });
        Add("Payments_0.6.0", new ClosedPaymentMigration { version = "0.6.0" });
        Add("Missions_0.6.0", new BegunMissionMigration { version = "0.6.0", missionNumbers = [11, 39, 45, 89, 91, 98, 104, 110, 117] });
        // It comes after the one above, which has the former numbers.
        Add("InsertedMissions_0.6.0", new InsertedMissionMigration { version = "0.6.0", insertedAfter = [20, 29, 56], lastNumber = 124 });

        void ReplaceMissions(string version, int from) => Add($"Missions_{version}", new BegunMissionMigration { version = version, fromMissionNumber = from });

        void Shorten(string version, EUpgradeSequenceType lesson, params int[] formerPrices)
            => Add($"{lesson}_{version}", new LessonMigration { version = version, lesson = lesson, formerPrices = formerPrices });

        void Add(string name, ABalanceMigrationStrategy migration) => assets.Add($"{ABalanceMigrationStrategy.Folder}/{name}", migration);
    }
}
