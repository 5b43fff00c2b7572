/*
 * Reads the sheet's buff rows and, once the import is complete, turns each into a BuffVo whose
 * named numbers are packed into one JSON object string.
 */
using Keepshore.Game.Data.Config.Sheets;

namespace Keepshore.Game.Battle.Tables;

/// <summary>The kinds of buffs.</summary>
public sealed class BuffsData : DataContainerBase
{
    [PageName("BuffsData")]
    public List<BuffScheme> TableData = [];

    [RemoteKey("buffs_data")]
    public List<BuffVo> Buffs = [];

    /// <summary>
    /// Builds a new list each time, so importing again replaces the buffs instead of adding to
    /// them.
    /// </summary>
    public override void ImportDataComplete() => Buffs = [.. TableData.Select(Read)];

    private static BuffVo Read(BuffScheme row)
    {
        string[] variables = [Variable(row.ParamName1, row.ParamVar1), Variable(row.ParamName2, row.ParamVar2), Variable(row.ParamName3, row.ParamVar3), Variable(row.ParamName4, row.ParamVar4)];
        return new BuffVo
        {
            type = row.BuffType,
            isUnique = row.IsUnique,
            variables = $"{{{string.Join(',', variables.Where(static variable => variable.Length > 0))}}}",
        };
    }

    /// <summary>
    /// An empty name yields an empty string, which Read drops before joining, so unused slots leave
    /// no stray comma: a=1 and b=2 give {"a":1,"b":2}, no names give {}.
    /// </summary>
    private static string Variable(string name, string value) => name.Length == 0 ? "" : $"\"{name}\":{Utilities.ParseFloat(value, out _)}";
}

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
