using Keepshore.Engine.Composition;
using Keepshore.Engine.Entities;

namespace Keepshore.Game.Ecs.Views;

/// <summary>A building or character: object and entity go together, whichever goes first.</summary>
public abstract class EntityView : LinkableView<GameEntity>
{
    public GameEntity Entity { get; private set; } = null!;

    /// <summary>Links and lets every role component of the object add its own part, in order.</summary>
    protected void Link(GameEntity entity, IServices services)
    {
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

    protected override void OnClear() => Object.Destroy();
}
