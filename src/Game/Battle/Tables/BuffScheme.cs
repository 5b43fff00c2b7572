namespace Keepshore.Game.Battle.Tables;

/// <summary>One kind of buff with up to four variables.</summary>
public sealed class BuffScheme
{
    public EBuffType BuffType;
    public bool IsUnique;
    public string ParamName1 = "", ParamVar1 = "";
    public string ParamName2 = "", ParamVar2 = "";
    public string ParamName3 = "", ParamVar3 = "";
    public string ParamName4 = "", ParamVar4 = "";
}
