/*
 * Registers view templates in an AssetStore under keys made of a folder, a slash and the
 * template's name. AddTo walks through All for the views, lets MapArt and OfferWindows add their
 * own assets, and finally adds two arrows under the folder of TargetIndicatorsController. Code
 * that looks up a view must use the same folder and name, so a renamed template also changes its
 * key.
 */
using Keepshore.Content.Windows.Character;
using Keepshore.Content.Windows.Days;
using Keepshore.Content.Windows.Map;
using Keepshore.Engine.Assets;
using Keepshore.Game.Progression.Hints;
using Keepshore.Game.Ui;

namespace Keepshore.Content.Windows;

/// <summary>Adds the templates of all views and guiding arrows to the asset store, with the pictures of the map and the styles of offers.</summary>
public static class ViewAssets
{
    /// <summary>Sorted by name.</summary>
    public static readonly ITemplate[] All =
    [
        ArmyWindows.Militia,
        ArmyWindows.Recruits,
        BallistaWindow.Template,
        BarracksWindow.Template,
        BattleHeader.Template,
        BattleStartWindow.Template,
        BuildingPage.Template,
        CharacterWindow.Template,
        DailyWindow.Template,
        DebugOverlays.Adverts,
        DebugOverlays.Banner,
        DebugOverlays.FrameRate,
        DebugWindow.Template,
        DrillWindow.Template,
        FlyingIcons.RisingAmounts,
        FlyingIcons.Template,
        GainWindows.Disassembly,
        GainWindows.Received,
        GiftWindows.Boost,
        GiftWindows.Chest,
        GiftWindows.Weapon,
        Hints.EdgeArrows,
        Hints.Hand,
        Hints.Walking,
        Hints.Words,
        HudGifts.Offer,
        HudGifts.Warehouse,
        HudPanels.BuffPanel,
        HudPanels.ButtonPanel,
        HudPanels.DailyPanel,
        HudPanels.InventoryPanel,
        HudPanels.LevelPanel,
        HudPanels.PursePanel,
        IslandWindow.Template,
        ItemWindow.Template,
        LeaveWindow.Template,
        LevelUpWindow.Template,
        MapWindow.Template,
        MarketPopup.Template,
        MarketWindow.Template,
        MergeWindow.Template,
        MissionPanel.Template,
        NewFeatureWindow.Template,
        NotEnoughWindows.Price,
        NotEnoughWindows.Skip,
        OfferWindows.IconPanel,
        OfferWindows.Popup,
        RateWindow.Template,
        RecipesWindow.Template,
        ResultWindows.Defeat,
        ResultWindows.Victory,
        SettingsWindow.Template,
        ShopWindow.Template,
        SpeedUpWindow.Template,
        StoreWindow.Template,
        SwapWindow.Template,
        TownWindow.Template,
        TradeOffersWindow.Template,
        UpgradeWindow.Template,
        WarehouseWindow.Template,
    ];

    /// <summary>
    /// A template gets its key from this method, so an entry in All is enough to register a view.
    /// The list is shared and only read here; the store passed in is what changes.
    /// </summary>
    public static void AddTo(AssetStore assets)
    {
        // UpgradeWindow.Template, for example, is named after its view type, so its key is the
        // folder followed by "/UiButtonsUpgradeView". Two entries with the same name would ask for
        // the same key.
        foreach (var template in All)
            assets.Add($"{ViewBindings.Folder}/{template.Name}", template);
        MapArt.AddTo(assets);
        OfferWindows.AddTo(assets);
        // These two stay out of All because that loop would put them in the views' folder. The
        // cast gives the bracketed list a type, which foreach needs, and lets templates of
        // different views share one loop.
        foreach (var template in (ITemplate[])[Hints.LargeArrow, Hints.SmallArrow])
            assets.Add($"{TargetIndicatorsController.Folder}/{template.Name}", template);
    }
}
