/*
 * Copies the current value of one variable into another once, on entering the node.
 */
using Keepshore.Engine.Behaviour;

namespace Keepshore.Game.Characters.Tasks;

/// <summary>Winds a timer up.</summary>
public sealed class ResetTimer(Variable<float> timer, Variable<float> valueTimer) : Node
{
    protected override void OnEnter() => timer.Value = valueTimer.Value;
}
