/*
 * Hooks into entity creation so that each removed component that is IDisposable gets disposed.
 */
using Keepshore.Engine.Entities;
using Keepshore.Engine.Entities.Systems;

namespace Keepshore.Game.Ecs.Systems;

/// <summary>Disposes what leaves an entity.</summary>
public sealed class ComponentDisposeSystem<TEntity>(Context<TEntity> context) : IInitializeSystem where TEntity : Entity
{
    /// <summary>
    /// Entities created before this call get no handler.
    /// </summary>
    public void Initialize() => context.EntityCreated += static entity => entity.ComponentRemoved += Dispose;

    private static void Dispose(Entity entity, IEntityComponent component) => (component as IDisposable)?.Dispose();
}
