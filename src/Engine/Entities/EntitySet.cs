using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Entities;

/// <summary>Entities in the order in which they came, each once.</summary>
internal sealed class EntitySet<TEntity>() : OrderedSet<TEntity>(mostGaps: 16) where TEntity : Entity
{
    public void CopyTo(List<TEntity> list)
    {
        foreach (var member in Members)
        {
            if (member is not null)
                list.Add(member);
        }
    }

    /// <summary>Safe while members come and go: who leaves is skipped at once, who comes counts from the next walk on.</summary>
    public EntityWalk<TEntity> Walk(ListPool<TEntity> lists) => new(this, lists);
}
