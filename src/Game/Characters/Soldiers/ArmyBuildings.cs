using Keepshore.Engine.Cameras;
using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Characters.Soldiers;

/// <summary>The place at a militia yard where the hero orders soldiers.</summary>
public sealed class OcProduce : Role<OcProduce, ProduceZoneComponent>
{
    private bool _isTravelLevel;

    public required TriggerZone TriggerZoneActivate { get; init; }

    /// <summary>Shows the soldiers while the hero stands there.</summary>
    public required VirtualCamera VirtualCamera { get; init; }

    public void Construct(ISceneController scenes) => _isTravelLevel = scenes.IsTravelLevel;

    protected override void Init()
    {
        base.Init();
        TriggerZoneActivate.Show(false);
        TriggerZoneActivate.OnActivate.Subscribe(_ => VirtualCamera.Object.IsActive = true).TiedTo(this);
        TriggerZoneActivate.OnDeactivate.Subscribe(_ => VirtualCamera.Object.IsActive = false).TiedTo(this);
        // On a journey soldiers come without an order.
        if (!_isTravelLevel)
            Entity.Building.OnLevelChange.Subscribe(level => TriggerZoneActivate.Show(level > 0)).TiedTo(this);
    }
}

[Game(21)]
public sealed class ProduceZoneComponent : DataComponent<OcProduce>;

/// <summary>The place where the hero replaces the soldiers of militia yards with better ones, for a price.</summary>
public sealed class OcUnitUpgrade : Role<OcUnitUpgrade, UnitUpgradeComponent>
{
    public required TriggerZone ActivateTriggerZone { get; init; }

    /// <summary>The yards that it serves.</summary>
    public required IReadOnlyList<OcProductionCharacter> OcProductionCharacters { get; init; }

    protected override void Init()
    {
        base.Init();
        ActivateTriggerZone.ShowAt(Entity.Building, static level => level > 0);
    }
}

[Game(44)]
public sealed class UnitUpgradeComponent : DataComponent<OcUnitUpgrade>;

/// <summary>Shows over a militia yard how far the training of the next soldier is.</summary>
public sealed class TrainingProgress(OcProductionCharacter yard, AProgressView view) : Component
{
    private IProductionCharacterExecuteSystem _training = null!;
    private bool _isShown;

    public void Construct(IProductionCharacterExecuteSystem training) => _training = training;

    protected override void OnUpdate()
    {
        if (yard.IsInProduceProcess != _isShown)
            view.SetActive(_isShown = yard.IsInProduceProcess);
        if (_isShown)
            view.SetProgress(_training.GetProgress(yard));
    }
}
