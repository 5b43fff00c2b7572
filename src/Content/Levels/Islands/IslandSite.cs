using Keepshore.Content.Clips;
using Keepshore.Content.Models.Buildings;

namespace Keepshore.Content.Levels.Islands;

/// <summary>An island while it is made: puts things onto its ground, counts their keys, and keeps plants away from them.</summary>
internal sealed class IslandSite(IslandPlan plan, IslandGround ground, SceneObject level)
{
    private int _guids;

    /// <summary>The corners of the areas without plants.</summary>
    public List<(Vector2 Min, Vector2 Max)> Clearings { get; } = [];

    public SceneObject Put(SceneObject thing, float x, float z, float yaw = 0) => level.Add(thing.At(x, ground.Map.HeightAt(new(x, z)), z, yaw));

    /// <param name="offset">Place relative to the middle of a camp or the court.</param>
    /// <param name="z">The z of that middle.</param>
    public void PutBuilding(SceneObject building, Vector2 offset, float z, float yaw = 0)
    {
        var shown = building.FindNamed(ThingClips.Look)!;
        var solid = shown.Require<Model>().Solid;
        shown.Add(FootShade.For(solid));
        var size = solid.Bounds.Size;
        // Leaves room for attackers.
        var (middle, half) = (offset + new Vector2(0, z), new Vector2(size.X, size.Z) / 2 + new Vector2(1.2f));
        Put(building, middle.X, middle.Y, yaw);
        Clearings.Add((middle - half, middle + half));
    }

    /// <summary>Leaves out the number of the chest, which keeps its key when something is added before it.</summary>
    public string NextGuid()
    {
        if (_guids == plan.Chest.Number)
            _guids++;
        return plan.GuidOf(_guids++);
    }
}
