namespace Keepshore.Engine.Objects;

/// <summary>How a scene keeps its sets up to date.</summary>
internal interface ILiveSet
{
    bool Accepts(Type type);

    void Add(Component component);

    void Remove(Component component);

    /// <summary>Closes the gaps; only while nobody walks the set.</summary>
    void Compact();
}
