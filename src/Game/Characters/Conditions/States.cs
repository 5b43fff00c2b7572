using Keepshore.Engine.Behaviour;
using Keepshore.Game.Characters.Hero;

namespace Keepshore.Game.Characters.Conditions;

/// <summary>Whether the character stands on walkable ground.</summary>
public sealed class CheckAgentOnNavMesh : CharacterCondition
{
    protected override bool Test() => Character.Agent is { IsOnGround: true };
}

/// <summary>Whether a friend has a target.</summary>
public sealed class CheckFriendTarget(Variable<Link<CharacterView>> friend) : Condition
{
    protected override bool Test() => friend.Present?.Blackboard.Target.Present is not null;
}

/// <summary>Whether the player steers.</summary>
/// <param name="maxDirectionSqrMagnitude">Maximum squared length of an input that doesn't count as steering.</param>
public sealed class CheckInputProvider(Variable<IInputProvider?> inputProvider, Variable<float> maxDirectionSqrMagnitude) : Condition
{
    protected override bool Test() => inputProvider.Value is { } input && input.InputVector.LengthSquared() > maxDirectionSqrMagnitude.Value;
}

/// <summary>Whether the character is moving.</summary>
public sealed class CheckNormalizedSpeed(Variable<float> currentNormalizedSpeed) : Condition
{
    protected override bool Test() => currentNormalizedSpeed.Value >= .1f;
}

/// <summary>Whether a timer has run out.</summary>
public sealed class CheckTimer(Variable<float> timer) : Condition
{
    protected override bool Test() => timer.Value <= 0;
}
