/*
 * Takes the matcher's group from the context at construction, and destroys the entities found in
 * it at each cleanup.
 */
namespace Keepshore.Engine.Entities.Systems;

/// <summary>Destroys the matching entities.</summary>
public abstract class CleanupSystem<TEntity>(Context<TEntity> context, Matcher<TEntity> matcher) : ICleanupSystem where TEntity : Entity
{
    private readonly Group<TEntity> _group = context.GetGroup(matcher);

    public void Cleanup()
    {
        foreach (var entity in _group)
            entity.Destroy();
    }
}
