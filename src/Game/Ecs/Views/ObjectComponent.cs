using Keepshore.Engine.Entities;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Ecs.Views;

/// <summary>A scene component that gives its object's entity a role.</summary>
public interface IObjectComponent
{
    void SetEntity(GameEntity entity);
}

/// <summary>Base of scene components that know their object's entity.</summary>
public abstract class ObjectComponent : Component, IObjectComponent
{
    public GameEntity Entity { get; private set; } = null!;

    public void SetEntity(GameEntity entity)
    {
        Entity = entity;
        Init();
    }

    /// <summary>Called once the entity is known.</summary>
    protected virtual void Init()
    {
    }

    /// <summary>
    /// Adds a view. In the systems' next turn, an <see cref="Handlers.IEntityViewHandler"/> connects it with the entity. Views that are added after that
    /// stay unconnected.
    /// </summary>
    protected void AddUiView(UiView? view)
    {
        if (view is null)
            return;
        if (!Entity.HasUiViews)
            Entity.AddUiViews([]);
        Entity.UiViews.Value.Add(view);
    }
}

/// <summary>A role that gives systems access to this object through a component on the entity.</summary>
public abstract class Role<TSelf, TComponent> : ObjectComponent
    where TSelf : Role<TSelf, TComponent> where TComponent : DataComponent<TSelf>, new()
{
    protected override void Init()
    {
        base.Init();
        Entity.Add(GameLookup<TComponent>.Index, new TComponent { Data = (TSelf)this }, isLent: true);
    }
}

/// <summary>Adds a component that was filled in where the object was created. It is never reused for another entity.</summary>
public abstract class ObjectComponent<TComponent> : ObjectComponent where TComponent : class, IEntityComponent, new()
{
    public TComponent component = new();

    protected override void Init()
    {
        base.Init();
        Entity.Add(GameLookup<TComponent>.Index, component, isLent: true);
    }
}

/// <summary>Gives systems access to the scene component that gave the entity its role.</summary>
public abstract class DataComponent<T> : IEntityComponent where T : class
{
    public T Data = null!;
}

/// <summary>The index of a component class in the game's context, or -1 if it isn't part of it.</summary>
public static class GameLookup<T>
{
    public static readonly int Index = GameComponentsLookup.GetComponentIndex(typeof(T));
}
