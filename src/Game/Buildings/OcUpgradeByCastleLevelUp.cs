using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Buildings;

/// <summary>Upgrades the building when the castle grows.</summary>
public sealed class OcUpgradeByCastleLevelUp : ObjectComponent
{
    protected override void Init()
    {
        base.Init();
        Entity.AddUpgradeByCastleLevelUp(this);
    }
}
