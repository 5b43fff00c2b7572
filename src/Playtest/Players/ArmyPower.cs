using Keepshore.Game.Characters;

namespace Keepshore.Playtest.Players;

/// <summary>Compares the hero and his squads with an island, as a player learns to do it from his defeats.</summary>
public static class ArmyPower
{
    /// <summary>Factor for the hero's power. He is worth more than a soldier with the same values, since he returns after his death.</summary>
    private const float HeroFactor = 2;

    /// <summary>Power with which nearly every battle is won, for each island in the order of travel.</summary>
    private static readonly int[] Needed = [157, 210, 401, 665, 965, 1467, 2122, 3059, 3137, 3224, 3271, 3321, 3373, 3428, 3485, 3544];

    /// <param name="island">Number of the island, from 1.</param>
    public static int NeededFor(int island) => Needed[Math.Min(island, Needed.Length) - 1];

    /// <summary>The militia doesn't count, since it waits on the island.</summary>
    public static int Of(ICharactersController characters) => (int)characters.Players.Where(static fighter => fighter.CharacterDataId != "Militia")
        .Sum(static fighter => fighter.IsMainPlayer ? OfHero(fighter) : fighter.CharacterData.SquadPower);

    private static float OfHero(CharacterView hero)
    {
        var kind = hero.CharacterData;
        return HeroFactor * kind.SquadPower * MathF.Sqrt(hero.DamageCharacters / kind.DamageCharacters * hero.MaxHealth / kind.MaxHealth);
    }
}
