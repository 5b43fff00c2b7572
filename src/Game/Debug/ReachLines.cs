/*
 * Draws each reach as a closed ring of thin beams, one scene object per thing. Show collects the
 * things, OutlineOf and Circle turn their reach into corners around the origin, and Add builds the
 * ring and puts it in place. The rings are a snapshot: what appears or moves later is only
 * followed after another call of Show.
 */
using Keepshore.Engine.Solids;
using Keepshore.Engine.Triggers;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters.Targets;
using Keepshore.Game.Inventory.Finds;

namespace Keepshore.Game.Debug;

/// <summary>Lines on the ground round everything that reacts to people near it: marks are yellow, chests and other finds blue, and towers red.</summary>
internal sealed class ReachLines
{
    /// <summary>
    /// Corners of a circle, 360 / 40 = 9 degrees apart.
    /// </summary>
    private const int Sides = 40;
    private const float Height = .12f, Width = .08f;

    private static readonly Colour Mark = 0xFFE14A, Find = 0x4AB4FF, Tower = 0xFF4A3C;

    private readonly List<SceneObject> _lines = [];

    /// <summary>Draws the lines of all things that are there now, or removes them.</summary>
    public void Show(Scene scene, bool isOn)
    {
        // Rings of an earlier call go first, also when switching on, so that a repeated call
        // doesn't draw them twice.
        _lines.ForEach(static line => line.Destroy());
        _lines.Clear();
        if (!isOn)
            return;
        foreach (var zone in scene.FindAll<TriggerZone>())
            Add(zone.Transform, OutlineOf(zone.Object.Require<TriggerVolume>().Shape), Mark);
        foreach (var find in scene.FindAll<CollectableObject>())
        {
            // Finds without these values have no radius to draw and are left out.
            if (find.TryGetComponentValue<DestroyWhenPlayerStayTimeValues>(out var values))
                Add(find.Transform, Circle(values.triggerRadius), Find);
        }
        foreach (var tower in scene.FindAll<OcBuildingAttack>())
            Add(tower.Transform, Circle(tower.AttackDistance), Tower);

        // Corners are relative to the place, whose position and rotation are applied to the
        // finished ring, but not its scale.
        void Add(Transform place, IReadOnlyList<Vector3> corners, Colour colour)
        {
            var solid = new SolidBuilder();
            // The remainder closes the ring: of 4 corners, the last beam joins corner 3 to corner
            // 0.
            for (int i = 0; i < corners.Count; i++)
                solid.Beam(corners[i], corners[(i + 1) % corners.Count], Width, Width, colour);
            var line = scene.Add(new SceneObject("Reach", new Model(solid.Build("Reach"))));
            (line.Transform.Position, line.Transform.Rotation) = (place.Position + new Vector3(0, Height, 0), place.Rotation);
            _lines.Add(line);
        }
    }

    private static IReadOnlyList<Vector3> OutlineOf(Shape shape)
    {
        // A positive radius means a round shape; otherwise the half sizes give a rectangle. With
        // centre (1, 5, 2) and half sizes 2 and 3 it runs from (-1, 0, -1) to (3, 0, 5).
        if (shape.Radius > 0)
            return Circle(shape.Radius, shape.Centre);
        var (x, z) = (shape.HalfSize.X, shape.HalfSize.Z);
        return [.. ((Vector3[])[new(-x, 0, -z), new(x, 0, -z), new(x, 0, z), new(-x, 0, z)]).Select(corner => corner + shape.Centre with { Y = 0 })];
    }

    private static IReadOnlyList<Vector3> Circle(float radius, Vector3 centre = default)
        => [.. Enumerable.Range(0, Sides).Select(i => new Vector3(centre.X + radius * MathF.Cos(i * MathF.Tau / Sides), 0,
            centre.Z + radius * MathF.Sin(i * MathF.Tau / Sides)))];
}
