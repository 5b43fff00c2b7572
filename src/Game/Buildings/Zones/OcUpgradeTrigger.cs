using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Buildings.Zones;

/// <summary>How a building gets its next level: for a price, in a zone or in the window that the zone opens, or free of charge.</summary>
public sealed class OcUpgradeTrigger : Role<OcUpgradeTrigger, UpgradeTriggerComponent>
{
    /// <summary>Whether the building is upgraded free of charge as soon as its requirements are met, without a zone.</summary>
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

/// <summary>How the next level is paid for.</summary>
public enum EUpgradeTrigger
{
    /// <summary>In a window that the zone opens.</summary>
    Default = 0,

    /// <summary>In the zone itself.</summary>
    DropZone = 1,
}

/// <summary>The presentation of a new level.</summary>
public enum EBuildingUpgradeAction
{
    None = 0,

    /// <summary>The camera flies to the building, whose look then changes under fireworks.</summary>
    CastleExpand = 1,
}
