/*
 * Pairs the caption of each tab in the debug console with a function that builds its panel on the
 * sheet it is given.
 */
using Keepshore.Game.Debug.Panels;
using Keepshore.Game.Debug.Saves;

namespace Keepshore.Game.Debug;

/// <summary>The tabs of the debug console, in order. A new panel needs its file and a line here.</summary>
public static class DebugPanels
{
    /// <summary>
    /// Holds functions instead of finished panels, because a panel needs a sheet to lay out its
    /// controls; each call makes a new one. The lambdas are static and capture nothing, so the
    /// sheet is all that a panel receives here.
    /// </summary>
    public static readonly IReadOnlyList<(string Caption, Func<IDebugSheet, UiDebugPanel> Make)> All =
    [
        ("Resources", static sheet => new UiDebugResourcesView(sheet)),
        ("Missions", static sheet => new UiDebugMissionView(sheet)),
        ("Items", static sheet => new UiDebugItemsSelectView(sheet)),
        ("Buffs", static sheet => new UiBuffDebugView(sheet)),
        ("Saves", static sheet => new UiDebugSavesView(sheet)),
        ("Adverts", static sheet => new UiDebugAdView(sheet)),
        ("Purchases", static sheet => new UiDebugPurchaseView(sheet)),
        ("Offers", static sheet => new UiOffersDebugView(sheet)),
        ("Info", static sheet => new UiDebugInfoView(sheet)),
        ("Level", static sheet => new UiDebugLevelView(sheet)),
        ("Settings", static sheet => new UiDebugSettingsView(sheet)),
    ];
}
