using System.Numerics;
using Keepshore.Engine.Entities;
using Keepshore.Engine.Entities.Marks;
using Keepshore.Engine.Objects;
using Keepshore.Game.Visuals.Effects;

namespace Keepshore.Game.Ecs;

/// <summary>The transform of the entity's object.</summary>
[Game(59)]
public sealed class TransformComponent : IEntityComponent
{
    public Transform Value = null!;

    public override string ToString() => $"Transform: {Value.Object.Name}";
}

/// <summary>Finds the position of an entity.</summary>
public static class GameEntityExtensions
{
    /// <summary>Whether the entity has a position in the world. Buildings have one without a transform component.</summary>
    public static bool HasPosition(this GameEntity entity) => entity.HasTransform || entity.HasBuildingView;

    public static Vector3 GetPosition(this GameEntity entity) => entity.GetObject().Transform.Position;

    public static SceneObject GetObject(this GameEntity entity) => entity.HasTransform ? entity.Transform.Value.Object : entity.BuildingView.BuildingView.Object;
}

/// <summary>Marks entities of the hero.</summary>
[Attribute(2), Game(58)]
[Unique]
public sealed class PlayerComponent : IEntityComponent
{
    public override string ToString() => "IsPlayer";
}

/// <summary>The entity will be destroyed at the end of this step.</summary>
[Attribute(3, 0), Buff(10, 1), Game(68, 69), Offer(17, 18)]
[Event(EventTarget.Self)]
[Cleanup]
public sealed class DestroyedComponent : IEntityComponent
{
    public override string ToString() => "IsDestroyed";
}

/// <summary>The object to which a character's effects are attached.</summary>
[Game(61)]
public sealed class VfxContainerComponent : IEntityComponent
{
    public VfxContainerView Value = null!;

    public override string ToString() => $"VfxContainer: {Value.Object.Name}";
}
