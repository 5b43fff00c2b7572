/*
 * Swaps a building's weapon at once through the inherited SetWeapon, without the character
 * selector's delays for drawing and hiding.
 */
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Characters.Weapons;

/// <summary>Chooses the weapon of a building.</summary>
public sealed class OcWeaponSelector(params IReadOnlyList<WeaponSelectorData> places) : WeaponSelectorBase(places)
{
    protected override void Init()
    {
        base.Init();
        // Lets code that holds only the entity reach this selector.
        Entity.AddBuildingWeaponSelector(this);
    }
}

[Game(9)]
public sealed class BuildingWeaponSelectorComponent : DataComponent<OcWeaponSelector>;
