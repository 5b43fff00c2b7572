/*
 * Filters two entity groups, attackable buildings and shooting buildings, by side and refills
 * reusable lists with the result on each call. The priority list is built from the other two, so
 * asking for it also overwrites the list that GetEnemyTarget returned earlier. Callers that need a
 * result for longer have to copy it.
 */
using Keepshore.Engine.Entities;
using Keepshore.Game.Buildings;
using Keepshore.Game.Ecs;

namespace Keepshore.Game.Characters.Targets;

/// <summary>Lists the buildings that can be destroyed. A list is valid until the next call.</summary>
public interface ITargetBuildingProvider
{
    /// <summary>Returns the destructible buildings of one side.</summary>
    IReadOnlyList<OcBuildingTarget> GetEnemyTarget(bool isEnemy);

    /// <summary>Returns the buildings of one side that are attacked first.</summary>
    IReadOnlyList<OcBuildingTarget> GetNearestPriorityBuildings(bool isEnemy);
}

/// <inheritdoc cref="ITargetBuildingProvider"/>
public sealed class TargetBuildingProvider(GameContext context) : ITargetBuildingProvider
{
    private readonly Group<GameEntity> _groupBuildingTarget = context.GetGroup(
        GameMatcher.AllOf(GameMatcher.BuildingView, GameMatcher.BuildingTarget).AndNoneOf(GameMatcher.Destroyed));

    private readonly Group<GameEntity> _groupBuildingAttack = context.GetGroup(
        GameMatcher.AllOf(GameMatcher.BuildingView, GameMatcher.BuildingAttack).AndNoneOf(GameMatcher.Destroyed));

    private readonly List<OcBuildingTarget> _enemyTargetCache = [];
    private readonly List<OcBuildingAttack> _enemyBuildingAttackCache = [];
    private readonly List<OcBuildingTarget> _nearestPriorityBuildingCache = [];

    /// <summary>
    /// The flag names the side of the buildings themselves, not of the one who asks: true returns
    /// those whose IsEnemy is true.
    /// </summary>
    public IReadOnlyList<OcBuildingTarget> GetEnemyTarget(bool isEnemy)
    {
        _enemyTargetCache.Clear();
        foreach (var entity in _groupBuildingTarget)
        {
            if (IsListed(entity, isEnemy))
                _enemyTargetCache.Add(entity.BuildingTarget.Data);
        }
        return _enemyTargetCache;
    }

    private List<OcBuildingAttack> GetBuildingsAttack(bool isEnemy)
    {
        _enemyBuildingAttackCache.Clear();
        foreach (var entity in _groupBuildingAttack)
        {
            if (IsListed(entity, isEnemy))
                _enemyBuildingAttackCache.Add(entity.BuildingAttack.Data);
        }
        return _enemyBuildingAttackCache;
    }

    /// <summary>
    /// No distance is measured here. Buildings flagged as high priority come first, then those that
    /// shoot; one that is both is listed twice.
    /// </summary>
    public IReadOnlyList<OcBuildingTarget> GetNearestPriorityBuildings(bool isEnemy)
    {
        _nearestPriorityBuildingCache.Clear();
        foreach (var target in GetEnemyTarget(isEnemy))
        {
            if (target.IsHighPriorityTarget)
                _nearestPriorityBuildingCache.Add(target);
        }
        foreach (var attacker in GetBuildingsAttack(isEnemy))
        {
            // A building can shoot without being attackable, and then it has no target to list.
            // Shooting buildings marked as indestructible were already dropped by IsListed.
            if (attacker.Entity.HasBuildingTarget)
                _nearestPriorityBuildingCache.Add(attacker.Entity.BuildingTarget.Data);
        }
        return _nearestPriorityBuildingCache;
    }

    /// <summary>Returns whether a building belongs to this side and is not marked as indestructible.</summary>
    private static bool IsListed(GameEntity entity, bool isEnemy)
        => entity.Building.IsEnemy == isEnemy && !(entity.HasBuildingTarget && entity.BuildingTarget.Data.IsNonDestructable);
}
