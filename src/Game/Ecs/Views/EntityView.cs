using Keepshore.Engine.Entities;

namespace Keepshore.Game.Ecs.Views;

/// <summary>Base of objects with an entity, such as buildings and characters. When one of the two is destroyed, the other is too.</summary>
public abstract class EntityView : LinkableView<GameEntity>
{
    private Log? _log;

    public GameEntity Entity { get; private set; } = null!;

    /// <summary>Links the entity and lets every role component of the object add its part, in order.</summary>
    protected void Link(GameEntity entity, IServices services)
    {
        _log = services.Get<Log>();
        Link(entity);
        foreach (var component in Object.Components)
        {
            if (component is not IObjectComponent role)
                continue;
            services.Inject(component);
            role.SetEntity(entity);
        }
    }

    protected override void Subscribe(GameEntity entity) => Entity = entity;

    protected override void OnUnsubscribe() => Entity.IsDestroyed = true;

    protected override void OnClear()
    {
        try
        {
            Object.Destroy();
        }
        catch (Exception e) when (_log is not null)
        {
            // An exception must not stop the destruction of the other entities.
            _log.Error($"[{GetType().Name}] Entity: {Entity}");
            _log.Exception(this, e);
        }
    }
}
