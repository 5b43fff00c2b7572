using Keepshore.Engine.Objects;
using Keepshore.Engine.Solids;

namespace Keepshore.Content.Models.Nature;

/// <summary>What the islands yield, ready to be placed.</summary>
public static class Harvest
{
    public static readonly Template<SceneObject> Pine = Still("Pine", Trees.Pine);

    public static readonly Template<SceneObject> Oak = Still("Oak", Trees.Oak);

    public static readonly Template<SceneObject> Stump = Still("Stump", Trees.Stump);

    public static readonly Template<SceneObject> Boulder = Still("Boulder", Rocks.Boulder);

    public static readonly Template<SceneObject> Rubble = Still("Rubble", Rocks.Rubble);

    public static readonly Template<SceneObject> GrainPatch = Still("GrainPatch", Plants.GrainPatch);

    public static readonly Template<SceneObject> FishShoal = Still("FishShoal", Sea.FishShoal);

    private static Template<SceneObject> Still(string name, Solid solid) => new(name, () => new SceneObject(name, new Model(solid) { IsStill = true }));
}
