using System.Runtime.CompilerServices;
using Keepshore.Content.Levels;
using Keepshore.Game.Data.Config.Sheets;
using Keepshore.Game.Buildings;
using Keepshore.Game.Goods.Workers;
using Keepshore.Game.Tests.Data.Config;
using Xunit;

namespace Keepshore.Game.Tests.Content;

public sealed class TableTests
{
    [Fact]
    public void TheShippedTablesHaveNoFault()
    {
        var shipped = new ShippedConfig();
        Assert.Empty(shipped.Messages);
        Assert.Empty(shipped.Config.FindFaults());
    }

    /// <summary>Each case writes a cell into the first line that begins like this, and names the place and what has to be said about it.</summary>
    [Theory]
    [InlineData("BuildingsData", "BuildingHouse1,2", "PriceCurrency1", "Wodo", "there is no 'Wodo'; did you mean Wood?")]
    [InlineData("BuildingsData", "BuildingHouse1,2", "PriceValue1", "", "the cell is empty, but PriceCurrency1 has Wood; fill in both or none")]
    [InlineData("BuildingsData", "BuildingHouse1,2", "PriceValue1", "-60", "-60 is below 0")]
    [InlineData("BuildingsData", "BuildingSquad2,1", "ReqLV1", "99", "the last level of BuildingSquad1 is 12")]
    [InlineData("BuildingsData", "Castle,2", "ReqLV1", "6", "LevelsData.csv has no line with LevelUpgrades 6 and Icon Castle/2, which tells the player")]
    [InlineData("BuildingsData", "BuildingGateEast,1", "PriceCurrency2", "Iron", "nobody can reach level 1 of BuildingGateEast: it needs Iron")]
    [InlineData("IslandsData", "4", "IslandId", "5", "5 comes after 3; write 4 and renumber what follows, or add the missing line")]
    [InlineData("IslandsData", "4", "IslandScene", "island_saltpan", "there is no 'island_saltpan'; did you mean island_saltpans?")]
    [InlineData("IslandsData", "4", "RC1_Stars_3", "1", "1 is below the 250 of RC1_Stars_2")]
    [InlineData("BallistaData", "40", "BallistaSkin", "Stone", "there is no 'Stone'; write one of: BallistaWood, BallistaIron, BallistaBronze")]
    [InlineData("CharactersData", "Keeper", "AttackDistance", "5", "his blow reaches only 3.5 m")]
    [InlineData("SkinsData", "SkinMason", "SkinID", "SkinStorm", null)]
    [InlineData("IapData", "noads_enabled", "ChestItemId", "", "the cell is empty, so the game ignores this column from here on; move up what stands below")]
    [InlineData("LootCollectionsData", "LootTools", "LootCollection", "", null)]
    [InlineData("AdsData", "rw_cart_cooldown", "Value", "5m", "'5m' is no value for this setting. Write a whole number, such as 12")]
    [InlineData("MissionsData", "16", "ParamX", "BuildingPier", "BuildingPier stands already when this goal comes")]
    public void AWrongCellIsNamedWithItsPlace(string table, string start, string column, string value, string? fault)
    {
        var edited = new EditedTable(table, start, column, value);
        var faults = new ShippedConfig(edited).Config.FindFaults();
        Assert.Contains($"{table}.csv, line {edited.Line}, column {column}: {fault}", faults);
    }

    /// <summary>Without its row, a level would change nothing for the worker of the building.</summary>
    [Fact]
    public void EveryWorkerHasARowForEachLevelOfTheBuildingThatDrivesHim()
    {
        var config = new ShippedConfig().Config;
        var rows = config.GetKeepsTableData().GetBotDamageData();
        var employers = new HomeIsland().Make().FindAll<OcSetBotDamageFromBuildingLevel>(alsoInactive: true)
            .Select(static role => role.TargetBuilding ?? role.Object.Name);
        Assert.Equal(rows.ToDictionary(static row => row.Key, static row => row.Value.Count),
            employers.ToDictionary(static id => id, id => config.GetBuildingData(id)!.MaxLevel));
    }
}
