using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Config.Sheets;

namespace Keepshore.Game.Services.Scenes;

/// <summary>The enemy islands in the order of travel. Indices start at 0.</summary>
public sealed class IslandsData(GameConfig config, Log log) : DataContainerBase
{
    [PageName("IslandsData"), RemoteKey("islands_data")]
    public List<IslandsScheme> TableData = [];

    /// <summary>Names of the scenes to travel to, in order.</summary>
    public List<string> SceneOrder { get; } = [];

    /// <summary>Number of islands after which the order leads through the same ones again.</summary>
    public int RoundLength => SceneOrder.Distinct().Count();

    public override void ApplyData()
    {
        SceneOrder.Clear();
        SceneOrder.AddRange(TableData.Where(static row => row.IslandScene.Length > 0).Select(static row => row.IslandScene));
    }

    public IslandsScheme? GetSchemeByIndex(int index) => TableData.ElementAtOrDefault(index);

    public string GetCastleIcon(int index) => GetSchemeByIndex(index)?.CastleIcon ?? "";

    public bool GetCastleIsHard(int index) => GetSchemeByIndex(index)?.IsHard == true;

    public float GetEnemyHpMultiplier(int levelIndex) => GetSchemeByIndex(levelIndex) is { EnemyHPMultiplier: > 0 } row ? row.EnemyHPMultiplier : 1;

    public float GetEnemyAttackMultiplier(int levelIndex) => GetSchemeByIndex(levelIndex) is { EnemyAttackMultiplier: > 0 } row ? row.EnemyAttackMultiplier : 1;

    public int GetForceRemoveUnits(int levelIndex) => GetSchemeByIndex(levelIndex)?.ForceRemoveUnits ?? 0;

    /// <summary>Returns the reward for a number of stars. Islands beyond the table pay as much as the last one.</summary>
    public List<CurrencyAmount> GetRewardByStarsCount(int index, int starsCount)
    {
        var rewards = new List<CurrencyAmount>();
        if (starsCount is < 0 or > 3 || (GetSchemeByIndex(index) ?? TableData.LastOrDefault()) is not { } row)
            return rewards;
        foreach (var (currency, amounts) in (ReadOnlySpan<(string, int[])>)
        [
            (row.RewardCurrency1, [row.RC1_Stars_0, row.RC1_Stars_1, row.RC1_Stars_2, row.RC1_Stars_3]),
            (row.RewardCurrency2, [row.RC2_Stars_0, row.RC2_Stars_1, row.RC2_Stars_2, row.RC2_Stars_3]),
            (row.RewardCurrency3, [row.RC3_Stars_0, row.RC3_Stars_1, row.RC3_Stars_2, row.RC3_Stars_3]),
        ])
        {
            if (currency.Length == 0 || amounts[starsCount] <= 0)
                continue;
            if (config.DeserializeCurrencyAmount(currency, amounts[starsCount]) is { } reward)
                rewards.Add(reward);
            else
                log.Error($"[IslandsData] GetRewardByStarsCount potential error data for index = {index}, starsCount = {starsCount}");
        }
        return rewards;
    }
}

/// <summary>Finds the table.</summary>
public static class IslandsDataExtensions
{
    public static IslandsData GetIslandsTableData(this GameConfig config) => config.Table<IslandsData>();
}

/// <summary>One enemy island: its scene, its strength and its reward per number of stars.</summary>
[Columns(Needed = [nameof(IslandScene)], Optional = [nameof(RC1_Stars_0), nameof(RC2_Stars_0), nameof(RC3_Stars_0)])]
public sealed class IslandsScheme
{
    public int IslandId;
    public string IslandScene = "";
    public string CastleIcon = "";
    public bool IsHard;

    public string RewardCurrency1 = "";
    public int RC1_Stars_0, RC1_Stars_1, RC1_Stars_2, RC1_Stars_3;
    public string RewardCurrency2 = "";
    public int RC2_Stars_0, RC2_Stars_1, RC2_Stars_2, RC2_Stars_3;
    public string RewardCurrency3 = "";
    public int RC3_Stars_0, RC3_Stars_1, RC3_Stars_2, RC3_Stars_3;

    /// <summary>Multipliers for the island's enemies; 0 counts as 1.</summary>
    public float EnemyHPMultiplier, EnemyAttackMultiplier;

    /// <summary>Number of placed raiders that are left out, those nearest to the keep first.</summary>
    public int ForceRemoveUnits;
    public string RewardLootCollection = "";
}
