using Keepshore.Game.Ecs;

namespace Keepshore.Game.Buildings;

/// <summary>Finds the building or object of an entity, and its position.</summary>
public static class GameEntityExtensions
{
    /// <summary>Whether the entity has a position in the world. Buildings have one without a transform component.</summary>
    public static bool HasPosition(this GameEntity entity) => entity.HasTransform || entity.HasBuildingView;

    public static Vector3 GetPosition(this GameEntity entity) => entity.GetObject().Transform.Position;

    public static SceneObject GetObject(this GameEntity entity) => entity.HasTransform ? entity.Transform.Value.Object : entity.Building.Object;

    extension(GameEntity entity)
    {
        public BuildingView Building => entity.BuildingView.BuildingView;
    }
}
