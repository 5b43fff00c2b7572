using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Records;

namespace Keepshore.Game.Battle.Map;

/// <summary>
/// The army that sails with the hero: the squads as they stand at home, and the levels of buildings that stand on enemy islands too.
/// </summary>
public sealed class ArmyTransfer(IGameDataController data, IBuildingsProvider buildings, SignalBus signals)
{
    /// <summary>Writes the army into the save, replacing the previous one.</summary>
    public void Embark()
    {
        data.CurrentGameData.ArmyTransfer = Collect();
        signals.Fire(new SignalSaveGame());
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
