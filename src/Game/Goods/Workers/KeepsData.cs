using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Config.Sheets;

namespace Keepshore.Game.Goods.Workers;

/// <summary>The table of the workers' damage and resources, by building and level. It has nothing to do with the keeps of enemies.</summary>
public sealed class KeepsData : DataContainerBase
{
    private Dictionary<string, List<float>> _botDamage = [];
    private Dictionary<string, List<string>> _botAllowedResources = [];

    [PageName("KeepsData"), RemoteKey("keeps_data")]
    public List<KeepsScheme> KeepsTableData = [];

    public override void ApplyData()
    {
        KeepsTableData.RemoveAll(static row => row.BuildingID.Length == 0);
        _botDamage = ByBuilding(static row => row.ObjDamage);
        _botAllowedResources = ByBuilding(static row => row.AllowedResAdd);
    }

    public IReadOnlyDictionary<string, List<float>> GetBotDamageData() => _botDamage;

    public IReadOnlyDictionary<string, List<string>> GetBotAllowedResources() => _botAllowedResources;

    private Dictionary<string, List<T>> ByBuilding<T>(Func<KeepsScheme, T> value)
        => KeepsTableData.GroupBy(static row => row.BuildingID).ToDictionary(static levels => levels.Key, levels => levels.Select(value).ToList());
}

/// <summary>Finds the table.</summary>
public static class KeepsDataExtensions
{
    public static KeepsData GetKeepsTableData(this GameConfig config) => config.Table<KeepsData>();
}

/// <summary>The values of a building's workers at one of its levels. A building's rows are in the order of its levels.</summary>
[Columns(Needed = [nameof(BuildingID)])]
public sealed class KeepsScheme
{
    public string BuildingID = "";
    public float ObjDamage;

    /// <summary>A resource that they may gather from this level on.</summary>
    public string AllowedResAdd = "";
}
