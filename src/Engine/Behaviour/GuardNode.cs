namespace Keepshore.Engine.Behaviour;

/// <summary>Runs a branch only as long as a condition holds.</summary>
internal sealed class GuardNode(Condition condition, Node child) : Composite([condition, child])
{
    internal override bool IsPossible => Children[0].IsPossible && Children[1].IsPossible;

    protected override Progress OnStep() => Children[0].IsPossible ? Children[1].Step() : Progress.Failed;
}
