using Keepshore.Engine.Animation;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Buildings.Zones;

/// <summary>Where a building is paid for, and how its construction is presented.</summary>
public sealed class OcBuildTrigger : Role<OcBuildTrigger, BuildTriggerComponent>
{
    /// <summary>Whether the building is built free of charge once it is unlocked.</summary>
    public bool AutoBuild { get; init; }

    public required TriggerZone BuildTriggerZone { get; init; }

    /// <summary>A wider zone without a mark. While the hero is there, the player gets help with the price, or can shorten the work.</summary>
    public TriggerZone? ActivateUiTriggerZone { get; init; }

    public required UiTimerBuildingView UiTimerBuildingView { get; init; }

    /// <summary>Shown while the building is locked.</summary>
    public CanvasRequiredLevel? CanvasRequiredLevel { get; init; }

    /// <summary>Whether the camera shows the zone when it opens.</summary>
    public bool ShouldHighlightCamera { get; init; } = true;

    public EBuildingBuildAction BuildAction { get; init; }

    /// <summary>The point that the camera looks at during the construction; the building itself if not set.</summary>
    public SceneObject? BuildActionCameraTarget { get; init; }

    /// <summary>Opens what closes the site, before the building rises.</summary>
    public Animator? AnimatorBuildActionCamera { get; init; }

    /// <summary>Name of an effect that is played when the camera shows the construction.</summary>
    public string? FxBuildActionCamera { get; init; }

    /// <summary>Where that effect is played; the building itself if not set.</summary>
    public SceneObject? RootFxBuildActionCamera { get; init; }

    /// <summary>Places that the camera visits after the construction, with <see cref="EBuildingBuildAction.FlyToTarget"/>.</summary>
    public IReadOnlyList<FlyToTarget> FlyToTargets { get; init; } = [];
}

[Game(10)]
public sealed class BuildTriggerComponent : DataComponent<OcBuildTrigger>;

/// <summary>How the construction of a building is presented.</summary>
public enum EBuildingBuildAction
{
    /// <summary>The building rises in front of the hero.</summary>
    None = 0,

    /// <summary>The camera flies to the building and shows its construction.</summary>
    CameraTargetOutIn = 1,

    /// <summary>The camera flies to the building and shows its construction with fireworks, like a new level of the castle.</summary>
    CastleExpand = 2,

    /// <summary>The building is built at once, and the camera visits what it has opened.</summary>
    FlyToTarget = 3,
}

/// <summary>A place that a new building has opened.</summary>
/// <param name="FocusOnTargetDelay">Seconds for which the camera stays.</param>
/// <param name="ActiveOnFocus">Becomes visible when the camera arrives.</param>
public sealed record FlyToTarget(SceneObject Target, float FocusOnTargetDelay, SceneObject? ActiveOnFocus = null);
