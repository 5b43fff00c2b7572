using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using System.Runtime.InteropServices;
using Keepshore.Engine.Logging;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Timing;
using Keepshore.Engine.Triggers;

namespace Keepshore.Engine.Navigation;

/// <summary>Keeps the walkable ground and moves the agents on it.</summary>
public sealed class NavigationSystem
{
    /// <summary>Maximum distance between a given point and the ground on which it is meant to lie, in metres.</summary>
    internal const float Tolerance = 1;

    private readonly Clock _clock;
    private readonly Log _log;
    private readonly LiveSet<Ground> _grounds;
    private readonly LiveSet<Obstacle> _obstacles;
    private readonly LiveSet<Deck> _decks;
    private readonly LiveSet<Agent> _agents;
    private readonly Crowd _crowd;
    private readonly List<PathFinder> _finders = [];
    private List<PlacedShape> _obstacleShapes = [];
    private List<PlacedShape> _gatheredShapes = [];
    private readonly List<Vector2> _corners = [];
    private List<Action> _callbacks = [];
    private List<Action> _runningCallbacks = [];
    private Ground? _ground;
    private bool _isRebuildDue;

    public NavigationSystem(Scene scene, Clock clock, Log log)
    {
        _clock = clock;
        _log = log;
        _grounds = scene.Live<Ground>();
        _grounds.Added += _ => _isRebuildDue = true;
        _grounds.Removed += _ => _isRebuildDue = true;
        _obstacles = scene.Live<Obstacle>();
        _decks = scene.Live<Deck>();
        _agents = scene.Live<Agent>();
        _agents.Added += agent => agent.Enter(this);
        _agents.Removed += static agent => agent.Leave();
        _crowd = new Crowd(this, _agents);
    }

    /// <summary>Grows with each rebuild.</summary>
    public int Version { get; private set; }

    /// <summary>Number of grid points visited by all searches so far.</summary>
    internal long Work
    {
        get
        {
            long work = 0;
            foreach (var finder in _finders)
                work += finder.Work;
            return work;
        }
    }

    public void Step()
    {
        foreach (var finder in _finders)
            finder.BeginStep();
        if (_isRebuildDue)
            Rebuild();
        CallBack();
        if (_ground is not null)
            _crowd.Step(_clock.Delta);
    }

    /// <summary>Applies all changes of the ground inside this call, then calls back.</summary>
    public void RebuildNow(Action? done = null)
    {
        Rebuild();
        _log.Guard(done);
    }

    /// <summary>Applies all changes of the ground in the next step, once for all requests, and then runs their callbacks.</summary>
    public void RebuildNextStep(Action? done = null)
    {
        _isRebuildDue = true;
        if (done is not null)
            _callbacks.Add(done);
    }

    /// <summary>Returns whether obstacles have appeared, moved or gone since the last rebuild.</summary>
    public bool HaveObstaclesChanged()
    {
        GatherObstacles();
        return IsGatheredDifferent();
    }

    /// <summary>Returns the nearest point on the ground, or null if none lies within the distance.</summary>
    public Vector3? Nearest(Vector3 point, float within = 10, uint areas = Ground.AllAreas)
        => FinderFor(areas)?.Map.Nearest(point.Flat, within) is { } place ? OnGround(place) : null;

    /// <summary>Whether there is any path. Much cheaper than <see cref="PathLength"/>.</summary>
    public bool HasPath(Vector3 from, Vector3 to, uint areas = Ground.AllAreas)
        => TryFindEnds(from, to, areas, out var finder, out var start, out var end) && finder.HasPath(start, end);

    /// <summary>
    /// Returns the length of the shortest path, or null if there is none. A path into an obstacle, such as a building, ends at the side nearest to the start.
    /// More queries for the same end are cheap. If a step has queries for too many new ends, some of the lengths are approximate.
    /// </summary>
    public float? PathLength(Vector3 from, Vector3 to, uint areas = Ground.AllAreas)
        => TryFindEnds(from, to, areas, out var finder, out var start, out var end) ? finder.Length(start, end) : null;

    /// <summary>Writes the corners of the shortest path, both ends included. Returns false if there is none.</summary>
    public bool FindPath(Vector3 from, Vector3 to, List<Vector3> corners, uint areas = Ground.AllAreas)
    {
        corners.Clear();
        if (!TryFindEnds(from, to, areas, out var finder, out var start, out var end) || !finder.Find(start, end, _corners))
            return false;
        foreach (var corner in _corners)
            corners.Add(OnGround(corner));
        return true;
    }

    /// <summary>Whether an obstacle stands between two points. An obstacle around one of them does not count.</summary>
    public bool IsHidden(Vector3 from, Vector3 to)
    {
        float length = Vector3.Distance(from, to);
        var (direction, low, high) = ((to - from) / MathF.Max(length, 1e-4f), Vector3.Min(from, to), Vector3.Max(from, to));
        foreach (ref readonly var obstacle in CollectionsMarshal.AsSpan(_obstacleShapes))
        {
            var (min, max) = (obstacle.Bounds.Min, obstacle.Bounds.Max);
            bool isAside = min.X > high.X || max.X < low.X || min.Z > high.Z || max.Z < low.Z || min.Y > high.Y || max.Y < low.Y;
            if (!isAside && obstacle.Distance(from) > 0 && obstacle.Distance(to) > 0 && obstacle.Hit(from, direction, length) is not null)
                return true;
        }
        return false;
    }

    /// <summary>Returns the point on the ground, or on the planks over it, at a place (x, z).</summary>
    public Vector3 OnGround(Vector2 place)
    {
        float height = _ground?.HeightAt(place) ?? 0;
        foreach (var deck in _decks)
        {
            ref readonly var planks = ref deck.Placed;
            if (Obstacle.Carries(planks, place))
                height = MathF.Max(height, planks.Centre.Y + planks.HalfSize.Y);
        }
        return new Vector3(place.X, height, place.Y);
    }

    /// <summary>Returns the finder for some areas, or null while there is no ground.</summary>
    internal PathFinder? FinderFor(uint areas)
    {
        if (_isRebuildDue && _ground is null)
            Rebuild();
        if (_ground is null)
            return null;
        foreach (var known in _finders)
        {
            if (known.Areas == areas)
                return known;
        }
        var finder = new PathFinder(areas);
        finder.Rebuild(_ground, _obstacleShapes);
        _finders.Add(finder);
        return finder;
    }

    /// <summary>Finds the places on the ground at which a path starts and ends.</summary>
    private bool TryFindEnds(Vector3 from, Vector3 to, uint areas, [NotNullWhen(true)] out PathFinder? finder, out Vector2 start, out Vector2 end)
    {
        finder = FinderFor(areas);
        var first = finder?.Map.Nearest(from.Flat, Tolerance);
        var last = finder?.Map.Nearest(to.Flat, Tolerance) ?? (finder is null ? null : BesideObstacle(finder, to.Flat, from.Flat));
        (start, end) = (first.GetValueOrDefault(), last.GetValueOrDefault());
        return first is not null && last is not null;
    }

    /// <summary>
    /// Returns a place on the ground for an end inside an obstacle: in front of the middle of the side nearest to the start. So most paths to an obstacle
    /// share four ends, and with them the distance fields.
    /// </summary>
    private Vector2? BesideObstacle(PathFinder finder, Vector2 inside, Vector2 from)
    {
        Vector2? best = null;
        float depth = 0;
        foreach (ref readonly var obstacle in CollectionsMarshal.AsSpan(_obstacleShapes))
        {
            float distance = new ObstacleSides(obstacle).Distance(inside);
            if (distance > 0)
                continue;
            depth = Math.Max(depth, -distance);
            var (right, size) = (obstacle.Right.Flat, obstacle.HalfSize.Flat + new Vector2(obstacle.Radius));
            foreach (var side in (ReadOnlySpan<Vector2>)[right * size.X, right * -size.X, new Vector2(-right.Y, right.X) * size.Y,
                new Vector2(right.Y, -right.X) * size.Y])
            {
                // The far end of a long wall is not beside the point.
                if (finder.Map.Nearest(obstacle.Centre.Flat + side, Tolerance) is { } place
                    && Vector2.Distance(place, inside) <= Tolerance + MathF.Max(size.X, size.Y)
                    && (best is not { } other || Vector2.Distance(place, from) < Vector2.Distance(other, from)))
                    best = place;
            }
        }
        return best ?? finder.Map.Nearest(inside, Tolerance + depth);
    }

    private void GatherObstacles()
    {
        _gatheredShapes.Clear();
        foreach (var obstacle in _obstacles)
        {
            if (!obstacle.Placed.IsEmpty)
                _gatheredShapes.Add(obstacle.Placed);
        }
    }

    private bool IsGatheredDifferent() => !CollectionsMarshal.AsSpan(_gatheredShapes).SequenceEqual(CollectionsMarshal.AsSpan(_obstacleShapes));

    private void Rebuild()
    {
        _isRebuildDue = false;
        Version++;
        var groundBefore = _ground;
        _ground = null;
        // The newest ground counts.
        foreach (var ground in _grounds)
            _ground = ground;
        GatherObstacles();
        if (_ground == groundBefore && !IsGatheredDifferent())
            return;
        (_obstacleShapes, _gatheredShapes) = (_gatheredShapes, _obstacleShapes);
        foreach (var finder in _finders)
            finder.Rebuild(_ground, _obstacleShapes);
        foreach (var agent in _agents)
            agent.InvalidatePath(isOtherGround: _ground != groundBefore);
    }

    private void CallBack()
    {
        (_callbacks, _runningCallbacks) = (_runningCallbacks, _callbacks);
        foreach (var done in _runningCallbacks)
            _log.Guard(done);
        _runningCallbacks.Clear();
    }
}
