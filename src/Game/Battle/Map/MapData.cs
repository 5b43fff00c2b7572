using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Config.Sheets;

namespace Keepshore.Game.Battle.Map;

/// <summary>The lands of the map, in the order of travel.</summary>
public sealed class MapData : DataContainerBase
{
    [PageName("MapData"), RemoteKey("map_data")]
    public List<MapScheme> TableData = [];

    /// <summary>Returns the name of the picture of an island's ground, on which its castle stands, or an empty one if the land has no such island.</summary>
    public string GetCastleBgVisualFromIndex(int index, MapScheme row) => index switch
    {
        0 => row.Spot1,
        1 => row.Spot2,
        2 => row.Spot3,
        3 => row.Spot4,
        4 => row.Spot5,
        _ => "",
    };
}

/// <summary>Finds the table.</summary>
public static class MapDataExtensions
{
    public static MapData GetMapTableData(this GameConfig config) => config.Table<MapData>();
}

/// <summary>One land of the map, with room for up to five islands.</summary>
public sealed class MapScheme
{
    public int LandId;
    public string Background = "";
    public string Connector = "";

    /// <summary>Names of the pictures of its islands' ground, on which the castles stand.</summary>
    public string Spot1 = "", Spot2 = "", Spot3 = "", Spot4 = "", Spot5 = "";
}
