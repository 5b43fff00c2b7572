namespace Keepshore.Game.Buildings.Tables;

/// <summary>Another name, text and level number that a building shows at one of its levels.</summary>
public readonly record struct BuildingOverrideData(string Id, string DisplayName, string Description, int Level);
