using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Characters;

/// <summary>Makes soldiers, one after the other.</summary>
public sealed class OcProductionCharacter : ObjectComponent
{
    /// <summary>Seconds for one soldier.</summary>
    public float productionInterval = 3;

    /// <summary>How often its soldiers became better ones.</summary>
    public int UpgradeUnitsLevel { get; private set; }

    public void UpgradeUnits() => UpgradeUnitsLevel++;

    public void SetUpgradeUnitsLevel(int level) => UpgradeUnitsLevel = level;

    protected override void Init()
    {
        base.Init();
        Entity.AddProductionCharacter(this, 0, false, false, productionInterval);
    }
}
