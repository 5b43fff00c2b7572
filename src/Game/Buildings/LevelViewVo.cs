using Keepshore.Engine.Objects;

namespace Keepshore.Game.Buildings;

/// <summary>What one level of a look changes against the levels below it.</summary>
public sealed record LevelViewVo
{
    /// <summary>Stand there at this level and no other.</summary>
    public IReadOnlyList<Template<SceneObject>> instantiatePrefabs { get; init; } = [];

    public IReadOnlyList<SceneObject> showGeometry { get; init; } = [];

    public IReadOnlyList<SceneObject> hideGeometry { get; init; } = [];
}
