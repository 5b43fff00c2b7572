using Keepshore.Game.Characters.Weapons;
using Keepshore.Game.Data.Config;

namespace Keepshore.Game.Characters.Hero;

/// <summary>
/// Puts a weapon that the hero has just received into his hand, for the length of an animation. He can't fight in that time, so he does it only away from
/// enemies.
/// </summary>
public interface IEquipmentAnimationService
{
    void PlayWeaponEquip(string itemId);
}

/// <inheritdoc cref="IEquipmentAnimationService"/>
public sealed class EquipmentAnimationService(ICharactersController characters, GameConfig gameConfig, TweenSystem tweens, Log log) : IEquipmentAnimationService
{
    private const string GetBuffClip = "Get Buff";

    /// <summary>Distance to the nearest enemy from which he has time for it, in metres.</summary>
    private const float SafeDistance = 12;

    private Tween _tween;

    public void PlayWeaponEquip(string itemId)
    {
        if (_tween.IsRunning)
            return;
        // The id of a weapon is that of its item without underscores.
        if (gameConfig.GetWeaponData(itemId.Replace("_", "")) is not { } weapon)
        {
            log.Error($"[{nameof(EquipmentAnimationService)}] Cannot play weapon equip animation for '{itemId}'");
            return;
        }
        if (characters.PlayerMain is not { } hero
            || characters.Enemies.Any(enemy => enemy.Transform.Position.FlatDistanceTo(hero.Transform.Position) < SafeDistance))
            return;
        var former = hero.DefaultWeapon;
        var ban = hero.BanBattle();
        hero.SetDefaultWeapon(weapon);
        hero.ApplyAnimationTrigger(CharacterMotions.GetBuff);
        _tween = tweens.RealDelay(hero.Animator?.LengthOf(GetBuffClip) ?? 0, () =>
        {
            ban.Dispose();
            if (former is not null)
                hero.SetDefaultWeapon(former);
        }).TiedTo(hero);
    }
}
