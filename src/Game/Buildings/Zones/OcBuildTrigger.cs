using Keepshore.Engine.Objects;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Buildings.Zones;

/// <summary>The zone where a building is paid for and built.</summary>
public sealed class OcBuildTrigger : Role<OcBuildTrigger, BuildTriggerComponent>
{
    /// <summary>Builds itself when it is unlocked; nothing is paid.</summary>
    public bool AutoBuild { get; init; }

    public required TriggerZone BuildTriggerZone { get; init; }

    /// <summary>Lies round the other one, for what shows when the hero is near.</summary>
    public TriggerZone? ActivateUiTriggerZone { get; init; }

    public required UiTimerBuildingView UiTimerBuildingView { get; init; }

    /// <summary>Shown while the building is locked.</summary>
    public CanvasRequiredLevel? CanvasRequiredLevel { get; init; }

    /// <summary>The camera shows the zone when it opens.</summary>
    public bool ShouldHighlightCamera { get; init; } = true;

    public EBuildingBuildAction BuildAction { get; init; }

    /// <summary>Where the camera waits for the building to rise; the building itself when nothing is said.</summary>
    public SceneObject? BuildActionCameraTarget { get; init; }

    /// <summary>The name of an effect that greets it.</summary>
    public string? FxBuildActionCamera { get; init; }

    /// <summary>What the camera visits once it stands.</summary>
    public IReadOnlyList<FlyToTarget> FlyToTargets { get; init; } = [];
}

[Game(10)]
public sealed class BuildTriggerComponent : DataComponent<OcBuildTrigger>;

/// <summary>How a building comes that opens something.</summary>
public enum EBuildingBuildAction
{
    /// <summary>It rises in front of the hero.</summary>
    None = 0,

    /// <summary>The camera flies to a place from which it is seen to rise.</summary>
    CameraTargetOutIn = 1,

    /// <summary>As a castle grows.</summary>
    CastleExpand = 2,

    /// <summary>It stands at once, and the camera visits what it has opened.</summary>
    FlyToTarget = 3,
}

/// <summary>A place that a new building has opened.</summary>
/// <param name="FocusOnTargetDelay">Seconds that the camera stays.</param>
/// <param name="ActiveOnFocus">Appears when the camera is there.</param>
public sealed record FlyToTarget(SceneObject Target, float FocusOnTargetDelay, SceneObject? ActiveOnFocus = null);
