using Keepshore.Engine.Animation;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Game.Characters.Attacks;
using Keepshore.Game.Data.Config;

namespace Keepshore.Game.Characters.Weapons;

/// <summary>One kind of weapon or tool: its model and its use.</summary>
public sealed record WeaponData(string Id)
{
    /// <summary>Asset folder of all weapons.</summary>
    public const string Folder = "Game/Weapons";

    /// <summary>The usual triggers of the model's animator.</summary>
    public const string Appears = "weaponShow", Disappears = "weaponHide";

    /// <summary>Weapons that can replace this one.</summary>
    public List<WeaponData> WeaponDataVariant = [];
    public Picture? Icon;

    /// <summary>The model. A weapon without one is invisible.</summary>
    public Template<WeaponView>? WeaponView;
    public IAttackSettings? AttackSettings;

    /// <summary>The trigger and the clip of the attack. A clip that is longer than a blow may take is played faster.</summary>
    public string AnimationTrigger = "", AnimationClipName = "";

    /// <summary>
    /// Factors for the holder's blows. The first one applies to their duration and to their damage, so that the damage per second stays
    /// the same. The second one applies to their damage only. Neither changes the damage to resources.
    /// </summary>
    public float SpeedAnimationModifier = 1, AdditionalAttackModifier = 1;
    public string TriggerShow = Appears, TriggerHide = Disappears;

    /// <summary>Name of a layer of the holder's animator that plays while the weapon is in the hand; empty if there is none.</summary>
    public string OverrideLayerWeightName = "";
    public float OverrideLayerWeight;

    /// <summary>Replaces the holder's attack distance, in metres; 0 keeps it.</summary>
    public float OverrideAttackDistance;

    /// <summary>Returns a copy with its own attack settings, for a single holder.</summary>
    public WeaponData Copy() => this with { AttackSettings = AttackSettings?.Copy() };

    public override string ToString() => Id;
}

/// <summary>Finds the kinds of weapons.</summary>
public static class WeaponDataExtensions
{
    extension(GameConfig config)
    {
        public IReadOnlyDictionary<string, WeaponData> WeaponsData
            => config.Once(static config => config.ById<WeaponData>(WeaponData.Folder, static data => data.Id));

        public WeaponData? GetWeaponData(string id) => config.WeaponsData.GetValueOrDefault(id);

        public WeaponData? GetDefaultWeaponData() => config.GetWeaponData("Default");
    }
}

/// <summary>A weapon in use, attached to its holder.</summary>
public sealed class WeaponView : Component
{
    public Animator? Animator { get; private set; }

    /// <summary>The holder's own copy, so that delayed attacks are not shared.</summary>
    public WeaponData WeaponData { get; private set; } = null!;

    public WeaponSelectorData WeaponSelectorData { get; private set; } = null!;

    public void SetData(WeaponData weaponData, WeaponSelectorData weaponSelectorData) => (WeaponData, WeaponSelectorData) = (weaponData, weaponSelectorData);

    protected override void OnCreated() => Animator = Object.Find<Animator>();
}
