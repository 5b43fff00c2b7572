using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Battle;

/// <summary>Chooses the weapon of a building.</summary>
public sealed class OcWeaponSelector : ObjectComponent
{
    protected override void Init()
    {
        base.Init();
        Entity.AddBuildingWeaponSelector(this);
    }
}
