using Keepshore.Content.Clips;
using Keepshore.Content.Effects;
using Keepshore.Content.Models.People;
using Keepshore.Content.Models.Props;
using Keepshore.Engine.Animation;
using Keepshore.Engine.Assets;
using Keepshore.Game.Characters.Attacks;
using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Characters.Weapons;
using Keepshore.Game.Data.Config;

namespace Keepshore.Content.Definitions;

/// <summary>The hero's weapons and tools: a family for each slot, with a look for each rarity. Workers use the plain tools too.</summary>
public static class Gear
{
    private static readonly RarityItemData[] Rarities =
    [
        new("Normal", 0xB9C6D6), new("Rare", 0x3F8FE8), new("Epic", 0x9B59D0), new("Legendary", 0xFFC93C),
    ];

    private static readonly string[] Slots = ["Weapon", "Axe", "Pickaxe", "FishingRod", "Scissors"];

    /// <summary>Maximum distance from the hero to the middle of a tree or rock that he works at, in metres.</summary>
    public const float ToolReach = 3.4f;

    /// <summary>A tool also hits things close beside its target. It reaches everything that its holder may work at.</summary>
    private static readonly AttackSettingMeleeData Wide = new()
    {
        StartAttackRandomDelay = 0, ShouldUseSplashDamage = true, SplashRange = ToolReach, SplashAngle = 90,
    };

    /// <summary>A sword sweeps through all raiders in front of the hero. It hits each while the blade of <see cref="PeopleClips.Sweep"/> crosses him.</summary>
    private static readonly AttackSettingMeleeData Sweep = new()
    {
        StartAttackRandomDelay = 0, ShouldUseSplashDamage = true, SplashRange = Strikes.SweepRange, SplashAngle = Strikes.SweepAngle,
        ShouldSkipAnimationAttackEvent = true, AttackSpeedWithOutAnimationEventMult = .3f, DurationWindupAttackPercents = 45, DurationPostAttackPercent = 5,
    };

    private static readonly AttackSettingMeleeData Straight = new() { StartAttackRandomDelay = 0 };

    public static void AddTo(AssetStore assets)
    {
        foreach (var rarity in Rarities)
            assets.Add($"{RarityItemData.Folder}/{rarity.Rarity}", rarity);
        foreach (string slot in Slots)
            assets.Add($"{SlotItemData.Folder}/{slot}", new SlotItemData(slot));
        AddFamily(assets, static () => Tools.Swords, Make("Sword", PeopleMotions.Sweep, Sweep));
        AddFamily(assets, static () => Tools.Axes, MakeTool("Axe", PeopleMotions.Chop));
        AddFamily(assets, static () => Tools.Pickaxes, MakeTool("Pickaxe", PeopleMotions.Pick));
        AddFamily(assets, static () => Tools.FishingRods, MakeTool("FishingRod", PeopleMotions.Cast));
        AddFamily(assets, static () => Tools.Scissors, MakeTool("Scissors", PeopleMotions.Cut, Wide with { SplashAngle = 120 }));
        // Stands in for the weapon of characters that hold none. It has no model.
        Add(assets, Make("Default", PeopleMotions.Slash, Straight));
    }

    private static WeaponData Make(string id, Blow blow, AttackSettingMeleeData settings) => new(id)
    {
        AnimationTrigger = blow.Trigger, AnimationClipName = blow.Clip.Name, AttackSettings = new MeleeAttackSettings(settings),
    };

    /// <summary>Tools strike more often than weapons: the modifier shortens the time between two blows.</summary>
    private static WeaponData MakeTool(string family, Blow blow, AttackSettingMeleeData? settings = null)
        => Make(family, blow, settings ?? Wide) with { SpeedAnimationModifier = 2f / 3, OverrideAttackDistance = ToolReach };

    private static void AddFamily(AssetStore assets, Func<IReadOnlyList<Solid>> looks, WeaponData plain)
    {
        string family = plain.Id;
        Dress(plain, 0);
        Add(assets, plain);
        for (int i = 0; i < Rarities.Length; i++)
        {
            string rarity = Rarities[i].Rarity;
            var variant = plain.Copy() with { Id = family + rarity };
            Dress(variant, i);
            plain.WeaponDataVariant.Add(variant);
            Add(assets, variant);
            assets.Add($"{GameConfig.Items}/{family}_{rarity}", variant.Icon!);
            assets.Add($"{GameConfig.Icons}/{family}_{rarity}", variant.Icon!);
        }

        void Dress(WeaponData weapon, int rarityIndex)
        {
            weapon.Icon = Tools.Portray(() => looks()[rarityIndex]);
            weapon.WeaponView = new Template<WeaponView>(weapon.Id, () =>
            {
                var model = new SceneObject(weapon.Id, new Animator(ThingMotions.Tool));
                model.Add(new SceneObject(ThingClips.Look, new Model(looks()[rarityIndex]))).Transform.LocalScale = new Vector3(PersonLook.HeldSize);
                return model.Add(new WeaponView());
            });
        }
    }

    private static void Add(AssetStore assets, WeaponData weapon) => assets.Add($"{WeaponData.Folder}/{weapon.Id}", weapon);
}
