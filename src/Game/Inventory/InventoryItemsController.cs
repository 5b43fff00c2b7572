/*
 * Raises the damage and health of the player's own soldiers when they are created on a travel
 * level, by what the hero wears. For each of the two stats it looks up the skill that fits the
 * soldier's group, adds up the matching bonuses of the equipped items and writes the increased
 * value back to the soldier.
 */
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Services.Scenes;

namespace Keepshore.Game.Inventory;

/// <summary>Strengthens soldiers on a journey by the bonuses of the hero's gear. Each soldier is strengthened once, when he is created.</summary>
public sealed class InventoryItemsController(
    GameConfig config, IInventoryItemsProvider inventory, ISceneController scenes, ICharactersController characters, Lifetime lifetime)
    : IInitializable
{
    public void Initialize()
    {
        // The level is checked once, here; elsewhere nothing is subscribed and soldiers keep their
        // own stats.
        if (scenes.IsTravelLevel)
            characters.OnCreateCharacter.Where(static character => character is { IsEnemy: false, IsMainPlayer: false }).Subscribe(Strengthen).TiedTo(lifetime);
    }

    private void Strengthen(CharacterView soldier)
    {
        // Skills are matched by group id, so a soldier without a group can't have one.
        if (soldier.CharacterData.Group is not { } group)
            return;
        Raise(EUpgradeSequenceType.Damage, soldier.DamageCharacters);
        Raise(EUpgradeSequenceType.Health, soldier.MaxHealth);

        void Raise(EUpgradeSequenceType stat, float value)
        {
            var skill = config.GetItemInventorySkillData().Values.FirstOrDefault(skill => skill.UpgradeSequenceType == stat
                && skill.CharacterGroup.Id == group.Id);
            float bonus = skill is null ? 0 : SumBonuses(skill.Id);
            // The bonuses are summed before they are applied: 5 and 10 act once as 15 on the
            // starting value, not one on top of the other. A sum of 0 leaves the stat unset.
            if (bonus != 0)
                soldier.SetUpgradeSequenceType(stat, value + inventory.GetItemMultPercentValue(value, bonus));
        }
    }

    /// <summary>
    /// A bonus counts when its stat name equals the skill's id; with no match the sum is 0.
    /// </summary>
    private float SumBonuses(string skillId)
        => inventory.GetEquippedItems().SelectMany(item => inventory.GetStatsBonusDataById(item.Id!, lockedRarity: false))
            .Where(bonus => bonus.Stat == skillId).Sum(static bonus => bonus.Value);
}
