using Keepshore.Engine.Behaviour;

namespace Keepshore.Game.Characters.Tasks;

/// <summary>Counts down to the next blow, but not while a weapon is being drawn.</summary>
public sealed class DecrementDeltaTimeAttackTimer(Variable<float> timer, Variable<CharacterView> character) : Node
{
    protected override Progress OnStep()
    {
        if (!character.Value.IsBlockAttackTimer)
            timer.Value -= Owner.Delta;
        return Progress.Running;
    }
}
