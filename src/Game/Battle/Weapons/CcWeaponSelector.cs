using Keepshore.Engine.Tweens;
using Keepshore.Game.Characters;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Battle.Weapons;

/// <summary>Draws the weapons of a character and puts them away.</summary>
public sealed class CcWeaponSelector(params IReadOnlyList<WeaponSelectorData> weapons) : WeaponSelectorBase(weapons)
{
    private Tween _hideActiveWeaponTween;
    private Tween _showActiveWeaponTween;

    /// <summary>It is put away when the work is done.</summary>
    public bool AutohideAfterAttack { get; init; } = true;

    /// <summary>Seconds from the last blow until then.</summary>
    public float DurationAutohideAfterAttack { get; init; } = 2;

    /// <summary>A weapon is on its way into or out of the hand.</summary>
    public bool IsChanging => _hideActiveWeaponTween.IsRunning || _showActiveWeaponTween.IsRunning;

    public override WeaponView? SetWeapon(string id)
    {
        _hideActiveWeaponTween.Kill();
        var weapon = base.SetWeapon(id);
        SetArmed(weapon is not null);
        return weapon;
    }

    /// <summary>Draws a weapon, after the one before was put away. A later wish takes the place of this one.</summary>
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
            // It may be half put away by now.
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
