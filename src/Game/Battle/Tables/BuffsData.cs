using Keepshore.Game.Data.Config.Sheets;

namespace Keepshore.Game.Battle.Tables;

/// <summary>The kinds of buffs.</summary>
public sealed class BuffsData : DataContainerBase
{
    [PageName("BuffsData")]
    public List<BuffScheme> TableData = [];

    public List<BuffVo> Buffs = [];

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

    private static string Variable(string name, string value) => name.Length == 0 ? "" : $"\"{name}\":{Utilities.ParseFloat(value, out _)}";
}
