using Keepshore.Engine.Entities;

namespace Keepshore.Game.Ecs.Views.Handlers;

/// <summary>Connects a view with its entity.</summary>
public interface IEntityViewHandler
{
    void Initialize(Entity entity, object view);
}

/// <summary>Connects views of one class with entities of one context.</summary>
public interface IEntityViewHandler<TEntity, TView> : IEntityViewHandler where TEntity : Entity
{
    void Initialize(TEntity entity, TView view);
}

/// <summary>Base of handlers. Each view gets a handler of its own, which only its subscriptions keep alive.</summary>
public abstract class AEntityViewHandler<TEntity, TView> : IEntityViewHandler<TEntity, TView>
    where TEntity : Entity where TView : class
{
    private Log _log = null!;

    public TView View { get; private set; } = null!;

    public void Construct(Log log) => _log = log;

    public abstract void Initialize(TEntity entity, TView view);

    void IEntityViewHandler.Initialize(Entity entity, object view)
    {
        if (Cast<TView>(view) is not { } ownView || Cast<TEntity>(entity) is not { } ownEntity)
            return;
        View = ownView;
        Initialize(ownEntity, ownView);
    }

    private T? Cast<T>(object value) where T : class
    {
        if (value is T own)
            return own;
        _log.Error($"[IEntityViewHandler] Cannot cast '{value.GetType().Name}' to '{typeof(T).Name}'");
        return null;
    }
}

/// <summary>Base of handlers for entities of the game's context.</summary>
public abstract class AGameEntityViewHandler<TView> : AEntityViewHandler<GameEntity, TView> where TView : class;
