using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Characters.Soldiers;

/// <summary>The barracks' zone where soldiers are ordered.</summary>
public sealed class OcProduce : Role<OcProduce, ProduceZoneComponent>;

[Game(21)]
public sealed class ProduceZoneComponent : DataComponent<OcProduce>;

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
