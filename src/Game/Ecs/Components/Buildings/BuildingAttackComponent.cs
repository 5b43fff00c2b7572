using Keepshore.Game.Battle;

namespace Keepshore.Game.Ecs.Components.Buildings;

[Game(1)]
public sealed class BuildingAttackComponent : DataComponent<OcBuildingAttack>
{
    /// <summary>Seconds until the next shot.</summary>
    public float AttackTimer;
}
