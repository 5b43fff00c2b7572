/*
 * Registers the steps that adapt a saved game to changed balance tables, each tagged with the
 * version it belongs to. AddTo holds the former data that the current tables no longer contain:
 * old rewards, old lesson prices, old building conditions and old mission numbers. Small local
 * functions wrap these in migration objects, and they all end in the last one, Add, which stores
 * them in one folder. The order of the calls matters, as the comments between them explain.
 */
using Keepshore.Engine.Assets;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Migrations;

namespace Keepshore.Content.Definitions;

/// <summary>Changes to older saves where the tables have changed what the player already had.</summary>
internal static class Migrations
{
    /// <summary>
    /// The former rewards, prices and numbers below describe tables as they once were. They must
    /// stay as they are when the current tables change, or old saves would be measured against the
    /// wrong values.
    /// </summary>
    public static void AddTo(AssetStore assets)
    {
        // These come first, because a mission that was begun counts as reached once it is replaced.
        PayWaitingReward("0.2.0", "0.3.0", from: 17,
            "10Gem 3Tickets 120 150 60Experience 200 200 10Gem 3Tickets 15Gem 500 500 500 1ChestKey 590 600 2Tickets 690 10Gem 2Tickets 760 770 2Tickets "
            + "1ChestKey 960 2Tickets 1100 1100 10Gem 1200 1200 2Tickets 1300 1ChestKey 2Tickets 1500 1500 2Tickets 10Gem 1700 2Tickets 1900 2000 1ChestKey "
            + "2200 2200 2Tickets 2400 10Gem 2Tickets 2700 2800 2Tickets 1ChestKey 3200 2Tickets 3500 3600 10Gem 3900 4000 2Tickets 4100 1ChestKey 2Tickets "
            + "4400 4500 2Tickets 10Gem 4700 2Tickets 4700 4800 1ChestKey 4800 4900 2Tickets 5000 10Gem 2Tickets 5100 5200 2Tickets 1ChestKey 5300 2Tickets "
            + "5400 5700 10Gem 6100 6200 2Tickets 6200 1ChestKey 2Tickets 6200 6200 2Tickets 10Gem 6200 2Tickets 6200 6200 1ChestKey");
        // Each of these calls starts from the version at which the previous one ended, and its
        // list holds the rewards of that earlier version. Here the rewards are those of 0.3.0, for
        // saves moving to 0.4.0.
        PayWaitingReward("0.3.0", "0.4.0", from: 17,
            "10Gem 3Tickets 120 150 60Experience 200 200 10Gem 3Tickets 15Gem 500 500 500 1ChestKey 450 450 450 2Tickets 450 500 5Gem 500 500 1Tickets "
            + "1ChestKey 900 900 900 2Tickets 950 950 5Gem 1000 1000 1Tickets 1050 1050 1100 1100 1ChestKey 1800 1800 1850 2Tickets 1900 1950 5Gem 2000 2050 "
            + "1Tickets 2100 2100 2150 2200 2Tickets 2250 1ChestKey 3000 3050 3100 2Tickets 3200 3300 5Gem 3400 3450 1Tickets 3600 3650 3700 3750 1ChestKey "
            + "4000 4100 4200 2Tickets 4400 4500 5Gem 4700 4800 1Tickets 5000 1ChestKey 4500 4550 4600 2Tickets 4750 4800 5Gem 1ChestKey 5000 1Tickets 5150 "
            + "5200 5300 1ChestKey 2Tickets 5500 5550 5Gem 1ChestKey 2Tickets");
        // This list starts at mission 23 instead of 17, so the number and the first entry have to
        // be changed together.
        PayWaitingReward("0.4.0", "0.5.0", from: 23,
            "200 10Gem 3Tickets 15Gem 500 500 500 1ChestKey 450 450 450 1ChestKey 2Tickets 450 500 5Gem 500 500 1Tickets 900 900 1ChestKey 900 2Tickets "
            + "950 950 5Gem 1000 1000 1ChestKey 1Tickets 1050 1050 1100 1100 1800 1800 1850 2Tickets 1900 1ChestKey 1950 5Gem 2000 2050 1Tickets 2100 "
            + "1ChestKey 2100 2150 2200 1ChestKey 2Tickets 2250 3000 3050 1ChestKey 3100 1ChestKey 2Tickets 3200 3300 5Gem 3400 3450 1Tickets 3600 3650 3700 "
            + "3750 4000 4100 4200 2Tickets 4400 4500 5Gem 4700 4800 1Tickets 5000 4500 4550 4600 2Tickets 4750 4800 5Gem 5000 1Tickets 5150 5200 5300 "
            + "2Tickets 5500 5550 5Gem 2Tickets");
        // The starting mission is set separately from that of the rewards for the same version: 31
        // here against 17 above, and 16 against 17 for 0.4.0. Only for 0.5.0 do both say 23.
        ReplaceMissions("0.3.0", from: 31);
        ReplaceMissions("0.4.0", from: 16);
        ReplaceMissions("0.5.0", from: 23);
        // The prices are the former ones, level by level from the cheapest. The axe and the
        // pickaxe had eight, the other lessons here four.
        Shorten("0.4.0", EUpgradeSequenceType.ObjectsDamageItemTypeAxe, 50, 130, 340, 880, 2300, 5900, 15000, 40000);
        Shorten("0.4.0", EUpgradeSequenceType.ObjectsDamageItemTypePickaxe, 150, 390, 1000, 2600, 6900, 18000, 46000, 120000);
        Shorten("0.4.0", EUpgradeSequenceType.ObjectsDamageItemTypeFishingRod, 500, 1300, 3400, 8800);
        Shorten("0.4.0", EUpgradeSequenceType.ObjectsDamageItemTypeScissors, 500, 1300, 3400, 8800);
        // This lesson changed one version later than the tools, hence 0.5.0.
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
        // Needs nothing but its version, as it carries no former data.
        Add("Payments_0.6.0", new ClosedPaymentMigration { version = "0.6.0" });
        // Lists single missions, where ReplaceMissions gives a number to start from. Missions
        // between the listed ones, such as 12 to 38, aren't named.
        Add("Missions_0.6.0", new BegunMissionMigration { version = "0.6.0", missionNumbers = [11, 39, 45, 89, 91, 98, 104, 110, 117] });
        // It comes after the one above, which has the former numbers.
        Add("InsertedMissions_0.6.0", new InsertedMissionMigration { version = "0.6.0", insertedAfter = [20, 29, 56], lastNumber = 124 });

        // The rewards are one string with a space between entries. An entry is an amount, followed
        // directly by a currency id unless it is a bare number: "10Gem" or "120". Each piece of a
        // joined string must therefore end in a space, or "2Tickets" and "1ChestKey" would run
        // together. The stored name carries the newer version, as in "Rewards_0.3.0".
        void PayWaitingReward(string formerVersion, string version, int from, string formerRewards) => Add($"Rewards_{version}", new WaitingRewardMigration
        {
            version = version, formerVersion = formerVersion, fromMissionNumber = from, formerRewards = formerRewards,
        });

        // Sets only the starting number and leaves the list of single missions at its default.
        void ReplaceMissions(string version, int from) => Add($"Missions_{version}", new BegunMissionMigration { version = version, fromMissionNumber = from });

        // The lesson's type is part of the name, because several lessons change in one version:
        // "ObjectsDamageItemTypeAxe_0.4.0" stands beside "ObjectsDamageItemTypePickaxe_0.4.0".
        void Shorten(string version, EUpgradeSequenceType lesson, params int[] formerPrices)
            => Add($"{lesson}_{version}", new LessonMigration { version = version, lesson = lesson, formerPrices = formerPrices });

        // The name is the key in the store, so kind and version together must be unique. A second
        // set of buildings for 0.6.0, for example, would need another name.
        void Add(string name, ABalanceMigrationStrategy migration) => assets.Add($"{ABalanceMigrationStrategy.Folder}/{name}", migration);
    }
}
