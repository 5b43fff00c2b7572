using Keepshore.Engine.Assets;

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
        Migrations.AddTo(assets);
        Characters.AddTo(assets);
        Buffs.AddTo(assets);
    }
}
