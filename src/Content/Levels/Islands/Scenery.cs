using Keepshore.Engine.Animation;
using Keepshore.Engine.Navigation;
using Keepshore.Engine.Triggers;

namespace Keepshore.Content.Levels.Islands;

/// <summary>Makes scenery out of solids.</summary>
internal static class Scenery
{
    /// <param name="obstacleRadius">Radius in metres that people can't enter; 0 when the thing is no obstacle.</param>
    public static Template<SceneObject> Of(Solid solid, float obstacleRadius = 0) => new(solid.Name, () =>
    {
        var thing = new SceneObject("", new Model(solid) { CastsShadow = true });
        if (obstacleRadius > 0)
            thing.Add(new Obstacle(Shape.Upright(obstacleRadius, 3)));
        return thing;
    });

    /// <summary>Makes a part that turns without end.</summary>
    /// <param name="axis">The axis of the rotation. Its length is the duration of one turn, in seconds.</param>
    public static SceneObject Turning(Solid solid, Vector3 axis)
    {
        var (seconds, direction) = (axis.Length(), Vector3.Normalize(axis));
        var clip = new Clip($"{solid.Name}Turning", seconds, new Track(solid.Name, time => Pose.Rest with { Turn = direction * (360 * time / seconds) })) { Loops = true };
        var place = new SceneObject("Turning", new Animator(new MotionSet(new MotionLayer("Turning", new Motion(clip)))));
        place.Add(new SceneObject(solid.Name, new Model(solid)));
        return place;
    }
}
