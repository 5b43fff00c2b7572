using Keepshore.Game.Buildings;
using Keepshore.Game.Data.Config;

namespace Keepshore.Game.Characters.Soldiers;

/// <summary>Measures the strength of the soldiers that a building has.</summary>
public sealed class ArmyStrength(GameConfig config)
{
    /// <summary>Returns the strength of the soldiers that a building has at a level; 0 for any other building.</summary>
    public long GetStrength(BuildingView building, int level)
    {
        var entity = building.Entity;
        if (level == 0)
            return 0;
        if (entity.HasProductionAdvancedCharacter)
            return entity.ProductionAdvancedCharacter.Data.GetSquad(level) is { } squad ? GetStrength(squad.Character, squad.MaxUnits) : 0;
        return entity.HasProductionCharacter ? GetStrength(entity.ProductionCharacter.Data.Kind, entity.ProductionCharacter.Data.MaxUnits.AtLevel(level)) : 0;
    }

    private long GetStrength(string kind, int count) => (long)((config.GetCharacterDataById(kind)?.SquadPower ?? 0) * count);
}
