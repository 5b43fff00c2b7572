using Keepshore.Engine.Objects;

namespace Keepshore.Game.Battle;

/// <summary>A place for a weapon or one of its variants.</summary>
/// <param name="root">What bears the model.</param>
public sealed class WeaponSelectorData(WeaponData weaponData, SceneObject root)
{
    private WeaponData? _actualWeaponData;

    public SceneObject Root => root;

    /// <summary>Where the weapon's bolts begin; the holder's own point if left out.</summary>
    public SceneObject? BulletSpawnPoint { get; init; }

    public bool IsDefaultWeapon { get; init; }

    /// <summary>The weapon or variant that was asked for last.</summary>
    public WeaponData GetWeaponData() => _actualWeaponData ?? weaponData;

    public WeaponData GetRootWeaponData() => weaponData;

    /// <summary>Whether the weapon or a variant has this id; if so, it is the one from now on.</summary>
    public bool CheckAndSetActualWeaponData(string id)
    {
        if ((weaponData.Id == id ? weaponData : weaponData.WeaponDataVariant.Find(variant => variant.Id == id)) is not { } found)
            return false;
        _actualWeaponData = found;
        return true;
    }
}
