namespace Keepshore.Game.Data.Migrations;

/// <summary>Who has the first building has the others too.</summary>
public sealed record BuildingDependency(BuildingInfo ExistsBuilding, params IReadOnlyList<BuildingInfo> BuildingToChange);
