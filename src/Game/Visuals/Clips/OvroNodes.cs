using Keepshore.Engine.Animation;
using Keepshore.Engine.Solids;

namespace Keepshore.Game.Visuals.Clips;

/// <summary>
/// The changes that clips can make. Parts are found by their paths; an empty path is the animator's own object, and missing parts are ignored.
/// </summary>
public static class OvroNodes
{
    /// <summary>
    /// Moves, rotates and scales a part relative to its rest position. The track's times are shares of the clip instead of seconds.
    /// </summary>
    public static OvroAnimationNode Move(Track track) => root =>
    {
        if (root.FindPath(track.Part) is not { } found)
            return Nothing;
        var part = new Part(found.Transform);
        return progress => part.Apply(track.At(progress));
    };

    public static OvroAnimationNode Fade(string path, float from, float to) => root => root.FindPath(path)?.Get<IFading>() is { } thing
        ? progress => thing.Alpha = float.Lerp(from, to, Math.Clamp(progress, 0, 1))
        : Nothing;

    /// <param name="size">Returns the part's size for the clip's progress.</param>
    public static OvroAnimationNode Swell(string path, Func<float, float> size) => root => root.FindPath(path)?.Transform is { } part
        ? progress => part.LocalScale = new Vector3(size(progress))
        : Nothing;

    /// <summary>Tints the models of a part, and its image or label.</summary>
    public static OvroAnimationNode Colour(string path, Colour from, Colour to) => root =>
    {
        var thing = root.FindPath(path);
        var (models, graphic) = (thing?.FindAll<Model>() ?? [], thing?.Get<Graphic>());
        return progress =>
        {
            var colour = Engine.Solids.Colour.Mix(from, to, Math.Clamp(progress, 0, 1));
            graphic?.Tint = colour;
            foreach (var model in models)
                model.Tint = colour;
        };
    };

    /// <summary>Runs an action whenever the progress rises above a point. At 1 this needs an ease that overshoots.</summary>
    public static OvroAnimationNode Event(float at, Action<SceneObject> act) => root =>
    {
        float before = 0;
        return progress =>
        {
            bool isDue = before <= at && progress > at;
            before = progress;
            if (isDue)
                act(root);
        };
    };

    /// <summary>Switches a part on or off whenever the progress rises above a point.</summary>
    public static OvroAnimationNode Switch(string path, bool isActive, float at = 0) => Event(at, root => root.FindPath(path)?.IsActive = isActive);

    /// <summary>Lets a change run in a part of the clip only. Before and after it, the change keeps its first or last state.</summary>
    public static OvroAnimationNode During(float from, float to, OvroAnimationNode change) => root =>
    {
        var act = change(root);
        return progress => act(Math.Clamp((progress - from) / (to - from), 0, 1));
    };

    private static void Nothing(float progress)
    {
    }
}
