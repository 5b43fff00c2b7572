/*
 * Init registers this object on its entity, through which both settings can be read; they are
 * fixed at construction.
 */
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Buildings;

/// <summary>Upgrades the building when the castle grows.</summary>
public sealed class OcUpgradeByCastleLevelUp : ObjectComponent
{
    public int RequiredLevel { get; init; }

    public bool ShouldUpgradeEachLevel { get; init; }

    protected override void Init()
    {
        base.Init();
        Entity.AddUpgradeByCastleLevelUp(this);
    }
}
