using Keepshore.Game.Buildings;
using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Characters.Soldiers;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Data.Save;
using Keepshore.Game.Migrations;
using Keepshore.Game.Progression.Missions;
using Keepshore.Game.Progression.Tutorial;
using Keepshore.Playtest.Harness;
using Xunit;

namespace Keepshore.Game.Tests.Data;

/// <summary>For each version there is a save in the folder Saves that its last program has written after some time of play.</summary>
public sealed class OldSaveTests
{
    /// <param name="version">Version of the program that wrote the save.</param>
    /// <param name="refund">Coins that come back for levels of lessons that are gone.</param>
    /// <param name="mission">Number of his mission now, after others were inserted.</param>
    /// <param name="isMissionPaid">Whether the mission that the player had begun counts as reached, because another one is in its place.</param>
    /// <param name="militia">Number of soldiers in the militia yard.</param>
    [Theory]
    [InlineData("0.1.0", 0, 1, false, 0)]
    [InlineData("0.2.0", 0, 37, true, 2)]
    [InlineData("0.3.0", 5500, 51, true, 2)]
    [InlineData("0.4.0", 5500, 64, true, 2)]
    [InlineData("0.5.0", 0, 47, true, 0)]
    public void ASaveOfAnyVersionKeepsWhatThePlayerHasEarned(string version, long refund, int mission, bool isMissionPaid, int militia)
    {
        using var game = new GameFixture();
        byte[] file = File.ReadAllBytes(PathOf(version));
        game.Files.Files[GameDataDao.FileName] = file;
        var saved = new GameDataConverter().FromBytes(VersionedBytes.ConvertFromBytes(file)!.Data);
        game.Loop.Clock.SkipDate(saved.UtcTime - game.Loop.Clock.UtcNow);
        game.Arrive();

        // What the player was still owed is in his purse now.
        var purse = saved.Currencies;
        foreach (var owed in saved.CurrenciesAddTransaction.Values)
            purse[owed.Id!] += owed.Amount;
        purse[GameConfig.REGULAR_COINS] += refund;
        // So is what he has paid for something that requires another building first by now.
        var (level, town) = (game.Save.LevelVo, saved.LevelVo);
        foreach (var ((_, currency), amount) in GetPaid(town).Except(GetPaid(level)))
            purse[currency] += amount;
        Assert.All(purse, amount => Assert.InRange(game.GetAmount(amount.Key), amount.Value, long.MaxValue));

        Assert.All(town.BuildingVo, building => Assert.InRange(level.BuildingVo[building.Key].Level, building.Value.Level, int.MaxValue));
        // Nobody buys at the counter before the second house has its guests.
        Assert.False(game.Building("BuildingCashier").Level > 0 && game.Building("BuildingHouse2").Level == 0);
        Assert.All(level.BuildZoneAccumulated.Keys, guid => Assert.False(game.Get<IBuildingsProvider>().GetBuildingViewByGuid(guid)!.IsLocked));
        Assert.Superset(saved.InventoryItems.Keys.ToHashSet(), game.Save.InventoryItems.Keys.ToHashSet());
        Assert.Superset(saved.Offers.Select(static offer => offer.Id).ToHashSet(), game.Save.Offers.Select(static offer => offer.Id).ToHashSet());
        Assert.Equal((mission, isMissionPaid), (game.Save.MissionIndex + 1, game.Save.HasMissionActiveReward));
        Assert.Equal(militia, game.Get<IProductionCharacterExecuteSystem>().CountOf(game.Building("BuildingMilitia").Entity.ProductionCharacter.Data));
        Assert.All((saved.MainPlayerUpgrades ?? []).Where(learnt => FindLesson(learnt.Type) is not null), learnt => Assert.Equal(
            Math.Min(learnt.Level, FindLesson(learnt.Type)!.Sequence.Count), game.Save.MainPlayerUpgrades!.Find(lesson => lesson.Type == learnt.Type)!.Level));

        UpgradeSequence? FindLesson(EUpgradeSequenceType type) => game.Get<GameConfig>().GetUpgradeSequences().FirstOrDefault(lesson => lesson.Type == type);
    }

    /// <summary>
    /// The file Missions.csv has the missions of the previous version with their rewards. Each player stays at his mission, or it counts as reached if the
    /// table has another one now. A reward that waits for him is no smaller.
    /// </summary>
    [Fact]
    public void EveryMissionOfThePreviousVersionGoesOn()
    {
        using var game = new GameFixture();
        game.Arrive();
        var missions = game.Get<GameConfig>().GetMissionsData().MissionsDatas;
        var migrations = game.Get<IReadOnlyList<IBalanceMigration>>().Where(static migration => migration.Version.ToString() == WindowlessGame.PresentVersion
            && migration is BegunMissionMigration or InsertedMissionMigration).ToList();
        migrations.ForEach(game.Services.Inject);
        string[] former = File.ReadAllLines(PathOf("Missions.csv"));
        for (int index = 0; index < former.Length - 1; index++)
        {
            string[] mission = former[index].Split(',');
            (game.Save.MissionIndex, game.Save.HasMissionActiveReward) = (index, false);
            game.Save.MissionProgress = new MissionProgressDto(mission[0], 0);
            migrations.ForEach(static migration => migration.Migrate());
            var now = missions[game.Save.MissionIndex];
            Assert.Equal((mission[4], index), (now.RewardCurrency, index));
            Assert.InRange(now.RewardValue, int.Parse(mission[5]), int.MaxValue);
            if (!game.Save.HasMissionActiveReward)
                Assert.Equal(string.Join(',', mission[..4]), $"{now.MissionType},{now.ParamX},{now.ParamY},{now.ParamZ}");
        }
        // Who is at the last mission, or behind it, gets those that were inserted before it. A reward that waits there is paid first.
        foreach (var (index, isAtReward) in (ReadOnlySpan<(int, bool)>)[(former.Length - 1, false), (former.Length - 1, true), (former.Length, false)])
        {
            long tickets = game.GetAmount("Tickets");
            (game.Save.MissionIndex, game.Save.HasMissionActiveReward, game.Save.MissionProgress) = (index, isAtReward, null);
            migrations.ForEach(static migration => migration.Migrate());
            Assert.Equal(("BuildingWeir", false, tickets + (isAtReward ? missions[^1].RewardValue : 0)),
                (missions[game.Save.MissionIndex].ParamX, game.Save.HasMissionActiveReward, game.GetAmount("Tickets")));
        }
    }

    /// <summary>
    /// Until version 0.4.0, the daily gifts came with the second level of the castle, the daily goals with the clerk, and the tutorial was shorter.
    /// </summary>
    [Fact]
    public void FeaturesStayUnlockedAndTheTutorialStaysOver()
    {
        using var game = new GameFixture(version: "0.4.0");
        game.Arrive();
        foreach (var (id, level) in new[] { ("Castle", 2), ("BuildingHouse1", 1), ("BuildingTradeTent", 2), ("BuildingClerk", 1) })
            game.Building(id).LevelUp(level);
        game.Save.MissionIndex = 16;
        game.Save.LevelVo.BuildZoneAccumulated[game.Building("BuildingCart").Guid] = new() { [GameConfig.REGULAR_COINS] = 15 };
        long coins = game.GetAmount(GameConfig.REGULAR_COINS);
        game.Version = WindowlessGame.PresentVersion;
        game.Restart();
        game.Arrive();
        Assert.Equal(coins + 15, game.GetAmount(GameConfig.REGULAR_COINS));
        var features = game.Get<IFeatureUnlockController>();
        Assert.True(features.IsFeatureActive(EFeatureUnlockType.DailyReward) && features.IsFeatureActive(EFeatureUnlockType.DailyMissions));
        Assert.False(game.Building("BuildingCart").Entity.BuildTrigger.Data.BuildTriggerZone.Object.IsActiveInScene);
        Assert.False(game.Loop.Scene.Find<TutorialSceneController>()!.HasActiveStep());
    }

    /// <summary>Until version 0.4.0, the zone of the tavern took the price of its next level bit by bit. Now its window sells the whole level.</summary>
    [Fact]
    public void WhatWasPaidForALevelThatAWindowSellsComesBack()
    {
        using var game = new GameFixture(version: "0.4.0");
        game.Arrive();
        var tavern = game.Building("BuildingTavern");
        tavern.LevelUp(1);
        game.Save.LevelVo.UpgradeZoneAccumulated[tavern.Guid] = new() { [GameConfig.REGULAR_COINS] = 4500, ["Bread"] = 59 };
        var (coins, bread) = (game.GetAmount(GameConfig.REGULAR_COINS), game.GetAmount("Bread"));
        game.Version = WindowlessGame.PresentVersion;
        game.Restart();
        game.Arrive();
        Assert.Equal((coins + 4500, bread + 59), (game.GetAmount(GameConfig.REGULAR_COINS), game.GetAmount("Bread")));
    }

    /// <param name="version">Version in which the player reached the mission, but left before he took the reward.</param>
    [Theory]
    [InlineData("0.2.0", 21, "Experience", 60)]
    [InlineData("0.2.0", 26, "Gem", 15)]
    [InlineData("0.3.0", 120, "Tickets", 2)]
    [InlineData("0.4.0", 23, "RegularCoins", 200)]
    public void ARewardThatWaitedIsPaidAsItWasPromised(string version, int mission, string currency, int amount)
    {
        using var game = new GameFixture(version: version);
        game.Arrive();
        (game.Save.MissionIndex, game.Save.HasMissionActiveReward, game.Save.MissionProgress) = (mission - 1, true, null);
        long before = game.GetAmount(currency);
        game.Version = WindowlessGame.PresentVersion;
        game.Restart();
        game.Arrive();
        Assert.Equal((before + amount, false), (game.GetAmount(currency), game.Save.HasMissionActiveReward));
    }

    private static string PathOf(string file) => Path.Combine(AppContext.BaseDirectory, "Data", "Saves", file);

    /// <summary>Returns the paid parts of all prices, by building and currency.</summary>
    private static IEnumerable<KeyValuePair<(string, string), long>> GetPaid(LevelVo level)
        => from zone in level.BuildZoneAccumulated.Concat(level.UpgradeZoneAccumulated)
           from paid in zone.Value
           select new KeyValuePair<(string, string), long>((zone.Key, paid.Key), paid.Value);
}
