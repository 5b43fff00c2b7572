using Keepshore.Engine.Behaviour;

namespace Keepshore.Game.Characters.Tasks;

/// <summary>Counts a timer down, even below 0.</summary>
public sealed class DecrementDeltaTime(Variable<float> timer) : Node
{
    protected override Progress OnStep()
    {
        timer.Value -= Owner.Delta;
        return Progress.Running;
    }
}

/// <summary>Counts down to the next blow, but not while a weapon is being drawn or put away.</summary>
public sealed class DecrementDeltaTimeAttackTimer(Variable<float> timer, Variable<CharacterView> character) : Node
{
    protected override Progress OnStep()
    {
        if (!character.Value.IsBlockAttackTimer)
            timer.Value -= Owner.Delta;
        return Progress.Running;
    }
}

/// <summary>Sets a timer back to its start value.</summary>
public sealed class ResetTimer(Variable<float> timer, Variable<float> valueTimer) : Node
{
    protected override void OnEnter() => timer.Value = valueTimer.Value;
}
