namespace Keepshore.Game.Data.Migrations;

/// <summary>A kind of building at a level.</summary>
public sealed record BuildingInfo(string Id, int Level);
