/*
 * Keeps a table of object health in two forms: the list of rows, and an index by ObjectID that
 * ApplyData builds from it and lookups read.
 */
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Config.Sheets;

namespace Keepshore.Game.Characters.Harvest;

/// <summary>Health of objects to harvest, by name.</summary>
public sealed class InteractiveObjectsData : DataContainerBase
{
    private Dictionary<string, InteractiveObjectScheme> _byId = [];

    [PageName("InteractiveObjectsData"), RemoteKey("interactive_objects_data")]
    public List<InteractiveObjectScheme> TableData = [];

    /// <summary>
    /// Of rows with the same ObjectID, the first wins; without DistinctBy, ToDictionary would throw
    /// on the second.
    /// </summary>
    public override void ApplyData() => _byId = TableData.DistinctBy(static row => row.ObjectID).ToDictionary(static row => row.ObjectID);

    /// <summary>
    /// Null for a name without a row, and for every name until ApplyData has run.
    /// </summary>
    public InteractiveObjectScheme? GetOverrideData(string objectId) => _byId.GetValueOrDefault(objectId);
}

/// <summary>Finds the table.</summary>
public static class InteractiveObjectsDataExtensions
{
    public static InteractiveObjectsData GetInteractiveObjectsData(this GameConfig config) => config.Table<InteractiveObjectsData>();
}

/// <summary>Health of one kind of object.</summary>
[Columns(Needed = [nameof(ObjectID), nameof(Health)])]
public sealed class InteractiveObjectScheme
{
    public string ObjectID = "";
    public float Health;
}
