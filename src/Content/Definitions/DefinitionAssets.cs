using Keepshore.Engine.Assets;
using Keepshore.Game.Data.Migrations;

namespace Keepshore.Content.Definitions;

/// <summary>Adds everything that has an id to the asset store. Its numbers come from the tables when the game starts. Sounds must have been added before.</summary>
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
