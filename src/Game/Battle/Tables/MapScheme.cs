namespace Keepshore.Game.Battle.Tables;

/// <summary>One land of the map, with room for up to five islands.</summary>
public sealed class MapScheme
{
    public int LandId;
    public string Background = "";
    public string Connector = "";
    public string Spot1 = "", Spot2 = "", Spot3 = "", Spot4 = "", Spot5 = "";
}
