/*
 * Passes only when a provider is set and its input vector is longer than the limit, compared as
 * squares to spare a root.
 */
using Keepshore.Engine.Behaviour;

namespace Keepshore.Game.Characters.Conditions;

/// <summary>Whether the player steers.</summary>
public sealed class CheckInputProvider(Variable<IInputProvider?> inputProvider, Variable<float> maxDirectionSqrMagnitude) : Condition
{
    protected override bool Test() => inputProvider.Value is { } input && input.InputVector.LengthSquared() > maxDirectionSqrMagnitude.Value;
}
