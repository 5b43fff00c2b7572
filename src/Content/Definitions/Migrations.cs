using Keepshore.Engine.Assets;
using Keepshore.Game.Data.Migrations;
using Keepshore.Game.Inventory.Lessons;

namespace Keepshore.Content.Definitions;

/// <summary>Changes to older saves where the tables have changed what the player already had.</summary>
internal static class Migrations
{
    public static void AddTo(AssetStore assets)
    {
        Add("Missions_0_3", new BegunMissionMigration { version = "0.3.0", fromMissionNumber = 31 });
        Add("Missions_0_4", new BegunMissionMigration { version = "0.4.0", fromMissionNumber = 16 });
        Shorten(EUpgradeSequenceType.ObjectsDamageItemTypeAxe, 50, 130, 340, 880, 2300, 5900, 15000, 40000);
        Shorten(EUpgradeSequenceType.ObjectsDamageItemTypePickaxe, 150, 390, 1000, 2600, 6900, 18000, 46000, 120000);
        Shorten(EUpgradeSequenceType.ObjectsDamageItemTypeFishingRod, 500, 1300, 3400, 8800);
        Shorten(EUpgradeSequenceType.ObjectsDamageItemTypeScissors, 500, 1300, 3400, 8800);

        void Shorten(EUpgradeSequenceType lesson, params int[] formerPrices)
            => Add($"{lesson}_0_4", new LessonMigration { version = "0.4.0", lesson = lesson, formerPrices = formerPrices });

        void Add(string name, ABalanceMigrationStrategy migration) => assets.Add($"{ABalanceMigrationStrategy.Folder}/{name}", migration);
    }
}
