using Keepshore.Game.Buildings;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Characters.Soldiers;

/// <summary>Where a building stands in making its units.</summary>
public abstract class CharacterProductionComponent<T> : DataComponent<T> where T : class
{
    public int QueueProduction;
    public bool CanProduce;
    public bool IsInProduceProcess;

    /// <summary>Seconds left for the current unit.</summary>
    public float ProductionTimer;
}

/// <summary>The barracks' zone where soldiers are ordered.</summary>
public sealed class OcProduce : Role<OcProduce, ProduceZoneComponent>;

[Game(21)]
public sealed class ProduceZoneComponent : DataComponent<OcProduce>;

/// <summary>Makes soldiers, one after the other.</summary>
public sealed class OcProductionCharacter : Role<OcProductionCharacter, ProductionCharacterComponent>
{
    /// <summary>Seconds for one soldier.</summary>
    public float productionInterval = 3;

    /// <summary>How many soldiers belong to it at each of its levels.</summary>
    public IReadOnlyList<int> MaxUnits { get; init; } = [];

    public int GetMaxUnits => MaxUnits.AtLevel(Entity.BuildingView.BuildingView.Level);

    public int GetMaxUnitsNext => MaxUnits.AtLevel(Entity.BuildingView.BuildingView.Level + 1);

    /// <summary>How often its soldiers became better ones.</summary>
    public int UpgradeUnitsLevel { get; private set; }

    public void UpgradeUnits() => UpgradeUnitsLevel++;

    public void SetUpgradeUnitsLevel(int level) => UpgradeUnitsLevel = level;
}

[Game(23)]
public sealed class ProductionCharacterComponent : CharacterProductionComponent<OcProductionCharacter>;

/// <summary>Makes whole squads, better ones at higher levels.</summary>
public sealed class OcProductionAdvancedCharacter : Role<OcProductionAdvancedCharacter, ProductionAdvancedCharacterComponent>;

[Game(22)]
public sealed class ProductionAdvancedCharacterComponent : CharacterProductionComponent<OcProductionAdvancedCharacter>;

/// <summary>The building where recruits are hired.</summary>
public sealed class OcHireRecruits : Role<OcHireRecruits, HireRecruitsComponent>;

[Game(17)]
public sealed class HireRecruitsComponent : DataComponent<OcHireRecruits>;

/// <summary>The building where a squad is made whole again.</summary>
public sealed class OcSquadRepair : Role<OcSquadRepair, BuildingSquadRepair>
{
    public Squad? Squad { get; init; }
}

[Game(6)]
public sealed class BuildingSquadRepair : DataComponent<OcSquadRepair>;

/// <summary>The building where soldiers are upgraded.</summary>
public sealed class OcUnitUpgrade : Role<OcUnitUpgrade, UnitUpgradeComponent>;

[Game(44)]
public sealed class UnitUpgradeComponent : DataComponent<OcUnitUpgrade>;

/// <summary>The zone where items are forged.</summary>
public sealed class OcForgeZone : Role<OcForgeZone, ForgeZoneComponent>;

[Game(16)]
public sealed class ForgeZoneComponent : DataComponent<OcForgeZone>
{
    public bool CanProduce = true;
}
