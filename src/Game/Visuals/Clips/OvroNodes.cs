using Keepshore.Engine.Animation;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Solids;
using Keepshore.Engine.Tweens;

namespace Keepshore.Game.Visuals.Clips;

/// <summary>What clips can change. Things are found by their paths, an empty one is the animator's own object; what is missing is left out.</summary>
public static class OvroNodes
{
    /// <summary>Moves, turns and scales a part away from its rest, by the share of the clip in place of its seconds.</summary>
    public static OvroAnimationNode Move(Track track) => root =>
    {
        if (root.FindPath(track.Part) is not { } found)
            return Nothing;
        var part = new Part(found.Transform);
        return progress => part.Take(track.At(progress));
    };

    public static OvroAnimationNode Fade(string path, float from, float to) => root => root.FindPath(path)?.Get<IFading>() is { } thing
        ? progress => thing.Alpha = float.Lerp(from, to, Math.Clamp(progress, 0, 1))
        : Nothing;

    /// <summary>Lays a colour over every model of a thing, or gives it to its image or label.</summary>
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

    /// <summary>Does something whenever the progress rises past a point, so never at 1 without an ease that swings over it.</summary>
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

    private static void Nothing(float progress)
    {
    }
}
