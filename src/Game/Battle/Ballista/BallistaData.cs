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

    /// <summary>Levels beyond the table are as its last.</summary>
    public BallistaScheme GetDataByLevel(int level) => BallistaTableData[Math.Clamp(level, 1, BallistaTableData.Count) - 1];
}

/// <summary>One level of the ballista.</summary>
public sealed class BallistaScheme
{
    /// <summary>Experience from the level before to this one.</summary>
    public int BallistaReqXP;

    /// <summary>Experience for each run.</summary>
    public int BallistaXPAdd;
    public int BallistaAttackValue;
    public int BallistaShotsNum;

    /// <summary>In one shot.</summary>
    public int BulletsCount;
    public int Scatter;
    public float SplashRange;

    /// <summary>The weapon it fires.</summary>
    public string BallistaAttackType = "";

    /// <summary>The model it shows.</summary>
    public string BallistaSkin = "";
}
