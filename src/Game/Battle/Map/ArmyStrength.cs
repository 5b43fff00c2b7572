using Keepshore.Game.Battle.Ballista;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Data.Config;

namespace Keepshore.Game.Battle.Map;

/// <summary>Measures what the player has for battles. The map compares the sum with what an island requires.</summary>
public sealed class ArmyStrength(GameConfig config, IBallistaService ballista)
{
    /// <summary>Factor for the hero's strength. He is worth more than a soldier with the same values, since he returns after his death.</summary>
    private const float HeroFactor = 2;

    /// <summary>Returns the strength of the soldiers that a building has at a level, or that of the ballista; 0 for any other building.</summary>
    public long GetStrength(BuildingView building, int level)
    {
        var entity = building.Entity;
        if (level == 0)
            return 0;
        if (entity.HasProductionAdvancedCharacter)
            return entity.ProductionAdvancedCharacter.Data.GetSquad(level) is { } squad ? GetStrength(squad.Character, squad.MaxUnits) : 0;
        if (entity.HasProductionCharacter)
            return GetStrength(entity.ProductionCharacter.Data.Kind, entity.ProductionCharacter.Data.MaxUnits.AtLevel(level));
        // It grows with its use, and not with its building.
        return entity.HasBallista ? ballista.Current.SquadPower : 0;
    }

    /// <summary>Returns the strength of soldiers of one kind.</summary>
    public long GetStrength(string kind, int count) => (long)((config.GetCharacterDataById(kind)?.SquadPower ?? 0) * count);

    /// <summary>Returns the hero's strength, which grows with his damage and health through lessons and gear.</summary>
    public static long GetStrength(CharacterView hero)
    {
        var kind = hero.CharacterData;
        return (long)(HeroFactor * kind.SquadPower * MathF.Sqrt(hero.DamageCharacters / kind.DamageCharacters * hero.MaxHealth / kind.MaxHealth));
    }
}
