using System.Reflection;
using Keepshore.Content.Models.Goods;
using Keepshore.Content.Models.Nature;
using Keepshore.Content.Models.People;
using Keepshore.Content.Models.Props;
using Keepshore.Content.People;
using Keepshore.Content.Symbols;
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Assets;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Game.Buildings;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;

namespace Keepshore.Content.Definitions;

/// <summary>
/// Pictures that are found by their names, mostly from tables: of currencies and buildings by their ids, of a building's levels by its id and the level
/// ("Castle/2"), of skins, chests and packs, and all symbols. Gear adds its own.
/// </summary>
public static class IconAssets
{
    public static void AddTo(AssetStore assets)
    {
        foreach (var currency in assets.LoadAll<CurrencyData>(CurrencyData.Folder))
            Add(currency.Id, currency.icon!);
        foreach (var building in assets.LoadAll<BuildingData>(BuildingData.Folder))
        {
            Add(building.Id, building.Icon!);
            foreach (var (index, icon) in building.Icons.Index())
                Add($"{building.Id}/{index + 1}", icon);
        }
        foreach (var symbol in typeof(SymbolBook).GetFields(BindingFlags.Static | BindingFlags.Public).Select(static field => field.GetValue(null))
            .OfType<Symbol>())
            Add(symbol.Name, symbol);

        foreach (string skin in Heroes.Skins)
            Add("Skin" + skin, PeopleLooks.Of(skin).Portrait);

        // Symbols of the goals that the game inserts when another goal can't be reached yet. The code names them, not a table.
        Add("ui_house_outlined", SymbolBook.Hammer);
        Add("ui_icon_star_xp_outlined", Icons.Star);
        AddModel("ui_icon_tree_outlined", static () => Trees.Stump);

        AddModel("present", static () => Chests.Present);
        AddModel("chest_free", static () => Chests.Plain);
        AddModel("chest_gift", static () => Chests.Gift);
        AddModel("chest_gear", static () => Chests.Gear);
        AddModel("chest_royal", static () => Chests.Royal);
        AddModel("coins_medium", static () => Heaps.Coins);
        AddModel("coins_large", static () => Heaps.ManyCoins);
        AddModel("pack_gem_large", static () => Heaps.Gems);
        AddModel("pack_tickets_large", static () => Heaps.Tickets);

        void AddModel(string id, Func<Solid> solid) => Add(id, new ModelPicture(solid));

        void Add(string id, Picture picture) => assets.Add($"{GameConfig.Icons}/{id}", picture);
    }
}
