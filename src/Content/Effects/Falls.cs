/*
 * Builds two templates, one for the fall of a building and one for what stays behind. Of makes a
 * root whose animator starts the clip as soon as it is enabled; the clip moves only the child that
 * holds the model, while three emitters beside it throw dust, stones and boards at fixed delays.
 * Ruin is a separate, still model that Of doesn't spawn, so the caller has to place it.
 */
using System.Numerics;
using Keepshore.Content.Clips;
using Keepshore.Content.Models;
using Keepshore.Engine.Animation;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Particles;
using Keepshore.Engine.Solids;
using Keepshore.Game.Visuals.Clips;

namespace Keepshore.Content.Effects;

/// <summary>How buildings come down: they shake, lean and sink into their own dust, and leave a heap.</summary>
public static class Falls
{
    /// <summary>
    /// The same for every building, so a taller one sinks faster. The delays of the bursts in Of
    /// (.1, .15 and .25) all lie within it.
    /// </summary>
    private const float Seconds = .9f;

    /// <summary>
    /// Both tints have the same colour and only the alpha runs to 0, so the dust fades away instead
    /// of changing colour.
    /// </summary>
    private static readonly ParticleKind Cloud = new()
    {
        Life = 1.5f, Speed = 3.6f, Spread = 84, Gravity = -.4f, Drag = 2, Radius = 1.6f, StartSize = 1.1f, EndSize = 1.7f,
        StartTint = Palette.Cream.WithAlpha(.7f), EndTint = Palette.Cream.WithAlpha(0),
    };

    private static readonly ParticleKind Stones = new(Bits.StoneChip) { Life = 1, Speed = 8, Spread = 50, Gravity = 18, Radius = 1, StartSize = 3, EndSize = 1, Spin = 600 };

    private static readonly ParticleKind Boards = new(Bits.WoodChip) { Life = 1.1f, Speed = 8, Spread = 45, Gravity = 17, Radius = 1, StartSize = 3.4f, EndSize = 1, Spin = 700 };

    /// <summary>
    /// Modelled at about one metre across and centred on the origin, because Ruin multiplies it by
    /// the size of the walls.
    /// </summary>
    private static readonly Solid Heap = new SolidBuilder()
        .At(-.35f, -.05f, .2f, 20).Box(.5f, .3f, .4f, Palette.RockDark, .7f, Palette.Rock).At(.3f, -.05f, .25f, 50).Box(.42f, .24f, .4f, Palette.Rock, .7f, Palette.Stone)
        .At(.05f, -.05f, -.3f, 75).Box(.5f, .2f, .34f, Palette.RockDark, .75f, Palette.Rock).At(.45f, -.05f, -.2f, 10).Box(.24f, .18f, .24f, Palette.Stone, .7f)
        .At(0, 0, 0).Beam(new(-.55f, .03f, -.3f), new(.2f, .34f, .1f), .08f, .08f, Palette.WoodDark).Beam(new(.5f, .03f, -.4f), new(-.1f, .26f, .35f), .07f, .07f, Palette.Wood)
        .Shaded(.3f).Build("Heap");

    /// <param name="look">What falls.</param>
    /// <param name="size">Of its walls on the ground.</param>
    public static Template<SceneObject> Of(Solid look, Vector2 size) => new("Fall of " + look.Name, () =>
    {
        // The model sinks by exactly this much, so its top reaches the ground at the end.
        float height = look.Bounds.Max.Y;
        // The squared share makes the fall start slowly and speed up, while the factor (1 - share)
        // lets the shaking die down. Halfway, the building has sunk by a quarter of its height,
        // its angles are 2.25 and -3.25, and its own height is scaled to .825. At share 1 the
        // scale becomes 0, which hides the model.
        var sink = new OvroAnimationClip(Seconds, OvroNodes.Move(new Track(ThingClips.Look, share => share < 1
            ? new Pose(
                new Vector3(.1f * MathF.Sin(share * 70) * (1 - share), -height * share * share, 0),
                new Vector3(9 * share * share, 0, -13 * share * share),
                new Vector3(1 + .12f * share, 1 - .35f * share, 1 + .12f * share))
            : Pose.Scaled(0))));
        // PlayOnEnable has to be the same key as that of the KeyedClip, or the clip isn't found.
        var fall = new SceneObject("", new OvroAnimator(new KeyedClip("fall", sink)) { PlayOnEnable = "fall" });
        // The track finds its target by this name, so the child must keep it.
        fall.Add(new SceneObject(ThingClips.Look, new Model(look)));
        // Grows with the ground area: walls of 4 by 3 metres give 18 puffs. The cast drops any
        // fraction.
        int much = (int)(6 + size.X * size.Y);
        // The copy made by "with" leaves the shared Cloud as it is. Walls of 3 by 4 metres have a
        // diagonal of 5 and so a radius of about 1.67.
        fall.Add(new SceneObject("Cloud", new ParticleEmitter(Cloud with { Radius = size.Length() / 3 }, much) { Burst = much, BurstDelay = .15f }));
        fall.Add(new SceneObject("Stones", new ParticleEmitter(Stones, 8) { Burst = 8, BurstDelay = .1f }));
        fall.Add(new SceneObject("Boards", new ParticleEmitter(Boards, 8) { Burst = 8, BurstDelay = .25f }));
        return fall;
    });

    /// <summary>Nobody stumbles over it.</summary>
    public static Template<SceneObject> Ruin(Vector2 size) => new("Ruin", () =>
    {
        var ruin = new SceneObject("");
        // The Y of the size becomes the Z of the scale, and .8 shrinks all three axes. Walls of 4
        // by 3 give (3.2, 1.12, 2.4); from a width of 2.8 the height grows no more.
        ruin.Add(new SceneObject("Heap", new Model(Heap) { IsStill = true })).Transform.LocalScale = new Vector3(size.X, MathF.Min(1.4f, size.X / 2), size.Y) * .8f;
        return ruin;
    });
}
