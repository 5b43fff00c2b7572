using Keepshore.Engine.Entities;

namespace Keepshore.Game.Ecs.Views;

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
