using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Battle;

/// <summary>Chooses the weapon of a character.</summary>
public sealed class CcWeaponSelector : ObjectComponent
{
    protected override void Init()
    {
        base.Init();
        Entity.AddCharacterWeaponSelect(this);
    }
}
