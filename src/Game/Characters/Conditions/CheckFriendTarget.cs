using Keepshore.Engine.Behaviour;
using Keepshore.Engine.Objects;

namespace Keepshore.Game.Characters.Conditions;

/// <summary>Whether a friend has somebody to fight.</summary>
public sealed class CheckFriendTarget(Variable<Link<CharacterView>> friend) : Condition
{
    protected override bool Test() => friend.Present?.Blackboard.Target.Present is not null;
}
