using Keepshore.Engine.Entities;

namespace Keepshore.Game.Ecs.Views.Handlers;

/// <summary>Creates handlers for one class of views.</summary>
public interface IEntityViewHandlerFactory
{
    Type ViewType { get; }

    IEntityViewHandler Create();
}

/// <summary>Creates the handlers that are bound for a class of views.</summary>
public sealed class EntityViewHandlerFactory<TView>(IServices services) : IEntityViewHandlerFactory
{
    public Type ViewType => typeof(TView);

    public IEntityViewHandler Create() => services.Get<IEntityViewHandler>(typeof(TView));
}

/// <summary>Binds handlers for the views of entities.</summary>
public static class EntityViewHandlerContainerExtensions
{
    public static void BindEntityViewHandler<TEntity, THandler, TView>(this Bindings bind)
        where TEntity : Entity where THandler : class, IEntityViewHandler<TEntity, TView>
    {
        bind.Transient<THandler>().ToInterfaces().Under(typeof(TView));
        bind.Single<EntityViewHandlerFactory<TView>>().ToInterfaces();
    }

    public static void BindGameEntityViewHandler<THandler, TView>(this Bindings bind) where THandler : class, IEntityViewHandler<GameEntity, TView>
        => bind.BindEntityViewHandler<GameEntity, THandler, TView>();
}
