using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Config.Sheets;

namespace Keepshore.Game.Goods.Trade;

/// <summary>Multipliers for what customers pay, by house and its level. The coins of an order are multiplied by 1 plus the sum for all houses.</summary>
public sealed class HousesData : DataContainerBase
{
    private Dictionary<string, List<float>> _multipliers = [];

    [PageName("HousesData"), RemoteKey("houses_data")]
    public List<HousesScheme> HousesTableData = [];

    public override void ApplyData()
    {
        HousesTableData.RemoveAll(static row => row.BuildingID.Length == 0);
        _multipliers = HousesTableData.GroupBy(static row => row.BuildingID)
            .ToDictionary(static house => house.Key, static house => house.Select(static row => row.PurchaseMult).ToList());
    }

    /// <summary>Returns the multipliers of each house, in the order of the rows.</summary>
    public IReadOnlyDictionary<string, List<float>> GetBotPurchaseMult() => _multipliers;

    /// <summary>Returns the multiplier of a house. Levels without a row use the last row of the house; buildings without rows use 1.</summary>
    public float GetBuildingsPurchaseMult(string buildingId, int level)
    {
        HousesScheme? last = null;
        foreach (var row in HousesTableData)
        {
            if (row.BuildingID != buildingId)
                continue;
            last = row;
            if (row.Lv == level)
                break;
        }
        return last?.PurchaseMult ?? 1;
    }
}

/// <summary>Finds the table.</summary>
public static class HousesDataExtensions
{
    public static HousesData GetHousesTableData(this GameConfig config) => config.Table<HousesData>();
}

/// <summary>The multiplier of a house at one of its levels. A cashier rounds it down, so houses whose guests pay there need whole numbers.</summary>
[Columns(Needed = [nameof(BuildingID)])]
public sealed class HousesScheme
{
    public string BuildingID = "";
    public int Lv;
    public float PurchaseMult;
}
