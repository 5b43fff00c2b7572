using Keepshore.Engine.Animation;
using Keepshore.Engine.Objects;

namespace Keepshore.Game.Battle;

/// <summary>The model of a weapon in somebody's hand.</summary>
public sealed class WeaponView : Component
{
    public Animator? Animator { get; private set; }

    /// <summary>Its own, so that its blows are nobody else's.</summary>
    public WeaponData WeaponData { get; private set; } = null!;

    public WeaponSelectorData WeaponSelectorData { get; private set; } = null!;

    public void SetData(WeaponData weaponData, WeaponSelectorData weaponSelectorData) => (WeaponData, WeaponSelectorData) = (weaponData, weaponSelectorData);

    protected override void OnCreated() => Animator = Object.Find<Animator>();
}
