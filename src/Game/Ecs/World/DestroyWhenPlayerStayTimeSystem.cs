/*
 * Measures how long the hero stays within the radius of each object in the group, and marks an
 * object as destroyed once its time is over. Stay advances one object, and Update combines the
 * answers to hold one battle ban.
 */
using System.Numerics;
using Keepshore.Engine.Entities;
using Keepshore.Engine.Entities.Systems;
using Keepshore.Engine.Loop;
using Keepshore.Game.Characters;

namespace Keepshore.Game.Ecs.World;

/// <summary>Collects objects that the hero stays beside. He does not fight meanwhile.</summary>
public sealed class DestroyWhenPlayerStayTimeSystem(GameContext context, Clock clock, IMainPlayerProvider characters) : IUpdateSystem
{
    private readonly Group<GameEntity> _group = context.GetGroup(
        GameMatcher.AllOf(GameMatcher.DestroyWhenPlayerStayTime).AndNoneOf(GameMatcher.Destroyed));

    private CharacterView? _kept;
    private IDisposable? _ban;

    public void Update()
    {
        if (characters.PlayerMain is not { } hero)
            return;
        bool isAnyNear = false;
        // The operator doesn't short-circuit, so every object is advanced even after a near one
        // was found.
        foreach (var entity in _group)
            isAnyNear |= Stay(entity, hero.Transform.Position);
        // Equal means that the ban already fits. If the main hero changes beside an object, they
        // differ, and the ban moves to him.
        if (isAnyNear == (_kept == hero))
            return;
        _ban?.Dispose();
        (_kept, _ban) = isAnyNear ? (hero, hero.BanBattle()) : default;
    }

    /// <summary>True while the hero is near and has to stay on.</summary>
    private bool Stay(GameEntity entity, Vector3 hero)
    {
        var values = entity.DestroyWhenPlayerStayTime.Values;
        bool wasNear = values.IsPlayerNearby.Value;
        if (Vector3.DistanceSquared(hero, entity.GetPosition()) >= values.TriggerRadiusSqr)
        {
            if (wasNear)
            {
                values.IsPlayerNearby.Value = false;
                values.TimeElapsedS = 0;
            }
            return false;
        }
        // With timeoutS 2 and a delta of 0.5, the first near update only sets the flag, five more
        // add up to 2.5, and the seventh destroys.
        if (!wasNear)
            values.IsPlayerNearby.Value = true;
        else if (values.IsElapsed)
            entity.IsDestroyed = true;
        else
            values.TimeElapsedS += clock.Delta;
        return !entity.IsDestroyed;
    }
}
