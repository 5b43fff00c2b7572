using Keepshore.Content.Clips;
using Keepshore.Engine.Animation;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Solids;

namespace Keepshore.Content.Models.Nature;

/// <summary>What the islands yield, ready to be placed.</summary>
public static class Harvest
{
    public static readonly Template<SceneObject> Pine = Thing("Pine", Trees.Pine, ThingMotions.Tree);

    public static readonly Template<SceneObject> Oak = Thing("Oak", Trees.Oak, ThingMotions.Tree);

    public static readonly Template<SceneObject> Stump = Thing("Stump", Trees.Stump, ThingMotions.Rock);

    public static readonly Template<SceneObject> Boulder = Thing("Boulder", Rocks.Boulder, ThingMotions.Rock);

    public static readonly Template<SceneObject> Rubble = Thing("Rubble", Rocks.Rubble, ThingMotions.Rock);

    public static readonly Template<SceneObject> GrainPatch = Thing("GrainPatch", Plants.GrainPatch, ThingMotions.Rock);

    public static readonly Template<SceneObject> FishShoal = Thing("FishShoal", Sea.FishShoal, ThingMotions.Rock);

    private static Template<SceneObject> Thing(string name, Solid solid, MotionSet motions) => new(name, () =>
    {
        var thing = new SceneObject(name, new Animator(motions));
        thing.Add(new SceneObject(ThingClips.Look, new Model(solid) { IsStill = true }));
        return thing;
    });
}
