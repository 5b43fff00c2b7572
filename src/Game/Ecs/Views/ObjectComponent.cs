using Keepshore.Engine.Objects;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Ecs.Views;

/// <summary>Base of scene components that put a component of their own on the entity.</summary>
public abstract class ObjectComponent : Component, IObjectComponent
{
    public GameEntity Entity { get; private set; } = null!;

    public void SetEntity(GameEntity entity)
    {
        Entity = entity;
        Init();
    }

    /// <summary>Adds the component that wakes the systems.</summary>
    protected virtual void Init()
    {
    }

    /// <summary>Shows the view to the systems in their next turn.</summary>
    protected void AddUiView(UiView? view)
    {
        if (view is null)
            return;
        if (!Entity.HasUiViews)
            Entity.AddUiViews([]);
        Entity.UiViews.Value.Add(view);
    }
}
