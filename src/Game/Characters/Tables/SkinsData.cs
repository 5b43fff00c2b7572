using Keepshore.Game.Data.Config.Sheets;

namespace Keepshore.Game.Characters.Tables;

/// <summary>The looks of the hero.</summary>
public sealed class SkinsData : DataContainerBase
{
    [PageName("SkinsData")]
    public List<SkinsScheme> TableData = [];
}
