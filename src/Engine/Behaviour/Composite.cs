namespace Keepshore.Engine.Behaviour;

/// <summary>A node that orders others.</summary>
internal abstract class Composite(ReadOnlySpan<Node> children) : Node
{
    protected Node[] Children { get; } = children.ToArray();

    internal override void Attach(GraphOwner owner)
    {
        base.Attach(owner);
        foreach (var child in Children)
            child.Attach(owner);
    }

    protected override void OnStop()
    {
        foreach (var child in Children)
            child.Stop();
    }
}
