/*
 * Inverts the wrapped condition's answer, so a test that throws there gives true here.
 */
namespace Keepshore.Engine.Behaviour;

/// <summary>True when another condition is not.</summary>
internal sealed class Opposite(Condition condition) : Condition
{
    internal override void Attach(GraphOwner owner)
    {
        base.Attach(owner);
        // The wrapped condition reports its exceptions through the owner.
        condition.Attach(owner);
    }

    protected override bool Test() => !condition.IsPossible;
}
