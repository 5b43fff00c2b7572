using Keepshore.Engine.Objects;

namespace Keepshore.Game.Battle;

/// <summary>The model of a weapon in somebody's hand.</summary>
public sealed class WeaponView : Component
{
    public WeaponData? WeaponData { get; private set; }

    public void SetData(WeaponData weaponData) => WeaponData = weaponData;
}
