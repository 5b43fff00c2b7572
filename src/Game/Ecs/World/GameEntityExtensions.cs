using System.Numerics;

namespace Keepshore.Game.Ecs.World;

/// <summary>Where an entity stands.</summary>
public static class GameEntityExtensions
{
    /// <summary>Whether the entity has a place in the world. Buildings have one without a transform of their own.</summary>
    public static bool HasPosition(this GameEntity entity) => entity.HasTransform || entity.HasBuildingView;

    public static Vector3 GetPosition(this GameEntity entity)
        => (entity.HasTransform ? entity.Transform.Value : entity.BuildingView.BuildingView.Transform).Position;
}
