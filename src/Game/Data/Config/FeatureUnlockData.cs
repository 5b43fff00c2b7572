namespace Keepshore.Game.Data.Config;

/// <summary>The building that opens a feature, and how the player is told.</summary>
public sealed record FeatureUnlockData(string ReqBuilding, int ReqBuildingLv, bool ShowTutorialUI, string UnlockIcon);
