using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;

namespace Keepshore.Game.Characters.Soldiers;

/// <summary>Decides whether a building may train one more soldier.</summary>
public sealed class TrainingRules(ICharactersController characters, SquadsController squads, ICurrencyController purse, GameConfig config, Log log)
{
    /// <inheritdoc cref="IProductionCharacterExecuteSystem.Check"/>
    public bool Check(SoldierProduction production)
    {
        if (production.Character is not { } id || production.SquadFormation is null || CountOf(production) >= production.GetMaxUnits)
            return false;
        // Once a battle has begun, militia yards train nobody: no squad would take the new soldiers along, and the battle could never be lost.
        if (production is OcProductionCharacter && squads.HasBattleBegun)
            return false;
        if (production.IsNextFree || config.GetCharacterDataById(id) is not { } kind)
            return true;
        if (kind.Price is { IsValid: true } price)
            return purse.GetAmount(price.Id) >= price.Amount;
        log.Error("not set Price for character " + id);
        return true;
    }

    /// <inheritdoc cref="IProductionCharacterExecuteSystem.CountOf"/>
    public int CountOf(SoldierProduction production)
    {
        int count = 0;
        for (int i = 0; i < characters.Players.Count; i++)
        {
            if (production.Trains(characters.Players[i].CharacterDataId))
                count++;
        }
        return count;
    }
}
