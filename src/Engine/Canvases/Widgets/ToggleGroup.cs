namespace Keepshore.Engine.Canvases.Widgets;

/// <summary>Toggles of which at most one is on.</summary>
public sealed class ToggleGroup
{
    public Toggle? Current => Toggles.Find(toggle => toggle is { IsOn: true, IsGone: false });

    internal List<Toggle> Toggles { get; } = [];
}
