using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Buildings.Zones;

/// <summary>The zone in which the next level of a building is paid for.</summary>
public sealed class OcUpgradeTrigger : Role<OcUpgradeTrigger, UpgradeTriggerComponent>
{
    /// <summary>Whether the building is upgraded free of charge as soon as possible, without a zone.</summary>
    public bool AutoUpgrade { get; init; }

    public EUpgradeTrigger UpgradeTriggerType { get; init; }

    public TriggerZone? UpgradeTriggerZone { get; init; }

    /// <inheritdoc cref="OcBuildTrigger.ActivateUiTriggerZone"/>
    public TriggerZone? ActivateUiTriggerZone { get; init; }

    public UiTimerBuildingView? UiTimerBuildingView { get; init; }

    /// <summary>Whether the camera shows the zone when an upgrade becomes possible.</summary>
    public bool ShouldHighlightWhenUpgradeAvailable { get; init; }

    public EBuildingUpgradeAction UpgradeAction { get; init; }

    /// <summary>Whether an automatic upgrade is pending.</summary>
    public bool HasAutoUpgradeProcess { get; set; }
}

[Game(48)]
public sealed class UpgradeTriggerComponent : DataComponent<OcUpgradeTrigger>;

/// <summary>How the next level is paid for: in a window or in the zone itself.</summary>
public enum EUpgradeTrigger
{
    Default = 0,
    DropZone = 1,
}

/// <summary>The presentation of a new level.</summary>
public enum EBuildingUpgradeAction
{
    None = 0,

    /// <summary>The camera flies to the building first.</summary>
    CastleExpand = 1,
}
