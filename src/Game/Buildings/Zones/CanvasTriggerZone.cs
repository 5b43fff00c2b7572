using Keepshore.Engine.Canvases;
using Keepshore.Engine.Objects;

namespace Keepshore.Game.Buildings.Zones;

/// <summary>What is written on the ground of a zone.</summary>
public class CanvasTriggerZone : Component
{
    /// <summary>Grows from the lower edge as the zone is filled.</summary>
    public Image? imageProgress { get; init; }

    public void SetProgress(float progress) => imageProgress?.FillAmount = progress;
}
