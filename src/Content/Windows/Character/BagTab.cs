/*
 * Builds the page with the purse's goods: a scrolling grid above a line of hint, and a text for an
 * empty purse laid over the grid's area. The page comes inactive from CharacterWindow.Page.
 */
using Keepshore.Content.Windows.Kit;
using Keepshore.Game.Buildings;
using Keepshore.Game.Inventory;
using Keepshore.Game.Inventory.Windows;
using Keepshore.Game.Ui.Collections;

namespace Keepshore.Content.Windows.Character;

/// <summary>The look of the tab with the goods in the purse.</summary>
internal static class BagTab
{
    private const float HintHeight = 52;

    public static UiTabResourcesView Make()
    {
        var page = CharacterWindow.Page("Bag");
        var grid = Lists.Cells();
        page.Add(Lists.Make(Rect.Filling(0, 0, 0, HintHeight), grid).Object);
        page.Add(new SceneObject("Hint", Rect.Band(0, HintHeight), Texts.Soft(32).Says("bag_iron")));
        var nothing = page.Add(new SceneObject("Nothing", Rect.Filling(90, 60, 90, 60), Texts.Dark(Texts.Big).Says("bag_empty")));
        // Has to follow Lists.Make, which puts the grid on an object; grid.Object is needed here
        // as the home of the collection.
        return page.Add(new UiTabResourcesView
        {
            FeatureUnlockType = EFeatureUnlockType.Inventory, rootFrameNoResources = nothing,
            collectionSlotCurrencyView = grid.Object.Add(new UiCollection<SlotItemCurrencyView>(grid.Object, Slots.Currency)),
        });
    }
}
