using Keepshore.Engine.Navigation;
using Keepshore.Game.Buildings.Zones;

namespace Keepshore.Game.Characters.Soldiers;

/// <summary>
/// Leads a squad into battle where <see cref="ArmyMarch"/> sends it. A soldier who meets an enemy leaves his place to fight, and returns to it
/// afterwards. This object is destroyed when no soldier is left.
/// </summary>
public sealed class AttackSquadFormation : Component
{
    /// <summary>Distance in metres from its goal at which the squad halts.</summary>
    private const float HaltDistance = 1.5f;

    /// <summary>The part of its soldiers' speed at which a squad moves, so that stragglers catch up.</summary>
    private const float PaceFactor = .88f;

    private readonly List<CharacterView> _characters = [];
    private CharacterServices _services = null!;
    private SquadFormation _formation = null!;
    private Agent _agent = null!;

    /// <summary>The mean speed of its soldiers when the last one joined, in metres per second.</summary>
    public float Speed { get; private set; }

    public void Construct(CharacterServices services) => _services = services;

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
        Speed = _characters.Average(static member => member.SpeedMove);
    }

    /// <summary>Leads the squad towards the goal. While all its soldiers are fighting, it isn't redirected, but halts if it is already there.</summary>
    public void March(Vector3 goal, float speed)
    {
        if (!_characters.TrueForAll(IsFighting))
            GatherAt(goal, speed);
        else if (CharactersHelper.FlatDistance(goal, Transform.Position) < HaltDistance)
            GatherAt(Transform.Position, speed);
    }

    /// <summary>Leads the squad to a place.</summary>
    /// <param name="speed">Speed of soldiers without a target, in metres per second; those who are faster keep their own.</param>
    public void GatherAt(Vector3 place, float speed)
    {
        _agent.Speed = PaceFactor * speed;
        _agent.SetDestination(_services.Helper.GetSquadNavMeshPosition(place));
        _formation.Untangle();
        foreach (var soldier in _characters)
            soldier.Blackboard.SpeedMarch.Value = MathF.Max(speed, soldier.SpeedMove);
    }

    /// <inheritdoc cref="SquadFormation.LeaveFree"/>
    public void LeaveFree(LiveSet<TriggerZone> marks) => _formation.LeaveFree(marks);

    protected override void OnCreated() => (_formation, _agent) = (Object.Require<SquadFormation>(), Object.Require<Agent>());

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
    }

    private static bool HasFallen(CharacterView character) => character is { IsGone: true } or { IsDeath: true };

    private static bool IsFighting(CharacterView character)
        => character.Blackboard.Target.Present is not null || character.Blackboard.TargetBuilding.Present is not null;
}
