using Keepshore.Engine.Behaviour;

namespace Keepshore.Game.Characters.Tasks;

/// <summary>Lets a timer run down, and on below 0.</summary>
public sealed class DecrementDeltaTime(Variable<float> timer) : Node
{
    protected override Progress OnStep()
    {
        timer.Value -= Owner.Delta;
        return Progress.Running;
    }
}
