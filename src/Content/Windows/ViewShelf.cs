/*
 * Fills an AssetStore with window and panel templates, using each template's name as the last part
 * of its key. AddTo registers the entries of All in the views' folder, then the assets of MapArt,
 * then two hint templates in the folder of TargetIndicatorsController. The folder decides who can
 * find a template, so a new one belongs in the list that matches its reader.
 */
using Keepshore.Content.Windows.Character;
using Keepshore.Content.Windows.Days;
using Keepshore.Content.Windows.Map;
using Keepshore.Engine.Assets;
using Keepshore.Engine.Objects;
using Keepshore.Game.Progression.Hints;
using Keepshore.Game.Ui;

namespace Keepshore.Content.Windows;

/// <summary>Puts the templates of all windows and panels into the store.</summary>
public static class ViewShelf
{
    /// <summary>
    /// The order here only sets the order of the calls to Add. Reading this field first initialises
    /// the classes whose templates it names.
    /// </summary>
    public static readonly ITemplate[] All =
    [
        HudPanels.LevelPanel, HudPanels.ButtonPanel, HudPanels.PursePanel, HudPanels.InventoryPanel, HudPanels.DailyPanel, DailyWindow.Template, MissionPanel.Template, SettingsWindow.Template, UpgradeWindow.Template, BarracksWindow.Template, ArmyWindows.Yards, ArmyWindows.Recruits, TownWindow.Template, LevelUpWindow.Template, SpeedUpWindow.Template, RecipesWindow.Template,
        NewFeatureWindow.Template, TradeOffersWindow.Template, MarketWindow.Template, MarketPopup.Template, SwapWindow.Template,
        BuildingPage.Template, RateWindow.Template, Hints.Words, Hints.Hand, Hints.Walking, Hints.EdgeArrows, FlyingIcons.Template, FlyingIcons.Gains, DebugWindow.Template,
        GiftWindows.Chest, GiftWindows.Boost, GiftWindows.Weapon, KeepsWindow.Template, NotEnoughWindows.Price, NotEnoughWindows.Skip, HudGifts.Offer, HudGifts.Keeps,
        BattleHeader.Template, BallistaWindow.Template, HudPanels.BuffPanel, BattleStartWindow.Template, IslandWindow.Template, MapWindow.Template, ResultWindows.Victory, ResultWindows.Defeat,
        CharacterWindow.Template, ItemWindow.Template, MergeWindow.Template, GainWindows.Received, GainWindows.Apart,
    ];

    public static void AddTo(AssetStore assets)
    {
        foreach (var template in All)
            assets.Add($"{ViewBindings.Folder}/{template.Name}", template);
        MapArt.AddTo(assets);
        // Kept apart from All because their keys start with another folder. The cast supplies the
        // element type that a bare bracketed list lacks.
        foreach (var template in (ITemplate[])[Hints.Tutorial, Hints.Common])
            assets.Add($"{TargetIndicatorsController.Folder}/{template.Name}", template);
    }
}
