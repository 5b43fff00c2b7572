namespace Keepshore.Game.Battle.Tables;

/// <summary>One island of the journey: its scene, its strength and what its stars pay.</summary>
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

    /// <summary>Of enemies; 0 counts as 1.</summary>
    public float EnemyHPMultiplier, EnemyAttackMultiplier;

    /// <summary>How many of the enemies placed there stay away.</summary>
    public int ForceRemoveUnits;
    public string RewardLootCollection = "";
}
