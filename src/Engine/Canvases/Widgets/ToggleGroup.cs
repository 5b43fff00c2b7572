namespace Keepshore.Engine.Canvases.Widgets;

/// <summary>Toggles of which at most one is on.</summary>
public sealed class ToggleGroup
{
    /// <summary>The one that is on can be switched off by a click.</summary>
    public bool AllowsNone { get; init; }

    public Toggle? Current => Toggles.Find(toggle => toggle is { IsOn: true, IsGone: false });

    internal List<Toggle> Toggles { get; } = [];
}
