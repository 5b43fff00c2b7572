/*
 * Holds the map's rows and looks up a spot in a row that the caller hands in.
 */
using Keepshore.Game.Data.Config.Sheets;

namespace Keepshore.Game.Battle.Tables;

/// <summary>The lands of the map, from the start on.</summary>
public sealed class MapData : DataContainerBase
{
    [PageName("MapData")]
    public List<MapScheme> TableData = [];

    /// <summary>
    /// Counts from zero: 4 gives Spot5, while 5 or -1 gives an empty string.
    /// </summary>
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
