using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Ecs.Views;
using Keepshore.Game.Services.Pools;

namespace Keepshore.Game.Characters.Weapons;

/// <summary>Base class for choosing the weapon of a character or a building.</summary>
public abstract class WeaponSelectorBase(params IReadOnlyList<WeaponSelectorData> places) : ObjectComponent
{
    private readonly Subject<WeaponView> _onSetCurrentWeapon = new();
    private IServices _container = null!;
    private IInventoryItemsProvider _inventory = null!;
    private PoolController _pool = null!;
    private AnimationHelper? _animationHelper;

    /// <summary>Emits a weapon once it is ready for use.</summary>
    public Observable<WeaponView> OnSetCurrentWeapon => _onSetCurrentWeapon;

    public WeaponView? CurrentWeapon { get; protected set; }
    protected TweenSystem Tweens { get; private set; } = null!;
    protected Log Log { get; private set; } = null!;
    private AnimationHelper? AnimationHelper => _animationHelper ??= Object.Find<AnimationHelper>();

    public void Construct(IServices container, IInventoryItemsProvider inventory, PoolController pool, TweenSystem tweens, Log log)
    {
        _container = container;
        _inventory = inventory;
        _pool = pool;
        Tweens = tweens;
        Log = log;
    }

    public WeaponSelectorData? GetDefaultWeapon()
    {
        foreach (var place in places)
        {
            if (place.IsDefaultWeapon)
                return place;
        }
        return places.Count > 0 ? places[0] : null;
    }

    /// <summary>Returns the id of the weapon that the hero wears in the slot of a default one.</summary>
    /// <param name="useInventory">What to return if he wears none: an empty id if true, the holder's default weapon if false.</param>
    public string GetActualWeaponId(string defaultId, bool useInventory)
    {
        string actual = _inventory.GetActualWeaponId(defaultId);
        if (actual == defaultId || GetWeaponSelectorDataById(defaultId)?.GetRootWeaponData().WeaponDataVariant.Exists(variant => variant.Id == actual) == true)
            return actual;
        return useInventory ? "" : GetDefaultWeapon()?.GetWeaponData().Id ?? "";
    }

    /// <summary>Changes the weapon without an animation. An unknown id leaves the holder without one.</summary>
    public virtual WeaponView? SetWeapon(string id)
    {
        if (IsCurrent(id))
            return CurrentWeapon;
        if (CurrentWeapon is { } former)
            DisableWeapon(former);
        CurrentWeapon = CreateWeapon(id);
        if (CurrentWeapon is { } weapon)
            Announce(weapon);
        return CurrentWeapon;
    }

    public bool TrySetDefaultWeapon(bool useInventory)
    {
        if (GetDefaultWeapon() is not { } place)
        {
            Log.Error($"OcWeaponSelector error default weapon not found {Object.Name}");
            return false;
        }
        string id = GetActualWeaponId(place.GetWeaponData().Id, useInventory);
        if (id.Length == 0)
            return false;
        SetWeapon(id);
        return true;
    }

    /// <summary>Returns the place that can hold the weapon or variant with this id, and selects it there.</summary>
    public WeaponSelectorData? GetWeaponSelectorDataById(string id)
    {
        foreach (var place in places)
        {
            if (place.CheckAndSetActualWeaponData(id))
                return place;
        }
        return null;
    }

    protected bool IsCurrent(string id) => CurrentWeapon?.WeaponData.Id == id;

    protected void Announce(WeaponView weapon) => _onSetCurrentWeapon.OnNext(weapon);

    /// <summary>Creates the model of a weapon. Returns null for an unknown id.</summary>
    protected WeaponView? CreateWeapon(string id)
    {
        if (id.Length == 0 || GetWeaponSelectorDataById(id) is not { } place)
            return null;
        var weapon = place.GetWeaponData();
        var view = _container.Copy(weapon.WeaponView ?? new Template<WeaponView>(weapon.Id, static () => new SceneObject("").Add(new WeaponView())),
            place.Root);
        var own = weapon.Copy();
        if (own.AttackSettings is { } settings)
            _container.Inject(settings);
        view.SetData(own, place);
        AnimationHelper?.UpdateCacheTransformByName();
        SetLayerWeight(own, own.OverrideLayerWeight);
        return view;
    }

    protected void DisableWeapon(WeaponView weapon)
    {
        _pool.ClearPoolObjects(weapon.Object);
        (weapon.WeaponData.AttackSettings as IDisposable)?.Dispose();
        SetLayerWeight(weapon.WeaponData, 0);
        weapon.Object.Destroy();
        AnimationHelper?.UpdateCacheTransformByName();
    }

    private void SetLayerWeight(WeaponData weapon, float weight)
    {
        if (weapon.OverrideLayerWeightName.Length > 0)
            AnimationHelper?.Animator.SetWeight(weapon.OverrideLayerWeightName, weight);
    }
}

/// <summary>A place for one weapon or one of its variants.</summary>
/// <param name="root">The object that the model is attached to.</param>
public sealed class WeaponSelectorData(WeaponData weaponData, SceneObject root)
{
    private WeaponData? _actualWeaponData;

    public SceneObject Root => root;

    /// <summary>Starting point of the weapon's projectiles; if not set, the holder's own.</summary>
    public SceneObject? BulletSpawnPoint { get; init; }

    public bool IsDefaultWeapon { get; init; }

    /// <summary>Returns the weapon or variant that was selected last.</summary>
    public WeaponData GetWeaponData() => _actualWeaponData ?? weaponData;

    public WeaponData GetRootWeaponData() => weaponData;

    /// <summary>Returns whether the weapon or one of its variants has this id, and selects it if so.</summary>
    public bool CheckAndSetActualWeaponData(string id)
    {
        if ((weaponData.Id == id ? weaponData : weaponData.WeaponDataVariant.Find(variant => variant.Id == id)) is not { } found)
            return false;
        _actualWeaponData = found;
        return true;
    }
}
