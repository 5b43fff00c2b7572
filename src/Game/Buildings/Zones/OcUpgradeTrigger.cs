using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Buildings.Zones;

/// <summary>The zone where a building's next level is paid for.</summary>
public sealed class OcUpgradeTrigger : Role<OcUpgradeTrigger, UpgradeTriggerComponent>
{
    /// <summary>Rises by itself as soon as it may; it has no zone.</summary>
    public bool AutoUpgrade { get; init; }

    public EUpgradeTrigger UpgradeTriggerType { get; init; }

    public TriggerZone? UpgradeTriggerZone { get; init; }

    /// <inheritdoc cref="OcBuildTrigger.ActivateUiTriggerZone"/>
    public TriggerZone? ActivateUiTriggerZone { get; init; }

    public UiTimerBuildingView? UiTimerBuildingView { get; init; }

    /// <summary>The camera shows the zone when an upgrade has become possible.</summary>
    public bool ShouldHighlightWhenUpgradeAvailable { get; init; }

    public EBuildingUpgradeAction UpgradeAction { get; init; }

    /// <summary>The next level is on its way.</summary>
    public bool HasAutoUpgradeProcess { get; set; }
}

[Game(48)]
public sealed class UpgradeTriggerComponent : DataComponent<OcUpgradeTrigger>;

/// <summary>How a next level is paid: in a window or in the zone itself.</summary>
public enum EUpgradeTrigger
{
    Default = 0,
    DropZone = 1,
}

/// <summary>How a new level is shown.</summary>
public enum EBuildingUpgradeAction
{
    None = 0,

    /// <summary>The camera flies there first.</summary>
    CastleExpand = 1,
}
