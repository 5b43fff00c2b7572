using Keepshore.Game.Battle.Islands;

namespace Keepshore.Game.Characters.Soldiers;

/// <summary>
/// Decides where the squads of a battle go: from camp to camp, the nearest to the landing first. Before each new camp they gather round the
/// hero, so that no squad meets it alone, and follow him while he collects loot. Once he is nearer to the new camp than to the last one (or the
/// landing), or has rested for long enough, they march at the pace of the slowest squad. After the last fight they gather before the court of the keep.
/// </summary>
public sealed class ArmyMarch(ICharactersController characters, CharacterServices services, Scene scene) : ITickable
{
    /// <summary>Interval between two decisions, in frames of 1/30 second.</summary>
    private const int PlanInterval = 15;

    /// <summary>Seconds for which the squads wait for missing soldiers.</summary>
    private const float MaxGatheringTime = 10;

    /// <summary>Seconds for which the squads then wait for a hero who stands still or is dead.</summary>
    private const float MaxRestTime = 30;

    /// <summary>Maximum distance in metres from his resting place at which the hero still rests.</summary>
    private const float RestTolerance = .5f;

    /// <summary>Maximum distance in metres at which the squads come to the hero. If he is further away, they wait for him where they are.</summary>
    private const float CallDistance = 25;

    /// <summary>The part of its soldiers' speed at which a squad walks, so that stragglers catch up.</summary>
    private const float PaceFactor = .88f;

    /// <summary>Distance in metres from the court at which the squads gather in the end. The mark there stays free.</summary>
    private const float DistanceToCourt = 6;

    /// <summary>Positions of the squads relative to the hero, in metres; +y points to the next camp.</summary>
    private static readonly Vector2[] SquadOffsets = [new(-4, -.5f), new(4, -.5f), new(0, -5), new(-6, -5.5f), new(6, -5.5f)];

    private readonly LiveSet<AttackSquadFormation> _squads = scene.Live<AttackSquadFormation>();
    private readonly LiveSet<Squad> _camps = scene.Live<Squad>();
    private readonly LiveSet<CompleteLevelTriggerZone> _courts = scene.Live<CompleteLevelTriggerZone>();

    /// <summary>The camps that the army has gathered for.</summary>
    private readonly HashSet<Squad> _gatheredFor = [];
    private double _waitingEnd;
    private bool _isGathering;

    /// <summary>Position of the latest camp that the army has gathered for, and of the one before it; null if there is none.</summary>
    private Vector3? _nextCamp, _lastCamp;

    /// <summary>Where the hero rests.</summary>
    private Vector3 _restPlace;

    /// <summary>Whether the squads no longer wait for missing soldiers.</summary>
    private bool _isReady;

    /// <summary>Position of the camp to which the hero should lead the squads; null unless they wait for him.</summary>
    public Vector3? Destination => _isGathering && _isReady ? _nextCamp : null;

    public void Tick()
    {
        if (_squads.Count == 0 || !services.Clock.Every(PlanInterval))
            return;
        if (FindGoal() is not { } goal)
        {
            foreach (var court in _courts)
                GatherBefore(court.Transform.Position);
            return;
        }
        var hero = characters.PlayerMain is { IsDeath: false } main ? main.Transform.Position : default(Vector3?);
        Gather(goal, hero);
        var rallyPoint = hero is { } place && CharactersHelper.FlatDistance(place, GetMiddle()) < CallDistance ? hero : null;
        float pace = float.MaxValue;
        foreach (var squad in _squads)
            pace = MathF.Min(pace, squad.Speed);
        int index = 0;
        foreach (var squad in _squads)
        {
            if (_isGathering)
                squad.GatherAt(rallyPoint is { } centre ? centre + GetOffset(index++, goal - centre) : squad.Transform.Position, PaceFactor * squad.Speed);
            else
                squad.March(goal, PaceFactor * pace);
        }
    }

    private void GatherBefore(Vector3 court)
    {
        int index = 0;
        foreach (var squad in _squads)
            squad.GatherAt(court - Vector3.UnitZ * DistanceToCourt + GetOffset(index++, Vector3.UnitZ), squad.Speed);
    }

    private static Vector3 GetOffset(int index, Vector3 direction)
    {
        var offset = SquadOffsets[index % SquadOffsets.Length];
        direction = (direction with { Y = 0 }).LengthSquared() > 1 ? Vector3.Normalize(direction with { Y = 0 }) : Vector3.UnitZ;
        return new Vector3(direction.Z, 0, -direction.X) * offset.X + direction * offset.Y;
    }

    /// <param name="hero">Position of the hero; null while he is dead.</param>
    private void Gather(Vector3 goal, Vector3? hero)
    {
        double now = services.Clock.Time;
        if (NearestCamp(goal) is { } camp && _gatheredFor.Add(camp))
        {
            (_lastCamp, _nextCamp) = (_nextCamp, camp.Transform.Position);
            _isGathering = true;
            _isReady = false;
            _waitingEnd = now + MaxGatheringTime;
        }
        if (!_isGathering)
            return;
        if (!_isReady)
        {
            // The army waits for soldiers who still fight, for example at a building of the last camp.
            if (IsAnySquadFighting())
                _waitingEnd = now + MaxGatheringTime;
            if (now < _waitingEnd && !AreSquadsTogether())
                return;
            (_isReady, _waitingEnd) = (true, now + MaxRestTime);
        }
        if (hero is { } place && CharactersHelper.FlatDistance(place, _restPlace) > RestTolerance)
            (_restPlace, _waitingEnd) = (place, now + MaxRestTime);
        _isGathering = now < _waitingEnd && !HasSetOut(hero);
    }

    private bool HasSetOut(Vector3? hero)
        => hero is { } place && CharactersHelper.FlatDistance(place, _nextCamp!.Value) < CharactersHelper.FlatDistance(place, _lastCamp ?? characters.GetPlayerMainSpawnPoint());

    private bool IsAnySquadFighting()
    {
        foreach (var squad in _squads)
        {
            if (squad.IsAnyoneFighting)
                return true;
        }
        return false;
    }

    private bool AreSquadsTogether()
    {
        foreach (var squad in _squads)
        {
            if (!squad.IsTogether)
                return false;
        }
        return true;
    }

    private Vector3 GetMiddle()
    {
        var middle = Vector3.Zero;
        foreach (var squad in _squads)
            middle += squad.Transform.Position / _squads.Count;
        return middle;
    }

    private Squad? NearestCamp(Vector3 place)
    {
        var (nearest, least) = (default(Squad), float.MaxValue);
        foreach (var camp in _camps)
        {
            float distance = CharactersHelper.FlatDistance(camp.Transform.Position, place);
            if (distance < least)
                (nearest, least) = (camp, distance);
        }
        return nearest;
    }

    /// <summary>Returns the position of the nearest enemy or building by route from the landing. Enemies on towers come after all other enemies.</summary>
    private Vector3? FindGoal()
    {
        var start = characters.GetPlayerMainSpawnPoint();
        var (enemy, enemyDistance) = Nearest(start, characters.Enemies, static enemy => enemy.CanBeAttacked() && !enemy.IsTowerCharacter);
        if (enemy is null)
            (enemy, enemyDistance) = Nearest(start, characters.Enemies, static enemy => enemy.CanBeAttacked());
        var (building, buildingDistance) = Nearest(start, characters.GetNearestBuildings(start, isEnemy: true), static building => !building.IsGuarded);
        return (enemyDistance < buildingDistance ? enemy : building ?? (ISceneItem?)enemy)?.Object.Transform.Position;
    }

    private (T? Item, float Distance) Nearest<T>(Vector3 start, IReadOnlyList<T> candidates, Func<T, bool> predicate) where T : class, ISceneItem
    {
        var (nearest, best) = (default(T), float.MaxValue);
        for (int i = 0; i < candidates.Count; i++)
        {
            var candidate = candidates[i];
            if (candidate.IsGone || !predicate(candidate))
                continue;
            // The landing never moves, so all routes to it share one distance field.
            float distance = services.Helper.GetPathRemainingDistance(candidate.Object.Transform.Position, start);
            if (nearest is null || distance < best)
                (nearest, best) = (candidate, distance);
        }
        return (nearest, best);
    }
}
