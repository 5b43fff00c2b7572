using Keepshore.Engine.Composition;

namespace Keepshore.Game.Ecs.Views.Handlers;

/// <summary>Makes the handlers that are bound for a class of views.</summary>
public sealed class EntityViewHandlerFactory<TView>(IServices services) : IEntityViewHandlerFactory
{
    public Type ViewType => typeof(TView);

    public IEntityViewHandler Create() => services.Get<IEntityViewHandler>(typeof(TView));
}
