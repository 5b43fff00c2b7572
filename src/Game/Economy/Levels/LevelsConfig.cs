using System.Diagnostics.CodeAnalysis;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Config.Sheets;

namespace Keepshore.Game.Economy.Levels;

/// <summary>Player levels: the required experience, the rewards, and what the windows of new levels list.</summary>
public sealed class LevelsConfig(GameConfig config) : DataContainerBase
{
    [PageName("LevelsData"), RemoteKey("levels_data")]
    public List<LevelsConfigScheme> LevelsConfigData = [];

    /// <summary>Entry n is the experience from level n to the next. Entry 0 is 0.</summary>
    public List<int> XpLevels = [];

    public override void ApplyData()
        => XpLevels = [0, .. LevelsConfigData.Where(static row => int.TryParse(row.XPLevels, out _)).Select(static row => int.Parse(row.XPLevels))];

    /// <summary>Returns the level for a total of experience, or 0 when it is enough for the last level.</summary>
    public int GetLevelByExperience(int experience)
    {
        for (int level = 0; level < XpLevels.Count; level++)
        {
            experience -= XpLevels[level];
            if (experience < 0)
                return level;
        }
        return 0;
    }

    /// <summary>Returns the experience from the level below to this one. A level beyond the last one has the value of the last one.</summary>
    public int GetExperienceForLevel(int level) => level < 1 ? 0 : XpLevels[Math.Min(level, XpLevels.Count) - 1];

    public int GetTotalExperienceForLevel(int level) => XpLevels.Take(level).Sum();

    public bool IsLastLevel(int level) => level >= XpLevels.Count;

    public IEnumerable<LevelsConfigScheme> GetDataLevelUpgradesByLevel(int level) => LevelsConfigData.Where(row => row.LevelUpgrades == level);

    public bool HasLevelReward(int level, [NotNullWhen(true)] out CurrencyAmount? reward)
    {
        reward = LevelsConfigData.Where(row => row.Level == level && config.GetCurrencyData(row.CurrencyID) is not null)
            .Select(row => new CurrencyAmount(config.GetCurrencyData(row.CurrencyID), row.Amount))
            .FirstOrDefault();
        return reward is not null;
    }
}

/// <summary>Finds the table.</summary>
public static class LevelsConfigExtensions
{
    public static LevelsConfig GetLevelsConfigData(this GameConfig config) => config.Table<LevelsConfig>();
}

/// <summary>
/// A row of the table. The left part describes a player level. The right part has nothing to do with it: it is an entry in the window of the level that
/// it names.
/// </summary>
[Columns(Needed = [nameof(Level), nameof(XPLevels)])]
public sealed class LevelsConfigScheme
{
    public int Level;

    /// <summary>Experience from this level to the next; empty for the last level.</summary>
    public string XPLevels = "";
    public string CurrencyID = "";
    public int Amount;

    /// <summary>Level whose window shows the icon and the caption; 0 for none.</summary>
    public int LevelUpgrades;
    public string Icon = "";
    public string CaptionLoc = "";
}
