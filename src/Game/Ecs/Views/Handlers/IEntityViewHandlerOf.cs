using Keepshore.Engine.Entities;

namespace Keepshore.Game.Ecs.Views.Handlers;

/// <summary>Connects views of one class with entities of one context.</summary>
public interface IEntityViewHandler<TEntity, TView> : IEntityViewHandler where TEntity : Entity
{
    void Initialize(TEntity entity, TView view);
}
