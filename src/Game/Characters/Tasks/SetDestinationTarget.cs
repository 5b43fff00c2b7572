/*
 * Requests a path once on each entry, towards the target's building if it has one, otherwise
 * towards the target itself. It remembers the last place requested from one entry to the next.
 */
using System.Numerics;
using Keepshore.Engine.Behaviour;
using Keepshore.Engine.Objects;

namespace Keepshore.Game.Characters.Tasks;

/// <summary>Sends the character to its target, or to the building that the target defends.</summary>
public sealed class SetDestinationTarget(Variable<Link<CharacterView>> target, Variable<float> speed) : CharacterTask
{
    private Vector3? _lastRequest;

    protected override void OnEnter()
    {
        if (target.Present is not { } goal || Character.Agent is not { } agent)
            return;
        var place = (goal.OcBuildingTarget?.Transform ?? goal.Transform).Position;
        bool isNear = Vector3.Distance(Object.Transform.Position, place) <= agent.StoppingDistance;
        // A repeated place is skipped once and forgotten, so the entry after that requests it
        // again.
        if (isNear || _lastRequest is { } last && CharactersHelper.IsSamePoint(last, place))
        {
            _lastRequest = null;
            return;
        }
        _lastRequest = place;
        agent.Speed = speed.Value;
        if (agent.SetDestination(place))
            return;
        // If the agent refuses the exact place, the nearest ground is tried and then remembered
        // instead.
        if (Character.Services.Navigation.Nearest(place, CharactersHelper.SampleRadius) is { } beside && agent.SetDestination(beside))
            _lastRequest = beside;
        else
            Character.Services.Log.Error($"[{nameof(SetDestinationTarget)}] {Object.Name} finds no ground beside {goal.Object.Name}");
    }
}
