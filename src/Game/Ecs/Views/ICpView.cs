using Keepshore.Engine.Entities;

namespace Keepshore.Game.Ecs.Views;

/// <summary>Shows a component of an entity.</summary>
public interface ICpView
{
    void Subscribe(Entity entity);
}
