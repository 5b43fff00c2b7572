namespace Keepshore.Game.Battle.Tables;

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
