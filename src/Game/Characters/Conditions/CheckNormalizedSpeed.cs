using Keepshore.Engine.Behaviour;

namespace Keepshore.Game.Characters.Conditions;

/// <summary>Whether the character is on its way.</summary>
public sealed class CheckNormalizedSpeed(Variable<float> currentNormalizedSpeed) : Condition
{
    protected override bool Test() => currentNormalizedSpeed.Value >= .1f;
}
