using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Data;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Inventory;

/// <summary>Reports when the hero stops in the zone of a building that opens his window, such as the blacksmith.</summary>
public interface IBuildingCharacterUpgradeAddedReactiveSystem
{
    Observable<GameEntity> OnActivateZone { get; }

    /// <summary>Leaves out activations while something else is shown. A hero who stands in the zone then has to come again.</summary>
    void BlockActivateTriggerZone(bool value);
}

/// <inheritdoc cref="IBuildingCharacterUpgradeAddedReactiveSystem"/>
public sealed class BuildingCharacterUpgradeAddedReactiveSystem(GameContext context, IGameDataController data)
    : BuildingRoleSystem<OcCharacterUpgrade, BuildingCharacterUpgradeComponent>(context), IBuildingCharacterUpgradeAddedReactiveSystem
{
    private readonly Subject<GameEntity> _onActivateZone = new();
    private bool _isBlockActivateTriggerZone;

    public Observable<GameEntity> OnActivateZone => _onActivateZone;

    public void BlockActivateTriggerZone(bool value) => _isBlockActivateTriggerZone = value;

    protected override void SetUp(BuildingView building, OcCharacterUpgrade role)
    {
        var zone = role.ActivateTriggerZone;
        if (role.FeatureType == EFeatureUnlockType.CharUpgrades)
            building.OnLevelUp.Subscribe(level => data.CurrentGameData.LastCharacterUpgradeLevel = level).TiedTo(building);
        zone.ShowAt(building, static level => level > 0);
        zone.OnActivate.Where(_ => !_isBlockActivateTriggerZone).Subscribe(_ => _onActivateZone.OnNext(building.Entity)).TiedTo(zone);
    }
}

/// <summary>A building where the hero is upgraded or changes his gear.</summary>
public sealed class OcCharacterUpgrade : Role<OcCharacterUpgrade, BuildingCharacterUpgradeComponent>
{
    /// <summary>The features of the hero's window, one for each tab.</summary>
    public static readonly IReadOnlyList<EFeatureUnlockType> UpgradeCharacterFeatures =
        [EFeatureUnlockType.Customization, EFeatureUnlockType.CharUpgrades, EFeatureUnlockType.Equipment, EFeatureUnlockType.Tools,
            EFeatureUnlockType.Inventory];

    public required TriggerZone ActivateTriggerZone { get; init; }

    /// <summary>The tab with which the hero's window opens here.</summary>
    public EFeatureUnlockType FeatureType { get; init; } = EFeatureUnlockType.CharUpgrades;
}

[Game(3)]
public sealed class BuildingCharacterUpgradeComponent : DataComponent<OcCharacterUpgrade>;
