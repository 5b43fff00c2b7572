using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Tweens;
using Keepshore.Game.Battle.Weapons;
using Keepshore.Game.Characters;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Visuals.Cameras;

namespace Keepshore.Game.Inventory.Windows;

/// <summary>Shows the hero with his gear in the live picture of his window, on a turntable.</summary>
internal sealed class HeroStage(ICharactersController characters, IInventoryItemsProvider inventory, GameConfig config, Scene scene, TweenSystem tweens, LivePicture picture)
{
    private const float TurnTime = 14, HalfWidth = .95f, HalfHeight = 1.55f;

    /// <summary>Degrees by which the hero lags behind an even turn while his face is visible; he catches up while his back is.</summary>
    private const float LagAngle = 40;

    private readonly PictureStage _stage = new(scene, picture);
    private Link<CharacterView> _hero;
    private Tween _turning;

    /// <summary>Shows the hero in a skin. A hero who already wears it stays.</summary>
    public void Show(string templateName)
    {
        if (_hero.Value is { } shown && shown.Object.Name.Contains(templateName))
            return;
        var ground = _stage.Open();
        var turntable = ground.Add(new SceneObject("Turntable"));
        var hero = characters.CreateCharacterMainFor3dView(templateName, turntable, turntable.Transform.Position);
        hero?.Transform.Yaw = 180;
        _hero = hero;
        _stage.Frame(HalfWidth, 0, HalfHeight);
        Hold(inventory.GetEquippedWeaponId());
        Turn(turntable);
    }

    /// <summary>Puts a weapon into his hand, or his default one when there is none.</summary>
    public void Hold(string? weaponId)
    {
        if (_hero.Value is not { } hero || hero.Object.Get<CcWeaponSelector>() is not { } hand)
            return;
        string id = string.IsNullOrEmpty(weaponId) ? hand.GetDefaultWeapon()?.GetWeaponData().Id ?? "" : weaponId;
        if (id.Length == 0)
            return;
        hand.SetWeapon(id);
        config.SetLayerForFor3dView(hero.Object);
    }

    /// <summary>Turns the hero to the viewer and lets him cheer.</summary>
    public void Cheer()
    {
        if (_hero.Value is not { } hero)
            return;
        Turn(hero.Object.Parent!);
        hero.Animator?.SetTrigger(CharacterMotions.GetBuff);
    }

    public void Clear() => _stage.Clear();

    private void Turn(SceneObject turntable)
    {
        _turning.Kill();
        _turning = tweens.Value(0, 1, TurnTime, share => turntable.Transform.Yaw = 360 * share - LagAngle * MathF.Sin(share * MathF.Tau))
            .Ease(Eases.Linear).Loop().InRealTime().TiedTo(turntable);
    }
}
