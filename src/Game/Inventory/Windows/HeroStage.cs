using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Characters.Weapons;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Visuals;

namespace Keepshore.Game.Inventory.Windows;

/// <summary>Shows the hero in his window: on a turntable in the live picture, with his gear and his stats. He cheers when something was improved.</summary>
public sealed class HeroStage(
    ICharactersController characters, IInventoryItemsProvider inventory, IUpgradeSequenceController upgrades, GameConfig config, Scene scene,
    TweenSystem tweens)
{
    private const float TurnTime = 14, HalfWidth = .95f, HalfHeight = 1.85f;

    /// <summary>Maximum deviation from an even turn, in degrees. The hero turns more slowly while his face is visible than while his back is.</summary>
    private const float MaxDeviation = 40;

    private readonly Subject<Unit> _onGearChange = new();
    private PictureStage _stage = null!;
    private IReadOnlyList<UiStatNumber> _numbers = [];
    private Link<CharacterView> _hero;
    private Tween _turning;

    /// <summary>Emits when gear was changed while the window is open. The hero already shows the change.</summary>
    public Observable<Unit> OnGearChange => _onGearChange;

    public void Initialize(UiCharacterUpgradeView window)
    {
        _stage = new PictureStage(scene, window.heroPicture);
        _numbers = window.Object.FindAll<UiStatNumber>(alsoInactive: true);
        inventory.OnEquipChangeComplete.Where(_ => window.IsShow()).Subscribe(ShowGear).TiedTo(window);
        inventory.OnDisassemble.Where(_ => window.IsShow()).Subscribe(_ => _onGearChange.OnNext(Unit.Default)).TiedTo(window);
        upgrades.OnCharacterUpgrade.Where(_ => window.IsShow()).Subscribe(_ => Cheer()).TiedTo(window);
    }

    /// <summary>Shows the hero as he is in the game. The player may have tried on another skin.</summary>
    public void Show()
    {
        if (characters.PlayerMain is { } hero)
            Show(hero.Object.Name);
        Hold(inventory.GetEquippedWeaponId());
    }

    /// <summary>Shows the hero in a skin. A hero who already wears it stays.</summary>
    public void Show(string templateName)
    {
        if (_hero.Value is { } shown && shown.Object.Name == templateName)
            return;
        var ground = _stage.Open();
        var turntable = ground.Add(new SceneObject("Turntable"));
        var hero = characters.CreateCharacterMainFor3dView(templateName, turntable, turntable.Transform.Position);
        hero?.Transform.Yaw = 180;
        _hero = hero;
        _stage.PlaceCamera(HalfWidth, 0, HalfHeight);
        Hold(inventory.GetEquippedWeaponId());
        Turn(turntable);
    }

    public void ShowStats()
    {
        if (characters.PlayerMain is not { } hero)
            return;
        foreach (var number in _numbers)
            number.Write(upgrades.GetValue(number.Stat, hero));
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

    /// <summary>Shows changed gear on the hero. He cheers if he wears the item, because it was put on or upgraded.</summary>
    private void ShowGear(string guid)
    {
        var item = inventory.GetItemByGuid(guid);
        Hold(item is { IsEquip: true } ? inventory.GetItemData(item.Id)?.WeaponVariant : inventory.GetEquippedWeaponId());
        if (item is { IsEquip: true })
            Cheer();
        _onGearChange.OnNext(Unit.Default);
    }

    /// <summary>Puts a weapon into his hand; the default one if no id is given.</summary>
    private void Hold(string? weaponId)
    {
        if (_hero.Value is not { } hero || hero.Object.Get<CcWeaponSelector>() is not { } hand)
            return;
        string id = string.IsNullOrEmpty(weaponId) ? hand.GetDefaultWeapon()?.GetRootWeaponData().Id ?? "" : weaponId;
        if (id.Length == 0)
            return;
        hand.SetWeapon(id);
        config.SetLayerForFor3dView(hero.Object);
    }

    private void Turn(SceneObject turntable)
    {
        _turning.Kill();
        _turning = tweens.Value(0, 1, TurnTime, share => turntable.Transform.Yaw = 360 * share - MaxDeviation * MathF.Sin(share * MathF.Tau))
            .Ease(Eases.Linear).Loop().InRealTime().TiedTo(turntable);
    }
}
