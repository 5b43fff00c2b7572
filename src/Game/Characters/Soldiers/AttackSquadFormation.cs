using Keepshore.Engine.Navigation;
using Keepshore.Game.Battle.Islands;

namespace Keepshore.Game.Characters.Soldiers;

/// <summary>
/// Leads a squad into battle: to the enemy or enemy building with the shortest way from the landing. A soldier who meets an enemy leaves his place to
/// fight, and returns to it afterwards. This object is destroyed when no soldier is left.
/// </summary>
public sealed class AttackSquadFormation : Component
{
    /// <summary>Interval between two decisions, in frames of 1/30 second.</summary>
    private const int PlanInterval = 15;

    /// <summary>Distance in metres from its goal at which the squad halts.</summary>
    private const float HaltDistance = 1.5f;

    /// <summary>Distance in metres from its middle within which a soldier counts as being in the squad.</summary>
    private const float SquadRadius = 3;

    private readonly List<CharacterView> _characters = [];
    private ICharactersController _controller = null!;
    private CharacterServices _services = null!;
    private SquadFormation _formation = null!;
    private Agent _agent = null!;

    /// <summary>Where the squad returns when nothing is left to attack.</summary>
    private Vector3 _start;

    /// <summary>The landing. The way to a target is measured from here, so that all squads have the same one.</summary>
    private Vector3 _landing;

    public void Construct(ICharactersController controller, CharacterServices services) => (_controller, _services) = (controller, services);

    public static AttackSquadFormation Make(Scene scene, Transform place)
    {
        // The leading object is invisible, so it must not push others aside.
        var agent = new Agent
        {
            Areas = GroundAreas.WalkableFormation, Avoids = false, Priority = int.MaxValue, TurnSpeed = 120, StoppingDistance = HaltDistance,
        };
        var squad = new SceneObject("AttackSquad", agent, new SquadFormation(), new AttackSquadFormation());
        squad.Transform.Position = place.Position;
        squad.Transform.Rotation = place.Rotation;
        return scene.Add(squad).Require<AttackSquadFormation>();
    }

    /// <summary>Adds a soldier to the squad.</summary>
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

    protected override void OnStarted()
        => _landing = Scene.FindAll<StartBattleTriggerZone>().Find(static zone => !zone.IsZoneTravel)?.Transform.Position ?? _start;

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
        {
            Object.Destroy();
            return;
        }
        _characters.ForEach(Place);
        if (_services.Clock.Every(PlanInterval))
            Plan();
    }

    private static bool HasFallen(CharacterView character) => character is { IsGone: true } or { IsDeath: true };

    private static bool IsFighting(CharacterView character)
        => character.Blackboard.Target.Present is not null || character.Blackboard.TargetBuilding.Present is not null;

    /// <summary>
    /// Frees the place of a soldier who fights, and gives him another one afterwards. Soldiers in the squad don't make room for each other: the last one
    /// would run round his comrades for ever to get into their midst.
    /// </summary>
    private void Place(CharacterView soldier)
    {
        bool isFighting = IsFighting(soldier), isFree = soldier.Blackboard.SquadTarget.Present == Object;
        if (isFighting && !isFree)
        {
            _formation.FreeIndicator(soldier);
            soldier.Blackboard.SquadTarget.Value = Object;
        }
        else if (!isFighting && isFree)
        {
            _formation.SetIndicator(soldier);
        }
        soldier.Agent?.Avoids = isFighting || soldier.Transform.Position.FlatDistanceTo(Transform.Position) > SquadRadius;
    }

    /// <summary>While all its soldiers are fighting, the squad isn't redirected, but halts if it is already there.</summary>
    private void Plan()
    {
        var goal = FindTarget()?.Object.Transform.Position ?? _start;
        if (!_characters.TrueForAll(IsFighting))
            GoTo(goal);
        else if (goal.FlatDistanceTo(Transform.Position) < HaltDistance)
            GoTo(Transform.Position);
    }

    private void GoTo(Vector3 place) => _agent.SetDestination(_services.Helper.GetSquadNavMeshPosition(place));

    /// <summary>Returns the nearest enemy or enemy building. People on towers count only when no other enemy is left.</summary>
    private ISceneItem? FindTarget()
    {
        var enemy = _controller.Enemies.Where(static enemy => enemy.CanBeAttacked()).MinBy(enemy => (enemy.IsTowerCharacter, WayTo(enemy)));
        var building = _services.Buildings.GetEnemyTarget(isEnemy: true).MinBy(WayTo);
        return building is null || enemy is not null && WayTo(enemy) < WayTo(building) ? enemy : building;
    }

    /// <summary>Returns the length of the way from the landing, which is cheap to measure for people only from their end.</summary>
    private float WayTo(ISceneItem target)
    {
        var (place, helper) = (target.Object.Transform.Position, _services.Helper);
        return target is CharacterView ? helper.GetPathRemainingDistance(place, _landing) : helper.GetPathRemainingDistance(_landing, place);
    }
}
