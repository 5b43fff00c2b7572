using Keepshore.Engine.Behaviour;
using Keepshore.Engine.Navigation;
using Keepshore.Engine.Objects;

namespace Keepshore.Game.Characters.Tasks;

/// <summary>Keeps a distance from the leader, but none from a place in the squad.</summary>
public sealed class SetStoppingDistanceLeaderOrSquadTarget(
    Variable<Agent?> navMeshAgent, Variable<Link<SceneObject>> squadTarget, Variable<Link<SceneObject>> leader, Variable<float> leaderKeepDistance) : Node
{
    protected override void OnEnter()
        => navMeshAgent.Value?.StoppingDistance = squadTarget.Present == leader.Present ? leaderKeepDistance.Value : 0;
}
