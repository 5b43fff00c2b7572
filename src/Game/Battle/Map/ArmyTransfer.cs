using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Shell.Scenes;

namespace Keepshore.Game.Battle.Map;

/// <summary>
/// The army that sails with the hero: the squads as they stand at home, and the levels of buildings that stand on enemy islands too.
/// </summary>
public sealed class ArmyTransfer(IGameDataController data, ISceneController scenes, IBuildingsProvider buildings, ICharactersController characters, GameConfig config, SignalBus signals)
{
    /// <summary>Factor for the hero's power. He is worth more than a soldier of equal strength, since he returns after his death.</summary>
    private const float HeroFactor = 2;

    /// <summary>Returns the power of the hero and his squads: those at home, or on a journey those that sailed with him.</summary>
    public int GetPower()
    {
        var army = scenes.IsTravelLevel ? data.CurrentGameData.ArmyTransfer ?? [] : CollectSquads();
        return army.SelectMany(static squad => squad.Characters ?? []).Sum(id => (int)(config.GetCharacterDataById(id)?.SquadPower ?? 0)) + GetHeroPower();
    }

    /// <summary>Writes the army into the save, replacing the previous one.</summary>
    public void Embark()
    {
        var army = CollectSquads();
        foreach (var entity in buildings.GetAllBuildings())
        {
            if (entity.Building is { NedTransferLevel: true, Level: > 0 } building)
                army.Add(new ArmyTransferVo { BuildingId = building.BuildingData.Id, Level = building.Level });
        }
        data.CurrentGameData.ArmyTransfer = army;
        signals.Fire(new SignalSaveGame());
    }

    /// <summary>Returns the hero's power, which grows with his damage and health through lessons and gear.</summary>
    private int GetHeroPower()
        => characters.PlayerMain is { CharacterData: var kind } hero
            ? (int)(HeroFactor * kind.SquadPower * MathF.Sqrt(hero.DamageCharacters / kind.DamageCharacters * hero.MaxHealth / kind.MaxHealth))
            : 0;

    private List<ArmyTransferVo> CollectSquads()
    {
        var squads = new List<ArmyTransferVo>();
        foreach (var entity in buildings.GetProductionsAdvanceCharacter())
        {
            // Recruits are hired after the landing.
            if (entity.HasHireRecruits || entity.Building is not { Level: > 0 } barracks || entity.ProductionAdvancedCharacter.Data.SquadFormation is not { } formation)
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
