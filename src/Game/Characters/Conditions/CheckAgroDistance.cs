using Keepshore.Engine.Behaviour;
using Keepshore.Engine.Objects;

namespace Keepshore.Game.Characters.Conditions;

/// <summary>Whether the target is near enough to be noticed.</summary>
public sealed class CheckAgroDistance(
    Variable<bool> lastStateIsIdle, Variable<Link<CharacterView>> target, Variable<float> idleAgroDistance, Variable<float> battleAgroDistance) : CharacterCondition
{
    protected override bool Test()
        => target.Present is { } enemy && DistanceTo(enemy.Transform.Position) <= (lastStateIsIdle.Value ? idleAgroDistance : battleAgroDistance).Value;
}
