using Keepshore.Engine.Entities;

namespace Keepshore.Game.Ecs.Views.Handlers;

/// <summary>Connects a view in the world with its entity.</summary>
public interface IEntityViewHandler
{
    void Initialize(Entity entity, object view);
}
