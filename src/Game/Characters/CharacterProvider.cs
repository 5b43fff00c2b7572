/*
 * Answers queries about character entities from two groups of the game context, the second
 * narrowed to those with a harvest component. A search by guid scans the first group, while the
 * list queries fill a list borrowed from one shared pool, which the caller gives back by disposing
 * the loan.
 */
using Keepshore.Engine.Entities;
using Keepshore.Game.Ecs;

namespace Keepshore.Game.Characters;

/// <summary>Finds the entities of characters.</summary>
public interface ICharacterProvider
{
    /// <summary>
    /// Gives null when no character outside the destroyed ones has this guid.
    /// </summary>
    GameEntity? GetEntityByGuid(string guid);

    /// <summary>Lends a list of all characters; dispose the loan to give it back.</summary>
    ListPool<GameEntity>.Loan GetCharactersView(out List<GameEntity> entities);

    /// <summary>Lends a list of all harvesters.</summary>
    ListPool<GameEntity>.Loan GetResourceHarvest(out List<GameEntity> entities);
}

/// <inheritdoc cref="ICharacterProvider"/>
public sealed class CharacterProvider(GameContext context) : ICharacterProvider
{
    private readonly Group<GameEntity> _characters = context.GetGroup(GameMatcher.AllOf(GameMatcher.CharacterView).AndNoneOf(GameMatcher.Destroyed));

    private readonly Group<GameEntity> _harvesters = context.GetGroup(
        GameMatcher.AllOf(GameMatcher.CharacterView, GameMatcher.CharacterResourceHarvest).AndNoneOf(GameMatcher.Destroyed));

    private readonly ListPool<GameEntity> _lists = new();

    public GameEntity? GetEntityByGuid(string guid)
    {
        foreach (var entity in _characters)
        {
            if (entity.CharacterView.Value.Guid == guid)
                return entity;
        }
        return null;
    }

    public ListPool<GameEntity>.Loan GetCharactersView(out List<GameEntity> entities) => Lend(_characters, out entities);

    public ListPool<GameEntity>.Loan GetResourceHarvest(out List<GameEntity> entities) => Lend(_harvesters, out entities);

    private ListPool<GameEntity>.Loan Lend(Group<GameEntity> group, out List<GameEntity> entities)
    {
        // The caller must not use the list after disposing the loan, since the pool can then lend
        // it to someone else.
        var loan = _lists.Borrow(out entities);
        group.GetEntities(entities);
        return loan;
    }
}
