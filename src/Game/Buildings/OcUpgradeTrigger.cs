using Keepshore.Game.Buildings.Upgrades;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Buildings;

/// <summary>The zone where a building's next level is paid for.</summary>
public sealed class OcUpgradeTrigger : ObjectComponent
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

    protected override void Init()
    {
        base.Init();
        Entity.AddUpgradeTrigger(this);
    }
}
