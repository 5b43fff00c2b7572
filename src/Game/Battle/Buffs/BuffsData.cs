using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Config.Sheets;
using Keepshore.Game.Data.Records;
using Newtonsoft.Json;

namespace Keepshore.Game.Battle.Buffs;

/// <summary>The table of buffs.</summary>
public sealed class BuffsData : DataContainerBase
{
    [PageName("BuffsData")]
    public List<BuffScheme> TableData = [];

    [RemoteKey("buffs_data")]
    public List<BuffVo> Buffs = [];

    public BuffVo? Get(EBuffType type) => Buffs.Find(buff => buff.type == type);

    /// <summary>Parses the variables of external rows at once, so that rows with a mistake are rejected.</summary>
    public override void ApplyData() => Buffs.ForEach(static buff => buff.GetVariables<IncreaseObjectDamageVariable>());

    public override void ImportDataComplete() => Buffs = [.. TableData.Select(Read)];

    private static BuffVo Read(BuffScheme row)
    {
        string[] variables = [Variable(row.ParamName1, row.ParamVar1), Variable(row.ParamName2, row.ParamVar2),
            Variable(row.ParamName3, row.ParamVar3), Variable(row.ParamName4, row.ParamVar4)];
        return new BuffVo
        {
            type = row.BuffType,
            isUnique = row.IsUnique,
            variables = $"{{{string.Join(',', variables.Where(static variable => variable.Length > 0))}}}",
        };
    }

    private static string Variable(string name, string value) => name.Length == 0 ? "" : $"\"{name}\":{Utilities.ParseFloat(value, out _)}";
}

/// <summary>Finds the table.</summary>
public static class BuffsDataExtensions
{
    public static BuffsData GetConfigBuffsData(this GameConfig config) => config.Table<BuffsData>();
}

/// <summary>One type of buff with up to four variables.</summary>
[Columns(Needed = [nameof(BuffType)], Optional = [nameof(ParamName3), nameof(ParamVar3), nameof(ParamName4), nameof(ParamVar4)])]
public sealed class BuffScheme
{
    public EBuffType BuffType;
    public bool IsUnique;
    public string ParamName1 = "", ParamVar1 = "";
    public string ParamName2 = "", ParamVar2 = "";
    public string ParamName3 = "", ParamVar3 = "";
    public string ParamName4 = "", ParamVar4 = "";
}

/// <summary>One type of buff. Its variables are a JSON object, which is parsed on first use.</summary>
public sealed class BuffVo
{
    private object? _variables;

    public EBuffType type;

    /// <summary>Whether a new buff of this type replaces an active one.</summary>
    public bool isUnique;
    public string variables = "";

    public T GetVariables<T>() where T : class
        => (T)(_variables ??= JsonConvert.DeserializeObject<T>(variables) ?? throw new JsonException($"{type} has no variables"));
}
