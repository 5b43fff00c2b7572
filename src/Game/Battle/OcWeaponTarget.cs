using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Battle;

/// <summary>Names the weapon that a building is hit with.</summary>
public sealed class OcWeaponTarget : ObjectComponent
{
    protected override void Init()
    {
        base.Init();
        Entity.AddWeaponTarget(this);
    }
}
