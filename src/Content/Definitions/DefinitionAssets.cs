using Keepshore.Engine.Assets;

namespace Keepshore.Content.Definitions;

/// <summary>
/// Adds the definitions of currencies, buildings, characters and the like to the asset store. The game fills in the numbers from the tables when it starts.
/// </summary>
/// <remarks>Lessons need the pictures of gear and icons, and these need currencies and buildings.</remarks>
public static class DefinitionAssets
{
    public static void AddTo(AssetStore assets)
    {
        Currencies.AddTo(assets);
        Buildings.AddTo(assets);
        Gear.AddTo(assets);
        IconAssets.AddTo(assets);
        var lessons = Lessons.AddTo(assets);
        Migrations.AddTo(assets);
        Characters.AddTo(assets, lessons);
        Buffs.AddTo(assets);
    }
}
