using Keepshore.Game.Ui;

namespace Keepshore.Game.Debug;

/// <summary>The tabs of the debug console, in their order. A new panel needs its file and a line here.</summary>
public static class DebugPanels
{
    public static readonly IReadOnlyList<(string Caption, Func<IDebugSheet, UiView> Make)> All =
    [
        ("Resources", static sheet => new UiDebugResourcesView(sheet)),
        ("Missions", static sheet => new UiDebugMissionView(sheet)),
    ];
}
