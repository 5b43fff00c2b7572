using Keepshore.Content.Models.Props;
using Keepshore.Engine.Assets;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Solids;
using Keepshore.Game.Battle;
using Keepshore.Game.Inventory;

namespace Keepshore.Content.Definitions;

/// <summary>The hero's weapon and tools: five families of four rarities, each the better look of the one before.</summary>
public static class Gear
{
    private static readonly RarityItemData[] Rarities =
    [
        new("Normal", 0xB9C6D6), new("Rare", 0x3F8FE8), new("Epic", 0x9B59D0), new("Legendary", 0xFFC93C),
    ];

    private static readonly string[] Slots = ["Weapon", "Axe", "Pickaxe", "FishingRod", "Scissors"];

    public static void AddTo(AssetStore assets)
    {
        foreach (var rarity in Rarities)
            assets.Add("Game/Rarities/" + rarity.Rarity, rarity);
        foreach (string slot in Slots)
            assets.Add("Game/Slots/" + slot, new SlotItemData(slot));
        AddFamily(assets, "Sword", static () => Tools.Swords, "attackSword", "PeopleStrikeSword");
        AddFamily(assets, "Axe", static () => Tools.Axes, "attackAxe", "PeopleStrikeAxe");
        AddFamily(assets, "Pickaxe", static () => Tools.Pickaxes, "attackPickaxe", "PeopleStrikePickaxe");
        AddFamily(assets, "FishingRod", static () => Tools.FishingRods, "fishStart", "PeopleFishStart");
        AddFamily(assets, "Scissors", static () => Tools.Scissors, "attackScissors", "PeopleStrikeScissors");
        Add(assets, new WeaponData("Default") { AnimationTrigger = "attackSword", AnimationClipName = "PeopleStrikeSword" });
    }

    private static void AddFamily(AssetStore assets, string family, Func<IReadOnlyList<Solid>> looks, string trigger, string clip)
    {
        var plain = Make(family, 0);
        Add(assets, plain);
        for (int i = 0; i < Rarities.Length; i++)
        {
            string rarity = Rarities[i].Rarity;
            var variant = Make(family + rarity, i);
            plain.WeaponDataVariant.Add(variant);
            Add(assets, variant);
            assets.Add($"Items/{family}_{rarity}", variant.Icon!);
            assets.Add($"Icons/{family}_{rarity}", variant.Icon!);
        }

        WeaponData Make(string id, int look) => new(id)
        {
            Icon = new ModelPicture(() => looks()[look]),
            WeaponView = new Template<SceneObject>(id, () => new SceneObject(id, new Model(looks()[look]))),
            AnimationTrigger = trigger,
            AnimationClipName = clip,
        };
    }

    private static void Add(AssetStore assets, WeaponData weapon) => assets.Add("Game/Weapons/" + weapon.Id, weapon);
}
