using Keepshore.Engine.Composition;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Shell.Scenes;

namespace Keepshore.Game.Battle.Map;

/// <summary>Who sails along: the squads as they stand at home, and the levels of those buildings that stand on islands too.</summary>
public sealed class ArmyTransfer(IGameDataController data, ISceneController scenes, IBuildingsProvider buildings, ICharactersController characters, GameConfig config, SignalBus signals)
{
    /// <summary>The hero is worth more than a soldier of his strength, since he comes back when he falls.</summary>
    private const float Returns = 2;

    /// <summary>Of the hero and of the squads at home; on an island, of those that sailed there.</summary>
    public int GetPower()
    {
        var army = scenes.IsTravelLevel ? data.CurrentGameData.ArmyTransfer ?? [] : Muster();
        return army.SelectMany(static squad => squad.Characters ?? []).Sum(id => (int)(config.GetCharacterDataById(id)?.SquadPower ?? 0)) + GetHeroPower();
    }

    /// <summary>Writes them into the save, in place of those who sailed before.</summary>
    public void Embark()
    {
        var army = Muster();
        foreach (var entity in buildings.GetAllBuildings())
        {
            if (entity.BuildingView.BuildingView is { NedTransferLevel: true, Level: > 0 } building)
                army.Add(new ArmyTransferVo { BuildingId = building.BuildingData.Id, Level = building.Level });
        }
        data.CurrentGameData.ArmyTransfer = army;
        signals.Fire(new SignalSaveGame());
    }

    /// <summary>Grows with his damage and his health, by lessons and by gear.</summary>
    private int GetHeroPower()
        => characters.PlayerMain is { CharacterData: var kind } hero
            ? (int)(Returns * kind.SquadPower * MathF.Sqrt(hero.DamageCharacters / kind.DamageCharacters * hero.MaxHealth / kind.MaxHealth))
            : 0;

    private List<ArmyTransferVo> Muster()
    {
        var squads = new List<ArmyTransferVo>();
        foreach (var entity in buildings.GetProductionsAdvanceCharacter())
        {
            // Recruits are hired where they are needed.
            if (entity.HasHireRecruits || entity.BuildingView.BuildingView is not { Level: > 0 } barracks || entity.ProductionAdvancedCharacter.Data.SquadFormation is not { } formation)
                continue;
            squads.Add(new ArmyTransferVo
            {
                BuildingId = barracks.BuildingData.Id,
                Characters = [.. formation.CharactersIndicators.Select(static place => place.Character).OfType<CharacterView>().Select(static soldier => soldier.CharacterDataId)],
                SquadIndex = barracks.Level - 1,
            });
        }
        return squads;
    }
}
