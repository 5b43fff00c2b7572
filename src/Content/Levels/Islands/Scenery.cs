using Keepshore.Engine.Animation;
using Keepshore.Engine.Navigation;
using Keepshore.Engine.Triggers;

namespace Keepshore.Content.Levels.Islands;

/// <summary>Makes scenery out of solids.</summary>
internal static class Scenery
{
    /// <summary>Makes something that is no obstacle.</summary>
    public static Template<SceneObject> Of(Solid solid) => new(solid.Name, () => new SceneObject("", new Model(solid) { CastsShadow = true }));

    /// <param name="obstacleRadius">Radius in metres that people can't enter.</param>
    public static Template<SceneObject> Of(Solid solid, float obstacleRadius) => Of(solid, Shape.Upright(obstacleRadius, 3));

    /// <param name="obstacle">The space that people can't enter. It has to look like the thing: they stop at it, and their paths lead round it.</param>
    public static Template<SceneObject> Of(Solid solid, Shape obstacle)
        => new(solid.Name, () => new SceneObject("", new Model(solid) { CastsShadow = true }, new Obstacle(obstacle)));

    /// <summary>Makes a part that turns without end.</summary>
    /// <param name="axis">The axis of the rotation. Its length is the duration of one turn, in seconds.</param>
    public static SceneObject Turning(Solid solid, Vector3 axis)
    {
        var (seconds, direction) = (axis.Length(), Vector3.Normalize(axis));
        var clip = new Clip($"{solid.Name}Turning", seconds,
            new Track(solid.Name, time => Pose.Rest with { Turn = direction * (360 * time / seconds) })) { Loops = true };
        var place = new SceneObject("Turning", new Animator(new MotionSet(new MotionLayer("Turning", new Motion(clip)))));
        place.Add(new SceneObject(solid.Name, new Model(solid)));
        return place;
    }
}
