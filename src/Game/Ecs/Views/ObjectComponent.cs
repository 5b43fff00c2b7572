using Keepshore.Engine.Entities;
using Keepshore.Engine.Objects;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Ecs.Views;

/// <summary>A scene component that gives its object's entity a role.</summary>
public interface IObjectComponent
{
    void SetEntity(GameEntity entity);
}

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

/// <summary>A role whose component on the entity shows the systems this object.</summary>
public abstract class Role<TSelf, TComponent> : ObjectComponent
    where TSelf : Role<TSelf, TComponent> where TComponent : DataComponent<TSelf>, new()
{
    protected override void Init()
    {
        base.Init();
        Entity.Add(GameLookup<TComponent>.Index, new TComponent { Data = (TSelf)this }, isLent: true);
    }
}

/// <summary>Adds a component that was filled in where the object was made. It is never used for another entity.</summary>
public abstract class ObjectComponent<TComponent> : ObjectComponent where TComponent : class, IEntityComponent, new()
{
    public TComponent component = new();

    protected override void Init()
    {
        base.Init();
        Entity.Add(GameLookup<TComponent>.Index, component, isLent: true);
    }
}

/// <summary>Shows systems the scene component that gave the entity its role.</summary>
public abstract class DataComponent<T> : IEntityComponent where T : class
{
    public T Data = null!;
}

/// <summary>The place of a component class in the game's context, -1 when it is not there.</summary>
public static class GameLookup<T>
{
    public static readonly int Index = GameComponentsLookup.GetComponentIndex(typeof(T));
}
