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
}

[Game(10)]
public sealed class BuildTriggerComponent : DataComponent<OcBuildTrigger>;

/// <summary>What is shown between the last coin and the building.</summary>
public enum EBuildingBuildAction
{
    None = 0,
    CameraTargetOutIn = 1,
    CastleExpand = 2,
    FlyToTarget = 3,
}
