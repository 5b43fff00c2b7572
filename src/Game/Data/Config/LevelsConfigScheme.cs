namespace Keepshore.Game.Data.Config;

/// <summary>A level of the player: the experience it asks for, the reward of reaching it, and what its window tells.</summary>
public sealed class LevelsConfigScheme
{
    public int Level;

    /// <summary>Experience from this level to the next; empty in rows that only tell.</summary>
    public string XPLevels = "";
    public string CurrencyID = "";
    public int Amount;

    /// <summary>The level whose window lists this row.</summary>
    public int LevelUpgrades;
    public string Icon = "";
    public string CaptionLoc = "";
}
