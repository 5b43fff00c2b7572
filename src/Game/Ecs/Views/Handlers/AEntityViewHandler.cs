/*
 * Turns an untyped entity and view into the typed pair that a concrete handler works with. The
 * untyped Initialize casts both, stores the view and calls the typed overload, which derived
 * classes implement. A wrong class is logged and ends the call without an exception.
 */
using Keepshore.Engine.Composition;
using Keepshore.Engine.Entities;
using Keepshore.Engine.Logging;

namespace Keepshore.Game.Ecs.Views.Handlers;

/// <summary>Base of handlers. One is made for each view and lives as long as its subscriptions.</summary>
public abstract class AEntityViewHandler<TEntity, TView> : IEntityViewHandler<TEntity, TView>
    where TEntity : Entity where TView : class
{
    public TView View { get; private set; } = null!;

    [Inject]
    private Log Log { get; set; } = null!;

    public abstract void Initialize(TEntity entity, TView view);

    void IEntityViewHandler.Initialize(Entity entity, object view)
    {
        if (Cast<TView>(view) is not { } ownView || Cast<TEntity>(entity) is not { } ownEntity)
            return;
        // Set before the typed overload runs, so handlers can read View there.
        View = ownView;
        Initialize(ownEntity, ownView);
    }

    private T? Cast<T>(object value) where T : class
    {
        if (value is T own)
            return own;
        Log.Error($"[IEntityViewHandler] Cannot cast '{value.GetType().Name}' to '{typeof(T).Name}'");
        return null;
    }
}
