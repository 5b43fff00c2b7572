using R3;

namespace Keepshore.Engine.Entities;

/// <summary>Copies entities and publishes their end.</summary>
public static class EntityExtensions
{
    /// <summary>Copies all components but listeners. Throws if the target already has a component of the source, even a listener.</summary>
    public static void CopyTo<TEntity>(this TEntity source, TEntity target) where TEntity : Entity
    {
        for (int i = 0; i < source.Context.Info.ComponentNames.Count; i++)
        {
            if (!source.Has(i))
                continue;
            if (target.Has(i))
            {
                throw new EntityException($"Cannot copy component '{source.Context.Info.ComponentNames[i]}' to {source}! "
                    + "If replacement is intended, please call CopyTo() with `replaceExisting` set to true.");
            }
            target.CopyComponentTo(source.Get(i));
        }
    }

    /// <summary>Copies the given components, or all of them if none is given, but no listeners.</summary>
    /// <param name="replaceExisting">Whether to overwrite components that the target already has. Otherwise they are skipped.</param>
    public static void CopyTo<TEntity>(this TEntity source, TEntity target, bool replaceExisting, params ReadOnlySpan<int> indices) where TEntity : Entity
    {
        if (indices.IsEmpty)
        {
            for (int i = 0; i < source.Context.Info.ComponentNames.Count; i++)
                Copy(i);
        }
        foreach (int index in indices)
            Copy(index);

        void Copy(int index)
        {
            if (source.Has(index) && (replaceExisting || !target.Has(index)))
                target.CopyComponentTo(source.Get(index));
        }
    }

    /// <summary>Publishes the entity when it is destroyed.</summary>
    public static Observable<Entity> OnDestroyEntityAsObservable(this Entity entity)
        => Observable.FromEvent<Entity>(handler => entity.Destroyed += handler, handler => entity.Destroyed -= handler);
}
