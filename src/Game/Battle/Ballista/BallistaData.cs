using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Config.Sheets;

namespace Keepshore.Game.Battle.Ballista;

/// <summary>The levels of the ballista.</summary>
public sealed class BallistaData : DataContainerBase
{
    [PageName("BallistaData"), RemoteKey("ballista_data")]
    public List<BallistaScheme> BallistaTableData = [];

    public override void ApplyData()
    {
        if (BallistaTableData.Count == 0)
            throw new InvalidDataException("The ballista needs a level");
    }

    /// <summary>Returns the values of a level. Levels beyond the table use its last row.</summary>
    public BallistaScheme GetDataByLevel(int level) => BallistaTableData[Math.Clamp(level, 1, BallistaTableData.Count) - 1];
}

/// <summary>Finds the table.</summary>
public static class BallistaDataExtensions
{
    public static BallistaData GetBallistaData(this GameConfig config) => config.Table<BallistaData>();
}

/// <summary>One level of the ballista.</summary>
[Columns(Needed = [nameof(BallistaAttackValue), nameof(BallistaShotsNum), nameof(BallistaAttackType)])]
public sealed class BallistaScheme
{
    /// <summary>Experience needed to get from the previous level to this one.</summary>
    public int BallistaReqXP;

    /// <summary>Experience gained per run.</summary>
    public int BallistaXPAdd;
    public int BallistaAttackValue;
    public int BallistaShotsNum;

    /// <summary>Number of bolts in one shot.</summary>
    public int BulletsCount;
    public int Scatter;
    public float SplashRange;

    /// <summary>Id of the weapon that it fires.</summary>
    public string BallistaAttackType = "";

    /// <summary>Name of the part of the model that this level shows.</summary>
    public string BallistaSkin = "";
}
