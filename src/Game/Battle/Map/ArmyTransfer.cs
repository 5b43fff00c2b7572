using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Shell.Scenes;

namespace Keepshore.Game.Battle.Map;

/// <summary>
/// The army that sails with the hero: the squads as they stand at home, and the levels of buildings that stand on enemy islands too.
/// </summary>
public sealed class ArmyTransfer(
    IGameDataController data, ISceneController scenes, IBuildingsProvider buildings, ICharactersController characters, ArmyStrength strength, SignalBus signals)
{
    /// <summary>Returns the power of the hero and his army: of what he has at home, or on a journey of what sailed with him.</summary>
    public int GetPower()
    {
        var army = scenes.IsTravelLevel ? data.CurrentGameData.ArmyTransfer ?? [] : Collect();
        return (int)(army.Sum(GetPower) + (characters.PlayerMain is { } hero ? ArmyStrength.GetStrength(hero) : 0));
    }

    /// <summary>Writes the army into the save, replacing the previous one.</summary>
    public void Embark()
    {
        data.CurrentGameData.ArmyTransfer = Collect();
        signals.Fire(new SignalSaveGame());
    }

    private long GetPower(ArmyTransferVo part)
    {
        if (part.Characters is { } soldiers)
            return soldiers.Sum(soldier => strength.GetStrength(soldier, 1));
        // Recruits are hired after the landing.
        return buildings.GetBuildingViewById(part.BuildingId ?? "") is { Entity.HasHireRecruits: false } building
            ? strength.GetStrength(building, part.Level) : 0;
    }

    private List<ArmyTransferVo> Collect()
    {
        var army = CollectSquads();
        foreach (var entity in buildings.GetAllBuildings())
        {
            if (entity.Building is { NedTransferLevel: true, Level: > 0 } building)
                army.Add(new ArmyTransferVo { BuildingId = building.BuildingData.Id, Level = building.Level });
        }
        return army;
    }

    private List<ArmyTransferVo> CollectSquads()
    {
        var squads = new List<ArmyTransferVo>();
        foreach (var entity in buildings.GetProductionsAdvanceCharacter())
        {
            if (entity.HasHireRecruits || entity.Building is not { Level: > 0 } barracks
                || entity.ProductionAdvancedCharacter.Data.SquadFormation is not { } formation)
                continue;
            squads.Add(new ArmyTransferVo
            {
                BuildingId = barracks.BuildingData.Id,
                Characters = [.. formation.CharactersIndicators.Select(static place => place.Character).OfType<CharacterView>()
                    .Select(static soldier => soldier.CharacterDataId)],
                SquadIndex = barracks.Level - 1,
            });
        }
        return squads;
    }
}
