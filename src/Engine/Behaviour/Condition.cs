namespace Keepshore.Engine.Behaviour;

/// <summary>
/// A yes-or-no question. As a guard it is tested in every step; as a task among others it succeeds or fails at once.
/// </summary>
public abstract class Condition : Node
{
    /// <summary>A test that throws counts as no.</summary>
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

/// <summary>Asks a method.</summary>
internal sealed class MethodCondition(Func<bool> test) : Condition
{
    protected override bool Test() => test();
}

/// <summary>Reverses the answer of another condition.</summary>
internal sealed class NotCondition(Condition condition) : Condition
{
    internal override void Attach(GraphOwner owner)
    {
        base.Attach(owner);
        condition.Attach(owner);
    }

    protected override bool Test() => !condition.IsPossible;
}
