using Keepshore.Engine.Assets;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Config.Sheets;

namespace Keepshore.Content.Tables;

/// <summary>Checks all tables against each other, against the texts and against the content.</summary>
public sealed class TableCheck(AssetStore assets) : ITableCheck
{
    public IReadOnlyList<string> FindFaults(GameConfig config)
    {
        var faults = new Faults();
        new TableRules(config, assets, faults).Check();
        // Otherwise each goal and building that depends on a wrong cell would be named too.
        if (faults.All.All(Advice.Is))
            new StoryRules(config, faults).Check();
        return faults.All;
    }
}
