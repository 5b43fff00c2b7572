using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Battle.Targets;
using Keepshore.Game.Buildings.Zones;

namespace Keepshore.Game.Characters.Soldiers;

/// <summary>
/// Leads the squads of a battle from camp to camp. A camp and the soldiers leave each other alone until the hero goes there, which is when he is
/// nearer to it than to the last camp (or the landing), or when its raiders or towers attack him. Then all squads attack what fights. Afterwards they
/// raze the other buildings of this camp and gather round the hero, but follow him as soon as he goes on. The court is the last camp: when its defenders
/// have fallen, they attack the keep. After its fall they gather before the court. Squads behind the hero run until they have caught up with him. While
/// he lies on the ground, they finish only the fights in which they are.
/// </summary>
public sealed class ArmyMarch(ICharactersController characters, Clock clock, Scene scene) : ITickable
{
    /// <summary>Interval between two decisions, in frames of 1/30 second.</summary>
    private const int PlanInterval = 15;

    /// <summary>Maximum distance in metres at which the squads come to the hero. If he is further away, they wait for him where they are.</summary>
    private const float CallDistance = 25;

    /// <summary>Minimum distance to the next camp that the squads keep while they wait, in metres.</summary>
    private const float SafeDistance = 14;

    /// <summary>Speed of soldiers who run after the hero, as a multiple of his.</summary>
    private const float RunFactor = 1.25f;

    /// <summary>Speed that squads gain with each metre that they are behind the hero, in metres per second.</summary>
    private const float Haste = 3;

    /// <summary>Distance in metres from the mark of the capture at which the squads gather in the end. The mark stays free.</summary>
    private const float DistanceToMark = 5;

    /// <summary>Positions of the squads relative to the hero, in metres; +y points to the next camp.</summary>
    private static readonly Vector2[] SquadOffsets = [new(-4, -.5f), new(4, -.5f), new(0, -5), new(-6, -5.5f), new(6, -5.5f)];

    private readonly LiveSet<AttackSquadFormation> _squads = scene.Live<AttackSquadFormation>();
    private readonly LiveSet<TriggerZone> _marks = scene.Live<TriggerZone>();
    private readonly LiveSet<Squad> _camps = scene.Live<Squad>();
    private readonly LiveSet<CompleteLevelTriggerZone> _courts = scene.Live<CompleteLevelTriggerZone>();

    /// <summary>The camps that the soldiers attack, in the order in which the hero has led them there.</summary>
    private readonly List<Squad> _open = [];

    /// <summary>The camp to which he should lead them next; null while they attack something.</summary>
    private Squad? _nextCamp;

    private bool _isLed;

    /// <summary>Whether the open camps have raiders or buildings to be attacked first.</summary>
    private bool _hasFoes;

    /// <summary>Position of the camp to which the hero should lead the squads; null unless they wait for him.</summary>
    public Vector3? Destination => _nextCamp?.Transform.Position;

    private Squad? LastCamp => _open.Count > 0 ? _open[^1] : null;

    private Vector3? Hero => characters.PlayerMain is { IsDeath: false } hero ? hero.Transform.Position : null;

    public void Tick()
    {
        if (_squads.Count == 0 || !clock.Every(PlanInterval))
            return;
        bool wasLed = _isLed;
        _isLed = Hero is not null;
        if (wasLed && !_isLed)
            LeaveCampsWithoutFight();
        for (int i = 0; i < characters.Enemies.Count; i++)
        {
            if (characters.Enemies[i] is { Squad: { } camp, Blackboard.Target.Present.IsDeath: false })
                Open(camp);
        }
        var foe = FindFoe();
        var next = foe is null ? FindNextCamp() : null;
        if (next is not null && IsHeroGoingTo(next))
        {
            Open(next);
            (foe, next) = (FindFoe(), null);
        }
        _hasFoes = foe is not null;
        var goal = foe ?? Nearest(characters.GetNearestBuildings(default, isEnemy: true), static (march, building) => march.MayRaze(building));
        _nextCamp = goal is null ? next : null;
        if (goal is not null)
            March(goal.Object.Transform.Position);
        else if (next is not null)
            GatherFor(next.Transform.Position);
        else
            GatherBeforeCourt();
    }

    /// <summary>Whether the soldiers fight with a raider or a building. Without squads, nobody leads them, and they fight with all.</summary>
    public bool IsAtWarWith(ISceneItem enemy) => _squads.Count == 0 || CampOf(enemy) is not { } camp || _open.Contains(camp);

    /// <summary>Whether the fight with a raider has begun. Before that, he stays in his camp, even if the hero can see him.</summary>
    public bool IsFighting(CharacterView raider)
        => _squads.Count > 0 ? IsAtWarWith(raider) : raider.IsTowerCharacter || raider.Blackboard.Target.Present is not null;

    /// <summary>
    /// Whether the soldiers attack a building that does no harm: only in the camp to which the hero has led them last, and after everything else there.
    /// </summary>
    public bool MayRaze(OcBuildingTarget building)
        => _squads.Count == 0 || !_hasFoes && !building.IsGuarded
            && (building.Entity.HasCastleMainLevel ? IsAtWarWith(building) : CampOf(building) == LastCamp);

    /// <summary>Whether a raider protects a building: one of its camp, and for the keep any on the island.</summary>
    public bool IsDefended(OcBuildingTarget building)
    {
        var camp = building.Entity.HasCastleMainLevel ? null : CampOf(building);
        for (int i = 0; i < characters.Enemies.Count; i++)
        {
            if (characters.Enemies[i] is { IsDeath: false } raider && (camp is null || CampOf(raider) == camp))
                return true;
        }
        return false;
    }

    /// <summary>Opens the camp of a tower that shoots, and calls its raiders to the target.</summary>
    public void Answer(ISceneItem tower, CharacterView target)
    {
        if (CampOf(tower) is not { } camp)
            return;
        Open(camp);
        for (int i = 0; i < characters.Enemies.Count; i++)
        {
            if (characters.Enemies[i].Squad == camp)
                characters.Enemies[i].Blackboard.FriendDamaging.Value = target;
        }
    }

    /// <summary>Returns the camp to which a raider belongs, or the one nearest to a building or a guard on a tower; null for others.</summary>
    public Squad? CampOf(ISceneItem enemy)
    {
        if (enemy is CharacterView { IsTowerCharacter: false } raider)
            return raider.Squad;
        var (nearest, least) = (default(Squad), float.MaxValue);
        foreach (var camp in _camps)
        {
            float distance = CharactersHelper.FlatDistance(camp.Transform.Position, enemy.Object.Transform.Position);
            if (distance < least)
                (nearest, least) = (camp, distance);
        }
        return nearest;
    }

    private static Vector3 GetOffset(int index, Vector3 direction)
    {
        var offset = SquadOffsets[index % SquadOffsets.Length];
        direction = (direction with { Y = 0 }).LengthSquared() > 1 ? Vector3.Normalize(direction with { Y = 0 }) : Vector3.UnitZ;
        return new Vector3(direction.Z, 0, -direction.X) * offset.X + direction * offset.Y;
    }

    private static Vector3 KeepAway(Vector3 place, Vector3 camp)
    {
        float distance = CharactersHelper.FlatDistance(place, camp);
        return distance < SafeDistance ? camp + (place - camp) * (SafeDistance / MathF.Max(distance, .1f)) : place;
    }

    private void Open(Squad camp)
    {
        if (!_open.Contains(camp))
            _open.Add(camp);
    }

    /// <summary>Lets the soldiers leave those camps alone where raiders live and only the hero has fought.</summary>
    private void LeaveCampsWithoutFight()
        => _open.RemoveAll(camp => characters.Enemies.Any(raider => raider.Squad == camp) && !characters.Players.Any(soldier => IsFightingIn(soldier, camp)));

    private bool IsFightingIn(CharacterView soldier, Squad camp) => !soldier.IsMainPlayer
        && ((ISceneItem?)soldier.Blackboard.Target.Present ?? soldier.Blackboard.TargetBuilding.Present) is { } enemy && CampOf(enemy) == camp;

    private bool IsHeroGoingTo(Squad camp)
    {
        var last = LastCamp?.Transform.Position ?? characters.GetPlayerMainSpawnPoint();
        return Hero is { } hero && CharactersHelper.FlatDistance(hero, camp.Transform.Position) < CharactersHelper.FlatDistance(hero, last);
    }

    private void March(Vector3 goal)
    {
        float pace = float.MaxValue;
        foreach (var squad in _squads)
            pace = MathF.Min(pace, squad.Speed);
        float lead = Hero is { } hero ? CharactersHelper.FlatDistance(hero, goal) : float.MaxValue;
        foreach (var squad in _squads)
            squad.March(goal, Hurry(pace, CharactersHelper.FlatDistance(squad.Transform.Position, goal) - lead));
    }

    private void GatherFor(Vector3 camp)
    {
        var rallyPoint = Hero is { } hero && CharactersHelper.FlatDistance(hero, GetMiddle()) < CallDistance ? Hero : null;
        int index = 0;
        foreach (var squad in _squads)
            GatherAt(squad, KeepAway(rallyPoint is { } centre ? centre + GetOffset(index++, camp - centre) : squad.Transform.Position, camp));
    }

    private void GatherBeforeCourt()
    {
        foreach (var court in _courts)
        {
            int index = 0;
            foreach (var squad in _squads)
                GatherAt(squad, court.TriggerZone.Transform.Position - Vector3.UnitZ * DistanceToMark + GetOffset(index++, Vector3.UnitZ));
        }
    }

    private void GatherAt(AttackSquadFormation squad, Vector3 place)
    {
        squad.GatherAt(place, Hurry(squad.Speed, CharactersHelper.FlatDistance(squad.Transform.Position, place)));
        squad.LeaveFree(_marks);
    }

    /// <summary>Returns the speed of soldiers who are behind the hero by a distance in metres.</summary>
    private float Hurry(float pace, float distance)
        => Math.Clamp(distance * Haste, pace, MathF.Max(pace, (characters.PlayerMain?.SpeedMove ?? 0) * RunFactor));

    private Vector3 GetMiddle()
    {
        var middle = Vector3.Zero;
        foreach (var squad in _squads)
            middle += squad.Transform.Position / _squads.Count;
        return middle;
    }

    /// <summary>Returns the nearest raider of the open camps, otherwise the nearest building there that is attacked first.</summary>
    private ISceneItem? FindFoe()
        => Nearest(characters.Enemies, static (march, enemy) => !enemy.IsTowerCharacter && enemy.CanBeAttacked() && march.IsAtWarWith(enemy))
            ?? (ISceneItem?)Nearest(characters.GetNearestPriorityBuildings(isEnemy: true),
                static (march, building) => !building.IsGuarded && march.IsAtWarWith(building));

    /// <summary>Returns the nearest camp that the soldiers have left alone so far; null when there is none.</summary>
    private Squad? FindNextCamp()
    {
        var next = Nearest(characters.Enemies, static (march, enemy) => enemy.CanBeAttacked() && !march.IsAtWarWith(enemy))
            ?? (ISceneItem?)Nearest(characters.GetNearestBuildings(default, isEnemy: true),
                static (march, building) => !building.IsGuarded && !march.IsAtWarWith(building));
        return next is null ? null : CampOf(next);
    }

    /// <summary>Returns the candidate that is nearest to the hero, or to the landing where he will return.</summary>
    private T? Nearest<T>(IReadOnlyList<T> candidates, Func<ArmyMarch, T, bool> predicate) where T : class, ISceneItem
    {
        var from = Hero ?? characters.GetPlayerMainSpawnPoint();
        var (nearest, least) = (default(T), float.MaxValue);
        for (int i = 0; i < candidates.Count; i++)
        {
            var candidate = candidates[i];
            if (candidate.IsGone || !predicate(this, candidate))
                continue;
            float distance = CharactersHelper.FlatDistance(from, candidate.Object.Transform.Position);
            if (distance < least)
                (nearest, least) = (candidate, distance);
        }
        return nearest;
    }
}
