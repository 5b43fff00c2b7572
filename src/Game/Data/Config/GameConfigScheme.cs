namespace Keepshore.Game.Data.Config;

/// <summary>A row of the main settings. It may fill any of four groups of columns.</summary>
public sealed class GameConfigScheme
{
    public string Key = "", Value = "";

    public string Languages = "", LanguageTitleLoc = "";

    public string FontOverrideID = "", FontOverrideFont = "";

    public string FeatureUnlock = "", ReqBuilding = "";
    public int ReqBuildingLv;
    public bool ShowTutorialUI;
    public string UnlockIcon = "";
}
