using Keepshore.Game.Data.Config.Sheets;

namespace Keepshore.Game.Battle.Tables;

/// <summary>The levels of the ballista.</summary>
public sealed class BallistaData : DataContainerBase
{
    [PageName("BallistaData")]
    public List<BallistaScheme> BallistaTableData = [];

    /// <summary>Levels beyond the table are as its last.</summary>
    public BallistaScheme GetDataByLevel(int level) => BallistaTableData[Math.Clamp(level, 1, BallistaTableData.Count) - 1];
}
