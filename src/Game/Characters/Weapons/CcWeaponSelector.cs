using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Characters.Weapons;

/// <summary>Draws and puts away the weapons of a character.</summary>
public sealed class CcWeaponSelector(params IReadOnlyList<WeaponSelectorData> places) : WeaponSelectorBase(places)
{
    private Tween _hideActiveWeaponTween;
    private Tween _showActiveWeaponTween;

    /// <summary>Whether the character, when at home, puts the weapon away after the last blow.</summary>
    public bool AutohideAfterAttack { get; init; } = true;

    /// <summary>Seconds between the last blow and putting the weapon away.</summary>
    public float DurationAutohideAfterAttack { get; init; } = 2;

    /// <summary>Whether a weapon is being drawn or put away.</summary>
    public bool IsChanging => _hideActiveWeaponTween.IsRunning || _showActiveWeaponTween.IsRunning;

    public override WeaponView? SetWeapon(string id)
    {
        _hideActiveWeaponTween.Kill();
        var weapon = base.SetWeapon(id);
        SetArmed(weapon is not null);
        return weapon;
    }

    /// <summary>Draws a weapon after putting the previous one away. A later call replaces this one.</summary>
    public void SetWeaponById(string weaponId, Action? completeShow)
    {
        if (!IsCurrent(weaponId))
        {
            HideActiveWeapon(() =>
            {
                if (CreateWeapon(weaponId) is { } weapon)
                    ShowWeapon(weapon, completeShow);
            });
        }
        else if (IsChanging)
        {
            // The weapon may be half put away already.
            _hideActiveWeaponTween.Kill();
            ShowWeapon(CurrentWeapon!, completeShow);
        }
        else
        {
            completeShow?.Invoke();
        }
    }

    public void HideActiveWeapon(Action? complete)
    {
        _hideActiveWeaponTween.Kill();
        _showActiveWeaponTween.Kill();
        if (CurrentWeapon is not { } weapon)
        {
            complete?.Invoke();
            return;
        }
        SetArmed(false);
        _hideActiveWeaponTween = Play(weapon, weapon.WeaponData.TriggerHide, () =>
        {
            DisableWeapon(weapon);
            CurrentWeapon = null;
            complete?.Invoke();
        });
    }

    protected override void Init()
    {
        base.Init();
        Entity.AddCharacterWeaponSelect(this);
    }

    private void ShowWeapon(WeaponView weapon, Action? complete)
    {
        CurrentWeapon = weapon;
        SetArmed(true);
        _showActiveWeaponTween.Kill();
        _showActiveWeaponTween = Play(weapon, weapon.WeaponData.TriggerShow, () =>
        {
            Announce(weapon);
            complete?.Invoke();
        });
    }

    private void SetArmed(bool value) => Object.Get<CharacterView>()?.Animator?.SetFlag(CharacterMotions.Armed, value);

    private Tween Play(WeaponView weapon, string trigger, Action complete)
    {
        if (weapon.Animator is null)
            Log.Error($"error : {weapon.Object.Name} not set animator");
        weapon.Animator?.SetTrigger(trigger);
        return Tweens.GameDelay(weapon.Animator?.LengthOf(trigger) ?? 0, complete).TiedTo(this);
    }
}

[Game(57)]
public sealed class CharacterWeaponSelectComponent : DataComponent<CcWeaponSelector>;
