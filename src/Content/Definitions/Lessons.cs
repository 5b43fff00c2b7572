/*
 * Creates the upgrade sequences that the hero can buy and stores them under their ids. AddTo
 * fetches the gem as the means of payment, then the local Add builds a lesson, looks up its icon,
 * appends any levels given in code and stores it. The returned list is read back from the store,
 * and DefinitionAssets hands it on to the characters.
 */
using Keepshore.Content.Models.Buildings;
using Keepshore.Engine.Assets;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Records;

namespace Keepshore.Content.Definitions;

/// <summary>The hero's lessons. The levels of speed and load are defined here, all others in the table.</summary>
public static class Lessons
{
    /// <summary>Adds the lessons and returns them.</summary>
    public static IReadOnlyList<UpgradeSequence> AddTo(AssetStore assets)
    {
        // Levels are priced in this object, so the currencies must already be in the store.
        var gem = assets.Require<CurrencyData>(CurrencyData.Folder + "/Gem");
        // With no levels passed, the sequence stays empty here.
        Add("DamageUpgradeSequence", EUpgradeSequenceType.Damage, "Icons/strength");
        Add("HealthUpgradeSequence", EUpgradeSequenceType.Health, "Icons/heart");
        // The last argument ties the lesson to one type of item. The icon is the picture that Gear
        // stores for the family and rarity, so Gear has to run first.
        Add("ObjectsDamageAxeUpgradeSequence", EUpgradeSequenceType.ObjectsDamageItemTypeAxe, "Items/Axe_Normal", "Axe");
        Add("ObjectsDamagePickaxeUpgradeSequence", EUpgradeSequenceType.ObjectsDamageItemTypePickaxe, "Items/Pickaxe_Normal", "Pickaxe");
        Add("ObjectsDamageFishingRodUpgradeSequence", EUpgradeSequenceType.ObjectsDamageItemTypeFishingRod, "Items/FishingRod_Normal", "FishingRod");
        Add("ObjectsDamageScissorsUpgradeSequence", EUpgradeSequenceType.ObjectsDamageItemTypeScissors, "Items/Scissors_Normal", "Scissors");
        // Grain is the only good that the hero carries. Any earlier, the lesson would only tempt him to waste his first gems.
        Add("StackUpgradeSequence", EUpgradeSequenceType.MaxStack, "Icons/Grain", levels: [(5, 10), (10, 20), (20, 40), (30, 60)])
            .AddRequiredBuildingData(Works.Blacksmith.Id, 3);
        // Each pair is a value and its price: the first level gives .5 for 20 gems, the third 1.5
        // for 80.
        Add("SpeedUpgradeSequence", EUpgradeSequenceType.Speed, "Icons/boot", levels: [(.5f, 20), (1, 40), (1.5f, 80)]);
        Add("ObjectsDamageUpgradeSequence", EUpgradeSequenceType.ObjectsDamage, "Items/Axe_Rare");
        return assets.LoadAll<UpgradeSequence>(UpgradeSequence.Folder);

        // Returns the lesson so that the caller can attach further conditions, as the stack lesson
        // does with its building.
        UpgradeSequence Add(string id, EUpgradeSequenceType type, string icon, string itemType = "", params ReadOnlySpan<(float Value, int Gems)> levels)
        {
            var lesson = new UpgradeSequence(id, type) { RequiredItemType = itemType, Icon = assets.Require<Picture>(icon) };
            // Levels are appended in the order given, so the pairs must run from the first level
            // to the last.
            foreach (var (value, gems) in levels)
                lesson.Sequence.Add(new UpgradeSequenceItem(value, [new CurrencyAmount(gem, gems)]));
            assets.Add($"{UpgradeSequence.Folder}/{id}", lesson);
            return lesson;
        }
    }
}
