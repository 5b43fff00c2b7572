using Keepshore.Engine.Behaviour;

namespace Keepshore.Game.Characters.Conditions;

/// <summary>Whether a timer has run out.</summary>
public sealed class CheckTimer(Variable<float> timer) : Condition
{
    protected override bool Test() => timer.Value <= 0;
}
