/*
 * Stores the object's position once, on entry; the stored value doesn't follow later movement.
 */
using System.Numerics;
using Keepshore.Engine.Behaviour;

namespace Keepshore.Game.Characters.Tasks;

/// <summary>Remembers where the character stands.</summary>
public sealed class SetVariableTransform(Variable<Vector3> value) : Node
{
    protected override void OnEnter() => value.Value = Object.Transform.Position;
}
