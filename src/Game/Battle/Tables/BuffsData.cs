using Keepshore.Game.Data.Config.Sheets;
using Newtonsoft.Json;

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
        var variables = new[] { (row.ParamName1, row.ParamVar1), (row.ParamName2, row.ParamVar2), (row.ParamName3, row.ParamVar3), (row.ParamName4, row.ParamVar4) }
            .Where(static pair => pair.Item1.Length > 0)
            .ToDictionary(static pair => pair.Item1, static pair => Utilities.ParseFloat(pair.Item2, out _));
        return new BuffVo
        {
            type = Enum.Parse<EBuffType>(row.BuffType),
            isUnique = Utilities.ParseBool(row.IsUnique, out _),
            variables = JsonConvert.SerializeObject(variables),
        };
    }
}
