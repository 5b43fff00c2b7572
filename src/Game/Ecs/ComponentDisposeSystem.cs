using Keepshore.Engine.Entities;
using Keepshore.Engine.Entities.Systems;

namespace Keepshore.Game.Ecs;

/// <summary>Disposes what leaves an entity.</summary>
public sealed class ComponentDisposeSystem<TEntity>(Context<TEntity> context) : IInitializeSystem where TEntity : Entity
{
    public void Initialize()
    {
        // A reset initializes again, and the context keeps who listens.
        context.EntityCreated -= Watch;
        context.EntityCreated += Watch;
    }

    private static void Watch(TEntity entity) => entity.ComponentRemoved += Dispose;

    private static void Dispose(Entity entity, IEntityComponent component) => (component as IDisposable)?.Dispose();
}
