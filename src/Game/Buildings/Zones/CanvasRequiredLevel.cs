/*
 * Only holds references to two labels and an icon, which must all be set at creation; it draws
 * nothing itself.
 */
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Objects;

namespace Keepshore.Game.Buildings.Zones;

/// <summary>Tells what a locked building waits for.</summary>
public sealed class CanvasRequiredLevel : Component
{
    public required Label textLevel { get; init; }

    public required Label textCaption { get; init; }

    public required SceneObject iconLevelStar { get; init; }
}
