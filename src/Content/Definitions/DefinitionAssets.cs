using Keepshore.Engine.Assets;
using Keepshore.Game.Data.Migrations;

namespace Keepshore.Content.Definitions;

/// <summary>
/// Adds the definitions of currencies, buildings, characters and the like to the asset store. The sounds must have been added before.
/// The game fills in the numbers from the tables when it starts.
/// </summary>
public static class DefinitionAssets
{
    public static void AddTo(AssetStore assets)
    {
        Currencies.AddTo(assets);
        Buildings.AddTo(assets);
        Gear.AddTo(assets);
        IconAssets.AddTo(assets);
        Lessons.AddTo(assets);
        assets.Add($"{ABalanceMigrationStrategy.Folder}/Missions_0_3", new BegunMissionMigration { version = "0.3.0", fromMissionNumber = 31 });
        Characters.AddTo(assets);
        Buffs.AddTo(assets);
    }
}
