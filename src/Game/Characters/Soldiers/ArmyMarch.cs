using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Battle.Targets;

namespace Keepshore.Game.Characters.Soldiers;

/// <summary>
/// Leads the squads of a battle from camp to camp. A camp and the soldiers leave each other alone until the hero goes there, which is when he is
/// nearer to it than to the last camp (or the landing), or when its raiders or towers attack him. Then all squads fight until it has fallen: first
/// with those who fight, then against the other buildings. Afterwards they gather round the hero and wait for him to go on. The keep counts as the
/// last camp. After its fall they gather before its court.
/// </summary>
public sealed class ArmyMarch(ICharactersController characters, CharacterServices services, Scene scene) : ITickable
{
    /// <summary>Interval between two decisions, in frames of 1/30 second.</summary>
    private const int PlanInterval = 15;

    /// <summary>Maximum time for which the squads wait for stragglers, in seconds.</summary>
    private const float MaxGatheringTime = 10;

    /// <summary>Maximum distance in metres at which the squads come to the hero. If he is further away, they wait for him where they are.</summary>
    private const float CallDistance = 25;

    /// <summary>Minimum distance to the next camp that the squads keep while they wait, in metres.</summary>
    private const float SafeDistance = 18;

    /// <summary>The part of its soldiers' speed at which a squad walks, so that stragglers catch up.</summary>
    private const float PaceFactor = .88f;

    /// <summary>Distance in metres from the court at which the squads gather in the end. The mark there stays free.</summary>
    private const float DistanceToCourt = 6;

    /// <summary>Positions of the squads relative to the hero, in metres; +y points to the next camp.</summary>
    private static readonly Vector2[] SquadOffsets = [new(-4, -.5f), new(4, -.5f), new(0, -5), new(-6, -5.5f), new(6, -5.5f)];

    private readonly LiveSet<AttackSquadFormation> _squads = scene.Live<AttackSquadFormation>();
    private readonly LiveSet<Squad> _camps = scene.Live<Squad>();
    private readonly LiveSet<CompleteLevelTriggerZone> _courts = scene.Live<CompleteLevelTriggerZone>();

    /// <summary>The camps that the soldiers attack: squads of raiders, and the keep.</summary>
    private readonly HashSet<Component> _open = [];

    /// <summary>The camp for which the squads gather; null while they fight.</summary>
    private Component? _nextCamp;
    private Vector3? _lastCamp;
    private double _gatheringEnd;

    /// <summary>Whether the open camps have raiders or buildings to be attacked first.</summary>
    private bool _hasFoes;

    /// <summary>Whether the squads no longer wait for stragglers.</summary>
    private bool _isReady;

    /// <summary>Position of the camp to which the hero should lead the squads; null unless they are ready and wait for him.</summary>
    public Vector3? Destination => _nextCamp is { } camp && _isReady ? camp.Transform.Position : null;

    /// <summary>Whether the camps that the soldiers attack have neither raiders nor buildings to be attacked first. Only then do the soldiers attack other buildings.</summary>
    public bool IsFightOver => _squads.Count == 0 || !_hasFoes;

    public void Tick()
    {
        if (_squads.Count == 0 || !services.Clock.Every(PlanInterval))
            return;
        for (int i = 0; i < characters.Enemies.Count; i++)
        {
            if (characters.Enemies[i] is { Squad: { } camp, Blackboard.Target.Present: not null })
                Open(camp);
        }
        if (FindGoal() is { } goal)
            March(goal);
        else if (FindNextCamp() is { } next)
            GatherFor(next);
        else
        {
            foreach (var court in _courts)
                GatherBefore(court.Transform.Position);
        }
    }

    /// <summary>Whether the soldiers fight with a raider or a building. Without squads, nobody leads them, and they fight with all.</summary>
    public bool IsAtWarWith(ISceneItem enemy) => _squads.Count == 0 || CampOf(enemy) is not { } camp || _open.Contains(camp);

    /// <summary>Opens the camp of a tower that shoots.</summary>
    public void Answer(ISceneItem tower)
    {
        if (CampOf(tower) is { } camp)
            Open(camp);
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

    private void Open(Component camp)
    {
        if (_open.Add(camp))
            (_lastCamp, _nextCamp) = (camp.Transform.Position, null);
    }

    private void March(Vector3 goal)
    {
        float pace = float.MaxValue;
        foreach (var squad in _squads)
            pace = MathF.Min(pace, squad.Speed);
        foreach (var squad in _squads)
            squad.March(goal, PaceFactor * pace);
    }

    private void GatherFor(Component camp)
    {
        if (_nextCamp != camp)
        {
            _nextCamp = camp;
            _gatheringEnd = services.Clock.Time + MaxGatheringTime;
            _isReady = false;
        }
        _isReady |= services.Clock.Time >= _gatheringEnd || AreSquadsTogether();
        var (next, hero) = (camp.Transform.Position, characters.PlayerMain is { IsDeath: false } main ? main.Transform.Position : default(Vector3?));
        if (hero is { } leader && _isReady && CharactersHelper.FlatDistance(leader, next) < CharactersHelper.FlatDistance(leader, _lastCamp ?? characters.GetPlayerMainSpawnPoint()))
        {
            Open(camp);
            March(next);
            return;
        }
        var rallyPoint = hero is { } place && CharactersHelper.FlatDistance(place, GetMiddle()) < CallDistance ? hero : null;
        int index = 0;
        foreach (var squad in _squads)
        {
            var position = rallyPoint is { } centre ? centre + GetOffset(index++, next - centre) : squad.Transform.Position;
            squad.GatherAt(KeepAway(position, next), PaceFactor * squad.Speed);
        }
    }

    private static Vector3 KeepAway(Vector3 place, Vector3 camp)
    {
        float distance = CharactersHelper.FlatDistance(place, camp);
        return distance < SafeDistance ? camp + (place - camp) * (SafeDistance / MathF.Max(distance, .1f)) : place;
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

    /// <summary>Returns the camp to which a raider belongs, or the one nearest to a building or a guard on a tower; null for others. The keep is its own camp.</summary>
    private Component? CampOf(ISceneItem enemy)
    {
        if (enemy is CharacterView { IsTowerCharacter: false } raider)
            return raider.Squad;
        if (enemy is OcBuildingTarget { Entity.HasCastleMainLevel: true } keep)
            return keep;
        var (nearest, least) = (default(Squad), float.MaxValue);
        foreach (var camp in _camps)
        {
            float distance = CharactersHelper.FlatDistance(camp.Transform.Position, enemy.Object.Transform.Position);
            if (distance < least)
                (nearest, least) = (camp, distance);
        }
        return nearest;
    }

    /// <summary>Returns the position of the next target in the open camps: a raider, then a building to be attacked first, then another one, then the guard of a tower.</summary>
    private Vector3? FindGoal()
    {
        ISceneItem? goal = Nearest(characters.Enemies, static (march, enemy) => !enemy.IsTowerCharacter && enemy.CanBeAttacked() && march.IsAtWarWith(enemy));
        goal ??= NearestBuilding(characters.GetNearestPriorityBuildings(isEnemy: true));
        _hasFoes = goal is not null;
        goal ??= NearestBuilding(characters.GetNearestBuildings(default, isEnemy: true));
        goal ??= Nearest(characters.Enemies, static (march, enemy) => enemy.CanBeAttacked() && march.IsAtWarWith(enemy));
        return goal?.Object.Transform.Position;
    }

    private OcBuildingTarget? NearestBuilding(IReadOnlyList<OcBuildingTarget> buildings) => Nearest(buildings, static (march, building) => !building.IsGuarded && march.IsAtWarWith(building));

    /// <summary>Returns the camp of the nearest enemy or building; null when nothing is left to attack.</summary>
    private Component? FindNextCamp()
    {
        ISceneItem? enemy = Nearest(characters.Enemies, static (_, enemy) => enemy.CanBeAttacked());
        ISceneItem? building = Nearest(characters.GetNearestBuildings(default, isEnemy: true), static (_, building) => !building.IsGuarded);
        var nearest = enemy is null || building is not null && DistanceToLanding(building) < DistanceToLanding(enemy) ? building : enemy;
        return nearest is null ? null : CampOf(nearest);
    }

    /// <summary>Returns the candidate that is nearest to the landing by route.</summary>
    private T? Nearest<T>(IReadOnlyList<T> candidates, Func<ArmyMarch, T, bool> predicate) where T : class, ISceneItem
    {
        var (nearest, best) = (default(T), float.MaxValue);
        for (int i = 0; i < candidates.Count; i++)
        {
            var candidate = candidates[i];
            if (candidate.IsGone || !predicate(this, candidate))
                continue;
            float distance = DistanceToLanding(candidate);
            if (nearest is null || distance < best)
                (nearest, best) = (candidate, distance);
        }
        return nearest;
    }

    /// <summary>Returns the length of the route. The landing never moves, so all routes to it share one distance field.</summary>
    private float DistanceToLanding(ISceneItem item) => services.Helper.GetPathRemainingDistance(item.Object.Transform.Position, characters.GetPlayerMainSpawnPoint());
}
