using Keepshore.Content.Clips;
using Keepshore.Content.Models;
using Keepshore.Content.Models.Buildings;
using Keepshore.Engine.Animation;
using Keepshore.Engine.Particles;
using Keepshore.Game.Visuals.Clips;

namespace Keepshore.Content.Effects;

/// <summary>The collapse of buildings: they shake, lean, sink into their own dust, and leave a broken roof on burnt ground.</summary>
public static class Collapses
{
    /// <summary>Minimum time of a fall in seconds, and the seconds that each metre of height takes.</summary>
    private const float MinFallTime = .9f, FallTimePerMetre = .25f;

    /// <summary>Moments at which dust rises, as shares of the fall.</summary>
    private static readonly float[] DustBursts = [.12f, .4f, .7f];

    private static readonly ParticleKind Cloud = new()
    {
        Life = 1.5f, Speed = 3.6f, Spread = 84, Gravity = -.4f, Drag = 2, Radius = 1.6f, StartSize = 1.1f, EndSize = 1.7f,
        StartTint = Palette.Cream.WithAlpha(.7f), EndTint = Palette.Cream.WithAlpha(0),
    };

    private static readonly ParticleKind Stones = new(Bits.StoneChip)
    {
        Life = 1, Speed = 8, Spread = 50, Gravity = 18, Radius = 1, StartSize = 3, EndSize = 1, Spin = 600,
    };

    private static readonly ParticleKind Boards = new(Bits.WoodChip)
    {
        Life = 1.1f, Speed = 8, Spread = 45, Gravity = 17, Radius = 1, StartSize = 3.4f, EndSize = 1, Spin = 700,
    };

    /// <summary>Broken walls with rafters across them.</summary>
    private static readonly Solid Heap = new SolidBuilder()
        .At(-.42f, -.04f, .18f, 24, 1, 8).Box(.46f, .46f, .26f, Palette.RockDark, .62f, Palette.Rock)
        .At(.36f, -.04f, .3f, 62, 1, 0, 10).Box(.42f, .3f, .3f, Palette.Rock, .66f, Palette.Stone)
        .At(.02f, -.04f, -.34f, 78, 1, 12).Box(.4f, .24f, .3f, Palette.RockDark, .7f, Palette.Rock)
        .At(.52f, -.03f, -.24f, 10).Box(.24f, .2f, .22f, Palette.Stone, .7f)
        .At(-.5f, -.03f, -.32f, 40).Box(.2f, .14f, .2f, Palette.Rock, .7f).At(.05f, -.03f, .1f, 15, 1, 6).Box(.34f, .34f, .3f, 0x8A7E78, .6f, Palette.Stone)
        .At(0, 0, 0).Beam(new(-.62f, .02f, -.2f), new(.1f, .5f, .16f), .08f, .08f, Palette.WoodDark)
        .Beam(new(.62f, .02f, .02f), new(-.06f, .42f, .2f), .07f, .07f, Palette.Wood)
        .Beam(new(.2f, .02f, -.6f), new(.3f, .36f, .1f), .06f, .06f, Palette.WoodDark)
        .Shaded(.35f).Build("Heap");

    private static readonly Solid Scorch = new SolidBuilder().At(0, .015f, 0).Cone(1, .95f, .012f, 11, 0x7A6A55, 0x7A6A55).Build("Scorch");

    private static readonly Solid Flag = Parts.Flag(Palette.Blue, 2.1f);

    private static readonly Colour Soot = new(0x3A, 0x30, 0x2E, 0x60);

    /// <param name="look">The building that falls.</param>
    /// <param name="size">Size of the walls on the ground, in metres.</param>
    public static Template<SceneObject> Of(Solid look, Vector2 size) => new("Fall of " + look.Name, () =>
    {
        float height = look.Bounds.Max.Y, time = MathF.Max(MinFallTime, height * FallTimePerMetre);
        var sink = new OvroAnimationClip(time, OvroNodes.Move(new Track(ThingClips.Look, share => share < 1
            ? new Pose(
                new Vector3(.1f * MathF.Sin(share * 70) * (1 - share), -height * share * share, 0),
                new Vector3(9 * share * share, 0, -13 * share * share),
                new Vector3(1 + .12f * share, 1 - .35f * share, 1 + .12f * share))
            : Pose.Scaled(0))));
        var fall = new SceneObject("", new OvroAnimator(new KeyedClip("fall", sink)) { PlayOnEnable = "fall" });
        fall.Add(new SceneObject(ThingClips.Look, new Model(look)));
        int count = (int)(6 + size.X * size.Y);
        var cloud = Cloud with { Radius = size.Length() / 3, HeightShare = .5f };
        foreach (float share in DustBursts)
            fall.Add(new SceneObject("Cloud", new ParticleEmitter(cloud, count) { Burst = count, BurstDelay = time * share }).At(0, 1, 0));
        fall.Add(new SceneObject("Stones", new ParticleEmitter(Stones, 8) { Burst = 8, BurstDelay = .1f }));
        fall.Add(new SceneObject("Boards", new ParticleEmitter(Boards, 8) { Burst = 8, BurstDelay = .25f }));
        return fall;
    });

    /// <summary>Makes the remains of a building: its own roof and walls, pressed flat, with rubble round them. They are no obstacle.</summary>
    /// <param name="look">The building that has fallen.</param>
    /// <param name="size">Size of the walls on the ground, in metres.</param>
    public static Template<SceneObject> Ruin(Solid look, Vector2 size) => new("Ruin of " + look.Name, () =>
    {
        const float Height = .5f, MinSizeForFlag = 2.5f, AreaOfHeap = 2.2f;
        var ruin = new SceneObject("");
        // As wide a border on each side, or it would show as a spike beyond the ends of a long wall.
        float border = .2f * MathF.Min(size.X, size.Y);
        Put(new Model(Scorch) { CastsShadow = true }, default, new Vector3(size.X / 2 + border, 1, size.Y / 2 + border), default);
        // In degrees. The ends of a wide building would sink into the ground if it leaned as much as a hut.
        float lean = MathF.Min(5, 20 / size.X);
        Put(new Model(look) { CastsShadow = true, Tint = Soot }, new Vector3(0, -.04f, 0), new Vector3(1.02f, Height / look.Bounds.Max.Y, 1.02f),
            new Vector3(4, 2 * lean, -lean));
        // A large building leaves more and larger heaps, or its roof would look as if it had only sunk into the ground.
        int heaps = Math.Clamp((int)(size.X * size.Y / AreaOfHeap), 3, 14);
        float largest = MathF.Min(1.5f, .55f + MathF.Min(size.X, size.Y) * .2f);
        for (int i = 0; i < heaps; i++)
        {
            // The golden angle gives each heap a different place and rotation, and the root spreads them evenly.
            var (aside, ahead) = MathF.SinCos(i * 2.4f + size.X);
            float spread = .52f * MathF.Sqrt((i + 1f) / heaps), scale = float.Lerp(.55f, largest, i % 3 / 2f);
            Put(new Model(Heap) { CastsShadow = true }, new Vector3(aside * size.X * spread, 0, ahead * size.Y * spread), new Vector3(scale),
                new Vector3(0, i * 137.5f, 0));
        }
        // Puts the player's flag on the ruins of larger buildings, in which raiders lived.
        if (MathF.Min(size.X, size.Y) > MinSizeForFlag)
            Put(new Model(Flag) { CastsShadow = true }, new Vector3(size.X * .18f, Height * .6f, 0), Vector3.One, new Vector3(0, 0, -6));
        return ruin;

        void Put(Model part, Vector3 place, Vector3 scale, Vector3 angles)
        {
            var transform = ruin.Add(new SceneObject(part.Solid.Name, part)).Transform;
            transform.LocalPosition = place;
            transform.LocalScale = scale;
            transform.LocalAngles = angles;
        }
    });
}
