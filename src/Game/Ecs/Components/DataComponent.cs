using Keepshore.Engine.Entities;

namespace Keepshore.Game.Ecs.Components;

/// <summary>Shows systems the scene component that gave the entity its role.</summary>
public abstract class DataComponent<T> : IEntityComponent where T : class
{
    public T Data = null!;
}
