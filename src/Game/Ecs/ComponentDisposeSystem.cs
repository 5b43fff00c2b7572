using Keepshore.Engine.Entities;
using Keepshore.Engine.Entities.Systems;

namespace Keepshore.Game.Ecs;

/// <summary>Disposes components when they are removed from an entity. The entity has already done so itself, so they must tolerate a second call.</summary>
public sealed class ComponentDisposeSystem<TEntity>(Context<TEntity> context) : IInitializeSystem where TEntity : Entity
{
    public void Initialize()
    {
        // A reset initializes again, while the context keeps its event handlers.
        context.EntityCreated -= Watch;
        context.EntityCreated += Watch;
    }

    private static void Watch(TEntity entity) => entity.ComponentRemoved += Dispose;

    private static void Dispose(Entity entity, IEntityComponent component) => (component as IDisposable)?.Dispose();
}
