using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Battle.Targets;

/// <summary>Makes a building one that shoots.</summary>
public sealed class OcBuildingAttack : Role<OcBuildingAttack, BuildingAttackComponent>;

[Game(1)]
public sealed class BuildingAttackComponent : DataComponent<OcBuildingAttack>
{
    /// <summary>Seconds until the next shot.</summary>
    public float AttackTimer;
}
