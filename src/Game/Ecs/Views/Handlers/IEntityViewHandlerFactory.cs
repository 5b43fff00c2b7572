namespace Keepshore.Game.Ecs.Views.Handlers;

/// <summary>Makes handlers for one class of views.</summary>
public interface IEntityViewHandlerFactory
{
    Type ViewType { get; }

    IEntityViewHandler Create();
}
