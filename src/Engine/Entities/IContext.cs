namespace Keepshore.Engine.Entities;

/// <summary>A context, whatever its entities are.</summary>
public interface IContext
{
    ContextInfo Info { get; }

    /// <summary>Destroys all entities and counts creations from 0 again.</summary>
    void Reset();

    /// <summary>Tells groups of a component that came, went or took another one's place.</summary>
    internal void Announce(Entity entity, int index, IEntityComponent? previous, IEntityComponent? current);

    internal IEntityComponent? TakeSpare(int index);

    internal void GiveSpare(int index, IEntityComponent component);

    /// <summary>The entity is gone.</summary>
    internal void Forget(Entity entity);

    /// <summary>Nobody retains the object any more.</summary>
    internal void Reuse(Entity entity);
}
