/*
 * Forwards two drawing switches to the cameras' current view and keeps no copy, so a change made
 * directly on the view shows here too.
 */
using Keepshore.Engine.Cameras;
using Keepshore.Engine.Composition;
using Keepshore.Game.Data.Config;

namespace Keepshore.Game.Visuals;

/// <inheritdoc cref="IVisualEffectsService"/>
public sealed class VisualEffectsService(CameraSystem cameras, GameConfig gameConfig) : IVisualEffectsService, IInitializable
{
    public bool OutlineEnabled
    {
        get => cameras.View.HasOutlines;
        set => cameras.View.HasOutlines = value;
    }

    public bool ShadowEnabled
    {
        get => cameras.View.HasBlobShadows;
        set => cameras.View.HasBlobShadows = value;
    }

    /// <summary>
    /// Goes through the setters, so a later call would overwrite switches made since; the shadow
    /// value applies without a platform check.
    /// </summary>
    public void Initialize() => (OutlineEnabled, ShadowEnabled) = (gameConfig.outlineFeatureEnabled, gameConfig.qualityFakeShadowsEnabledAndroid);
}
