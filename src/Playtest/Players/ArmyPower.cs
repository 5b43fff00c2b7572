using Keepshore.Engine.Composition;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;

namespace Keepshore.Playtest.Players;

/// <summary>Compares the hero and his squads with an island, as a player learns to do it from his defeats.</summary>
public static class ArmyPower
{
    /// <summary>Factor for the hero's power. He is worth more than a soldier with the same values, since he returns after his death.</summary>
    private const float HeroFactor = 2;

    /// <summary>Returns the power of the army to which the goals lead before an island.</summary>
    /// <param name="island">Number of the island, from 1.</param>
    /// <param name="home">Services of the home island.</param>
    public static int NeededFor(int island, IServices home)
    {
        var (config, buildings, army) = (home.Get<GameConfig>(), home.Get<IBuildingsProvider>(), GoalArmy.Before(island, home.Get<GameConfig>()));
        return (int)(OfHero(home.Get<ICharactersController>().PlayerMain!.CharacterData, army.Damage, army.Health)
            + OfSquad("BuildingSquad1", army.Spears) + OfSquad("BuildingSquad2", army.Archers) + OfSquad("BuildingSquad3", army.Heavies));

        float OfSquad(string barracks, int level)
            => buildings.GetBuildingViewById(barracks)!.Entity.ProductionAdvancedCharacter.Data.GetSquad(level) is { } squad
                ? config.GetCharacterDataById(squad.Character)!.SquadPower * squad.MaxUnits : 0;
    }

    /// <summary>The militia doesn't count, since it waits on the island.</summary>
    public static int Of(ICharactersController characters) => (int)characters.Players.Where(static fighter => fighter.CharacterDataId != "Militia")
        .Sum(static fighter => fighter.IsMainPlayer ? OfHero(fighter) : fighter.CharacterData.SquadPower);

    private static float OfHero(CharacterView hero)
        => OfHero(hero.CharacterData, hero.GetUpgradeLevelByType(EUpgradeSequenceType.Damage), hero.GetUpgradeLevelByType(EUpgradeSequenceType.Health));

    /// <summary>Gear doesn't count, since the goals don't ask for it.</summary>
    private static float OfHero(CharacterData hero, int damageLevel, int healthLevel)
    {
        float damage = 1 + Learnt(EUpgradeSequenceType.Damage, damageLevel) / hero.DamageCharacters;
        float health = 1 + Learnt(EUpgradeSequenceType.Health, healthLevel) / hero.MaxHealth;
        return HeroFactor * hero.SquadPower * MathF.Sqrt(damage * health);

        float Learnt(EUpgradeSequenceType type, int level)
            => level > 0 ? hero.UpgradeSequenceList.First(lesson => lesson.Type == type).Sequence[level - 1].Value : 0;
    }
}
