using Keepshore.Game.Characters.Attacks;
using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Characters.Harvest;
using Keepshore.Game.Characters.Weapons;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Ecs;
using Keepshore.Game.Services.Scenes;

namespace Keepshore.Game.Characters;

/// <summary>The weapon in a character's hand: which one suits a target, and when it is put away.</summary>
internal sealed class CharacterWeapon(CharacterView character)
{
    private GameConfig _config = null!;
    private ISceneController _scenes = null!;
    private IInventoryItemsProvider _inventory = null!;
    private IServices _services = null!;
    private TweenSystem _tweens = null!;
    private Log _log = null!;
    private IAttackSettings? _settingsOfKind;
    private CcWeaponSelector? _selector;
    private Tween _putAway;

    public WeaponView? Held => _selector?.CurrentWeapon;

    /// <summary>Whether the character can take tools and weapons into its hand. Those of soldiers and raiders are a fixed part of their looks.</summary>
    public bool CanHoldWeapons => _selector is not null;

    public bool IsChanging => _selector?.IsChanging == true;

    /// <summary>The weapon that the character uses unless its target needs another one.</summary>
    public WeaponData? Default { get; private set; }

    /// <summary>How the character strikes: as the weapon in its hand does, otherwise as its kind does. Null when it can't strike.</summary>
    public IAttackSettings? AttackSettings => Held?.WeaponData.AttackSettings ?? _settingsOfKind;

    private bool IsPutAwayAfterWork => _selector is { AutohideAfterAttack: true } && !character.IsMainPlayerFor3dView && !_scenes.IsTravelLevel;

    public void Construct(GameConfig config, ISceneController scenes, IInventoryItemsProvider inventory, IServices services, TweenSystem tweens, Log log)
    {
        _config = config;
        _scenes = scenes;
        _inventory = inventory;
        _services = services;
        _tweens = tweens;
        _log = log;
    }

    public void SetUp()
    {
        if (character.CharacterData.AttackSettings?.Copy() is { } settings)
        {
            _services.Inject(settings);
            _settingsOfKind = settings;
        }
        _selector = character.Object.Get<CcWeaponSelector>();
        if (_selector is not null)
        {
            _selector.OnSetCurrentWeapon.Subscribe(SetReach).TiedTo(character);
            TakeInitialWeapon(_selector);
            PutAway();
        }
        Default = Held?.WeaponData ?? _config.GetDefaultWeaponData();
    }

    public void SetDefault(WeaponData weapon)
    {
        Default = weapon;
        if (_selector is null)
            _log.Error($"[{nameof(CharacterView)}] Character no component Entity.CharacterWeaponSelect");
        _selector?.SetWeaponById(weapon.Id, null);
    }

    /// <summary>Returns the weapon that the target needs if the character can hold it, otherwise the default one.</summary>
    public WeaponData? ChooseAgainst(GameEntity? target)
        => (target is { HasWeaponTarget: true } ? Find(target.WeaponTarget.Data.WeaponData.Id) : null)
            ?? Find(Default?.Id) ?? _selector!.GetDefaultWeapon()?.GetWeaponData();

    /// <summary>Returns the tool for a resource; null when the hero wears none of the needed kind. A worker has only one tool.</summary>
    public WeaponData? ChooseFor(CollectedResource resource)
    {
        var needed = Find(resource.GetWeaponTarget()?.Id);
        if (!character.IsMainPlayer)
            return _selector!.GetDefaultWeapon()?.GetWeaponData() ?? needed;
        return needed is null ? ChooseAgainst(null) : Find(_selector!.GetActualWeaponId(needed.Id, useInventory: true));
    }

    public void Draw(WeaponData weapon, Action whenDrawn)
    {
        _putAway.Kill();
        _selector!.SetWeaponById(weapon.Id, whenDrawn);
    }

    /// <summary>At home, puts the weapon away after a while, unless another blow follows.</summary>
    public void PutAwayLater()
    {
        if (!IsPutAwayAfterWork)
            return;
        _putAway.Kill();
        _putAway = _tweens.GameDelay(_selector!.DurationAutohideAfterAttack, PutAway).TiedTo(character);
    }

    /// <summary>Cancels a blow that waits for its random delay.</summary>
    public void Release() => (AttackSettings as IDisposable)?.Dispose();

    private void PutAway()
    {
        if (IsPutAwayAfterWork)
            _selector!.HideActiveWeapon(null);
    }

    private WeaponData? Find(string? id) => id is { Length: > 0 } ? _selector!.GetWeaponSelectorDataById(id)?.GetWeaponData() : null;

    /// <summary>At home the hero draws a tool only where he needs it. A worker has a tool of his own, whatever the hero wears.</summary>
    private void TakeInitialWeapon(CcWeaponSelector selector)
    {
        if (character.IsMainPlayerFor3dView)
            selector.TrySetDefaultWeapon(useInventory: true);
        else if (!character.IsMainPlayer)
            selector.SetWeapon(selector.GetDefaultWeapon()?.GetWeaponData().Id ?? "");
        else if (_scenes.IsTravelLevel && Find(_inventory.GetEquippedWeaponId()) is { } worn)
            selector.SetWeapon(worn.Id);
        else if (_scenes.IsTravelLevel)
            selector.TrySetDefaultWeapon(useInventory: false);
    }

    private void SetReach(WeaponView weapon)
    {
        float reach = weapon.WeaponData.OverrideAttackDistance > 0 ? weapon.WeaponData.OverrideAttackDistance : character.CharacterData.AttackDistance;
        character.Blackboard.AttackDistance.Value = character.Blackboard.CollectDistance.Value = reach;
    }
}
