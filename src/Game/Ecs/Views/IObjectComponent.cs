namespace Keepshore.Game.Ecs.Views;

/// <summary>A scene component that gives its object's entity a role.</summary>
public interface IObjectComponent
{
    void SetEntity(GameEntity entity);
}
