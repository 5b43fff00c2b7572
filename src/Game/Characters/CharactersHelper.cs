using Keepshore.Engine.Navigation;
using Keepshore.Game.Characters.Attacks;

namespace Keepshore.Game.Characters;

/// <summary>Searches for targets by distance, line of sight and route, and for the ground near a point.</summary>
public sealed class CharactersHelper(NavigationSystem navigation)
{
    public const string MainPlayerTag = "PlayerLeader";

    /// <summary>Maximum distance in metres from a point to the nearest ground that is used instead.</summary>
    public const float SampleRadius = 10;

    public static readonly Layers LayerDefault = Layers.Default;

    // These use the last bits, because the engine numbers its own layers from the first.
    public static readonly Layers LayerPlayer = new(1u << 30);
    public static readonly Layers LayerEnemy = new(1u << 31);

    private readonly List<CharacterView> _charactersCache = [];
    private readonly List<ITargetDamage> _targetDamagesCache = [];
    private readonly List<float> _distances = [];

    public static Func<CharacterView, bool> CharacterNonTower { get; } = static character => !character.IsTowerCharacter;

    /// <summary>Returns the distance in metres at which an enemy notices a hero without soldiers.</summary>
    public static float GetAgroDistanceToMainPlayer(
        bool lastStateIsIdle, float idleAgroDistance, float battleAgroDistance, float attackDistance, float kingAgroRadiusMult)
    {
        float radius = MathF.Max(lastStateIsIdle ? idleAgroDistance : battleAgroDistance, attackDistance);
        return lastStateIsIdle ? radius * kingAgroRadiusMult : radius;
    }

    /// <summary>
    /// Returns the targets within a horizontal distance, and the nearest one in sight. Hidden targets that are nearer than that one are left out. The
    /// list is valid until the next call.
    /// </summary>
    public IReadOnlyList<CharacterView> GetNearestTargets(
        CharacterView character, float maxDistance, IReadOnlyList<CharacterView> candidates, out CharacterView? nearest,
        Func<CharacterView, bool>? predicate = null)
        => Search(character, character, maxDistance, candidates, _charactersCache, out nearest, predicate, useHasPath: false);

    /// <inheritdoc cref="GetNearestTargets(CharacterView, float, IReadOnlyList{CharacterView}, out CharacterView, Func{CharacterView, bool})"/>
    /// <param name="useHasPath">Whether to leave out targets that can't be reached on foot.</param>
    public IReadOnlyList<ITargetDamage> GetNearestTargets(
        IAttacking attacker, float maxDistance, IReadOnlyList<ITargetDamage> candidates, out ITargetDamage? nearest,
        Func<ITargetDamage, bool>? predicate = null, bool useHasPath = false)
        => Search(attacker, attacker as ITargetDamage, maxDistance, candidates, _targetDamagesCache, out nearest, predicate, useHasPath);

    /// <summary>Whether an obstacle stands between the target points of both.</summary>
    public bool HasBlocking(ITargetDamage source, ITargetDamage target)
        => navigation.IsHidden(source.GetTargetPoint(), target.GetTargetPoint());

    /// <summary>
    /// Returns the nearest one by straight distance or by route. Of two at the same distance, the later one in the list wins. One without a route counts
    /// as infinitely far.
    /// </summary>
    public T? GetNearestTarget<T>(Vector3 from, IReadOnlyList<T> candidates, Func<T, bool>? predicate = null, bool needUsePathRemainingDistance = false)
        where T : class, ISceneItem
    {
        T? nearest = null;
        float best = float.MaxValue;
        for (int i = 0; i < candidates.Count; i++)
        {
            var candidate = candidates[i];
            if (candidate.IsGone || candidate is CharacterView character && !character.CanBeAttacked() || predicate?.Invoke(candidate) == false)
                continue;
            var place = candidate.Object.Transform.Position;
            float distance = needUsePathRemainingDistance ? GetPathRemainingDistance(from, place) : Vector3.Distance(from, place);
            if (distance <= best)
                (nearest, best) = (candidate, distance);
        }
        return nearest;
    }

    /// <summary>Moves an object to the nearest point on the ground; returns false when there is none within <see cref="SampleRadius"/>.</summary>
    public bool SetOnNavMeshPosition(SceneObject item)
    {
        if (navigation.Nearest(item.Transform.Position, SampleRadius) is not { } place)
            return false;
        item.Transform.Position = place;
        return true;
    }

    public bool HasPositionOnNavMesh(Vector3 point, out Vector3 onMesh, uint areaMask = Ground.AllAreas)
    {
        var found = navigation.Nearest(point, SampleRadius, areaMask);
        onMesh = found ?? point;
        return found is not null;
    }

    public Vector3 GetSquadNavMeshPosition(Vector3 point) => navigation.Nearest(point, SampleRadius, GroundAreas.WalkableFormation) ?? point;

    public bool HasPath(Vector3 from, Vector3 to, uint mask) => navigation.HasPath(from, to, mask);

    /// <summary>Returns the length of a squad's route, or the largest number when there is none.</summary>
    public float GetPathRemainingDistance(Vector3 from, Vector3 to) => navigation.PathLength(from, to, GroundAreas.WalkableFormation) ?? float.MaxValue;

    private List<T> Search<T>(
        IAttacking attacker, ITargetDamage? viewer, float maxDistance, IReadOnlyList<T> candidates, List<T> found, out T? nearest, Func<T, bool>? predicate,
        bool useHasPath)
        where T : class, ITargetDamage
    {
        found.Clear();
        _distances.Clear();
        var from = attacker.AttackingTransform.Position;
        for (int i = 0; i < candidates.Count; i++)
        {
            var candidate = candidates[i];
            if (candidate is ISceneItem { IsGone: true } || candidate.TargetGo.IsGone || candidate is CharacterView character && !character.CanBeAttacked())
                continue;
            var place = candidate.TargetGo.Transform.Position;
            float distance = place.FlatDistanceTo(from);
            if (distance > maxDistance || predicate?.Invoke(candidate) == false || useHasPath && !HasPath(from, place, Ground.AllAreas))
                continue;
            found.Add(candidate);
            _distances.Add(distance);
        }
        nearest = TakeNearestInSight(found, attacker.ShouldIgnoreRaycastToTarget ? null : viewer);
        return found;
    }

    /// <summary>Returns the nearest one in sight, and removes the hidden ones that are nearer from the list. People on towers are never hidden.</summary>
    private T? TakeNearestInSight<T>(List<T> found, ITargetDamage? viewer) where T : class, ITargetDamage
    {
        while (found.Count > 0)
        {
            int best = 0;
            for (int i = 1; i < found.Count; i++)
            {
                if (_distances[i] < _distances[best])
                    best = i;
            }
            if (viewer is null || found[best].IsTowerCharacter || !HasBlocking(viewer, found[best]))
                return found[best];
            found.RemoveAt(best);
            _distances.RemoveAt(best);
        }
        return null;
    }
}
