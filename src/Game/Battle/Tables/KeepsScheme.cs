namespace Keepshore.Game.Battle.Tables;

/// <summary>What a building's workers can do at one of its levels. A building's rows stand in the order of its levels.</summary>
public sealed class KeepsScheme
{
    public string BuildingID = "";
    public float ObjDamage;

    /// <summary>A resource that they may gather from this level on.</summary>
    public string AllowedResAdd = "";
}
