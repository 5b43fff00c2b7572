using Keepshore.Engine.Entities;
using Keepshore.Game.Ecs;

namespace Keepshore.Game.Characters;

/// <summary>Finds characters by their entities.</summary>
public interface ICharacterProvider
{
    GameEntity? GetEntityByGuid(string guid);

    /// <summary>Lends a list of all characters; dispose the loan to give it back.</summary>
    ListPool<GameEntity>.Loan GetCharactersView(out List<GameEntity> entities);

    /// <summary>Lends a list of all who harvest.</summary>
    ListPool<GameEntity>.Loan GetResourceHarvest(out List<GameEntity> entities);
}
