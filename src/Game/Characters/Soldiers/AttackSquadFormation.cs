using System.Numerics;
using Keepshore.Engine.Navigation;
using Keepshore.Engine.Objects;

namespace Keepshore.Game.Characters.Soldiers;

/// <summary>
/// Leads a squad into battle: from camp to camp, the nearest to the landing first. Who meets a foe leaves his place to fight and comes back
/// to it. It goes when nobody is left to lead.
/// </summary>
public sealed class AttackSquadFormation : Component
{
    private const int PlanFrames = 15;

    /// <summary>So near to its goal the squad halts, and its soldiers look round by themselves.</summary>
    private const float Radius = 1.5f;

    private readonly List<CharacterView> _characters = [];
    private ICharactersController _controller = null!;
    private CharacterServices _services = null!;
    private SquadFormation _formation = null!;
    private Agent _agent = null!;
    private Vector3 _start;

    public void Construct(ICharactersController controller, CharacterServices services) => (_controller, _services) = (controller, services);

    public static AttackSquadFormation Make(Scene scene, Transform place)
    {
        // Nobody sees it, so it pushes nobody aside.
        var agent = new Agent { Areas = GroundAreas.WalkableFormation, Avoids = false, Priority = int.MaxValue, TurnSpeed = 120, StoppingDistance = Radius };
        var squad = new SceneObject("AttackSquad", agent, new SquadFormation(), new AttackSquadFormation());
        (squad.Transform.Position, squad.Transform.Rotation) = (place.Position, place.Rotation);
        return scene.Add(squad).Require<AttackSquadFormation>();
    }

    /// <summary>Takes somebody along.</summary>
    public void LinkCharacter(CharacterView character)
    {
        _characters.Add(character);
        _formation.SetMaxCountIndicators(_characters.Count);
        _formation.SetIndicator(character);
        character.Blackboard.HasLeaderSquadFormation.Value = true;
        _agent.Speed = _characters.Average(static member => member.SpeedMove);
    }

    protected override void OnCreated()
    {
        (_formation, _agent) = (Object.Require<SquadFormation>(), Object.Require<Agent>());
        _start = Transform.Position;
    }

    protected override void OnUpdate()
    {
        if (_characters.Exists(HasFallen))
        {
            _characters.ForEach(member =>
            {
                if (HasFallen(member))
                    _formation.FreeIndicator(member);
            });
            _characters.RemoveAll(HasFallen);
            _formation.SetMaxCountIndicators(_characters.Count);
        }
        if (_characters.Count == 0)
            Object.Destroy();
        else if (_services.Clock.Every(PlanFrames))
            Plan();
    }

    private static bool HasFallen(CharacterView character) => character is { IsGone: true } or { IsDeath: true };

    private static bool IsFighting(CharacterView character) => character.Blackboard.Target.Present is not null || character.Blackboard.TargetBuilding.Present is not null;

    private void Plan()
    {
        if (FindGoal() is not { } goal)
            GoTo(_start);
        else if (!_characters.TrueForAll(IsFighting))
            GoTo(goal);
        else if (CharactersHelper.FlatDistance(goal, Transform.Position) < Radius)
            GoTo(Transform.Position);
    }

    private void GoTo(Vector3 place) => _agent.SetDestination(_services.Helper.GetSquadNavMeshPosition(place));

    /// <summary>The nearest enemy or building by the way from the landing; those on towers only when nobody else is left.</summary>
    private Vector3? FindGoal()
    {
        var (enemy, enemyWay) = Nearest(_controller.Enemies, static enemy => enemy.CanBeAttacked() && !enemy.IsTowerCharacter);
        if (enemy is null)
            (enemy, enemyWay) = Nearest(_controller.Enemies, static enemy => enemy.CanBeAttacked());
        var (building, buildingWay) = Nearest(_controller.GetNearestBuildings(_start, isEnemy: true), static _ => true);
        return (enemyWay < buildingWay ? enemy : building ?? (ISceneItem?)enemy)?.Object.Transform.Position;
    }

    private (T? Item, float Way) Nearest<T>(IReadOnlyList<T> candidates, Func<T, bool> isMeant) where T : class, ISceneItem
    {
        var (nearest, best) = (default(T), float.MaxValue);
        for (int i = 0; i < candidates.Count; i++)
        {
            var candidate = candidates[i];
            if (candidate.IsGone || !isMeant(candidate))
                continue;
            // The landing stays where it is, so ways to it are measured once.
            float way = _services.Helper.GetPathRemainingDistance(candidate.Object.Transform.Position, _start);
            if (nearest is null || way < best)
                (nearest, best) = (candidate, way);
        }
        return (nearest, best);
    }
}
