namespace Keepshore.Engine.Behaviour;

/// <summary>
/// A question with yes or no. As a guard it is asked in every step; as a task among others it succeeds or fails at once.
/// </summary>
public abstract class Condition : Node
{
    /// <summary>A question that fails counts as no.</summary>
    internal sealed override bool IsPossible
    {
        get
        {
            try
            {
                SetUp();
                return Test();
            }
            catch (Exception e)
            {
                Owner.Report(this, e);
                return false;
            }
        }
    }

    protected abstract bool Test();

    protected sealed override Progress OnStep() => IsPossible ? Progress.Done : Progress.Failed;
}

/// <summary>A condition that asks a method.</summary>
internal sealed class Question(Func<bool> test) : Condition
{
    protected override bool Test() => test();
}

/// <summary>True when another condition is not.</summary>
internal sealed class Opposite(Condition condition) : Condition
{
    internal override void Attach(GraphOwner owner)
    {
        base.Attach(owner);
        condition.Attach(owner);
    }

    protected override bool Test() => !condition.IsPossible;
}
