using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Objects;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Progression;

/// <summary>The player's level and the way to the next one.</summary>
public sealed class UiCastleProgressView : UiView
{
    public required SceneObject levelRoot;
    public required Slider slider;
    public required Label textProgress;
    public required Label textLevel;
    public required Image icon;

    /// <summary>Where experience flies.</summary>
    public required Rect CollectPoint;

    /// <summary>Swells when experience lands.</summary>
    public required Rect punchScaleTransform;

    public required SceneObject maxLevelRoot;
    public required Label textMaxLevel;
}
