using Keepshore.Content.Clips;
using Keepshore.Engine.Animation;
using Keepshore.Game.Battle.Ballista;
using Keepshore.Game.Characters;

namespace Keepshore.Content.Models.Buildings;

/// <summary>The parts of buildings that move while they work. Their positions match the looks of the buildings.</summary>
public static class MachineParts
{
    private static readonly Solid HandSaw = new SolidBuilder()
        .At(0, 0, 0).Box(1.5f, .05f, .26f, Palette.Steel).At(.8f, .1f, 0).Box(.09f, .35f, .1f, Palette.Red).Build("HandSaw");

    private static readonly Solid Blade = MakeBlade();

    private const float SmallRadius = 1.1f, BigRadius = 1.35f;

    private static readonly Solid SmallWheel = MakeWheel(SmallRadius), BigWheel = MakeWheel(BigRadius);

    private static readonly Solid Peel = new SolidBuilder()
        .At(0, 0, 0).Box(.07f, .05f, 1.3f, Palette.WoodLight).At(0, 0, .72f).Box(.44f, .04f, .42f, Palette.WoodLight)
        .At(0, .04f, .74f, 20, .75f).Add(Goods.Pieces.Loaf).Build("Peel");

    /// <summary>The origin is the end of the shaft, round which the hammer turns.</summary>
    private static readonly Solid Hammer = new SolidBuilder()
        .At(-.4f, 0, 0).Box(.95f, .1f, .1f, Palette.Wood).At(-.8f, -.16f, 0).Box(.24f, .36f, .24f, Palette.Iron, 1, Palette.Steel).Build("Hammer");

    /// <summary>Two rows of stakes that lead fish into a box. The origin is the middle of the box, at the height of the water.</summary>
    private static readonly Solid Stakes = MakeStakes();

    /// <summary>Position of the box in which fish are caught, relative to the middle of its hut.</summary>
    internal static readonly Vector3 Trap = new(-.5f, -.75f, -8);

    internal static bool HasTwoBlades(int level) => level >= 5;

    /// <summary>Height of the wheel's axle, in metres. The wheel dips into the ground a little.</summary>
    internal static float AxleHeight(int level) => .9f * (HasTwoBlades(level) ? BigRadius : SmallRadius);

    /// <summary>Makes a hand saw at the first level, later one or two round blades, and the wheel that drives them.</summary>
    public static SceneObject OfSawmill(int level)
    {
        if (level == 1)
        {
            var bench = MakeMachine(MachineClips.Sawmill, MakePart(MachineClips.Saw, HandSaw, -.2f, .95f, -.45f, roll: 12));
            // Chips fly where the round blade will be.
            bench.Add(new SceneObject(MachineClips.Blade).At(.35f, .68f, -.45f));
            return bench;
        }
        var machine = MakeMachine(MachineClips.Sawmill, MakePart(MachineClips.Blade, Blade, .35f, .68f, -.45f));
        if (HasTwoBlades(level))
            machine.Add(MakePart(MachineClips.SecondBlade, Blade, .35f, .68f, .4f));
        machine.Add(MakePart(MachineClips.Wheel, HasTwoBlades(level) ? BigWheel : SmallWheel, 2.25f, AxleHeight(level), .5f));
        return machine;
    }

    public static SceneObject OfBakery(int level) => MakeMachine(MachineClips.Bakery, MakePart(MachineClips.Peel, Peel, level == 1 ? .2f : 1.3f, .6f, -1.5f));

    public static SceneObject OfSmithy(int level)
    {
        var machine = MakeMachine(MachineClips.Smithy, MakePart(MachineClips.Hammer, Hammer, 1.3f, .82f, -1.35f));
        machine.Add(new SceneObject("Anvil").At(.5f, .7f, -1.35f));
        return machine;
    }

    /// <summary>Makes a fish trap in the water, in which a fish leaps.</summary>
    public static SceneObject OfWeir(int level)
    {
        var machine = MakeMachine(MachineClips.Weir, MakePart(MachineClips.Catch, Nature.SeaAnimals.Fish, Trap.X, Trap.Y, Trap.Z));
        machine.Add(new SceneObject("Stakes", new Model(Stakes)).At(Trap.X, Trap.Y, Trap.Z, yaw: 100));
        return machine;
    }

    /// <summary>Makes a ballista that turns on its stand. It holds the models of all ballistas; the game shows one of them and adds the bolt.</summary>
    public static SceneObject OfBallista()
    {
        var (turning, frame) = (new SceneObject(OcBallista.RootRotate).At(0, .3f, 0), new SceneObject(MachineClips.Frame));
        turning.Transform.LocalScale = new(1.25f);
        turning.Add(frame);
        foreach (var solid in Army.Ballistas)
            frame.Add(new SceneObject(solid.Name, new Model(solid), new BallistaSkin()));
        frame.Add(new SceneObject(OcBallista.BoltHolder).At(0, .72f, -.55f));
        turning.Add(new SceneObject(OcBallista.SpawnPoint).At(0, .8f, .6f));
        return MakeMachine(MachineClips.Ballista, turning);
    }

    private static SceneObject MakeMachine(MotionSet motions, SceneObject part)
    {
        var machine = new SceneObject("Machine", new Animator(motions), new AnimationHelper());
        machine.Add(part);
        return machine;
    }

    /// <summary>Makes a part that moves relative to its place.</summary>
    private static SceneObject MakePart(string name, Solid solid, float x, float y, float z, float roll = 0)
    {
        var place = new SceneObject("Place");
        place.Transform.LocalPosition = new(x, y, z);
        place.Transform.LocalAngles = new(0, 0, roll);
        place.Add(new SceneObject(name, new Model(solid)));
        return place;
    }

    private static Solid MakeBlade()
    {
        var builder = new SolidBuilder().At(0, 0, .025f, pitch: -90).Cone(.42f, .42f, .05f, 12, Palette.Steel)
            .At(0, 0, -.03f, pitch: 90).Cone(.42f, .42f, .01f, 12, Palette.Steel)
            .At(0, 0, -.05f, pitch: 90).Cone(.12f, .12f, .01f, 6, Palette.Iron, Palette.Red);
        // Adds teeth, without which the rotation wouldn't be visible.
        for (int i = 0; i < 8; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 8);
            builder.At(0, 0, 0).Beam(new(sin * .38f, cos * .38f, 0), new(sin * .52f, cos * .52f, 0), .12f, .04f, i % 2 == 0 ? Palette.Iron : Palette.Steel);
        }
        return builder.Build("Blade");
    }

    private static Solid MakeStakes()
    {
        const int Stakes = 7;
        const float Step = .3f, Spread = .11f;
        var builder = new SolidBuilder();
        foreach (int side in SolidBuilder.Sides)
        {
            for (int i = 0; i < Stakes; i++)
                builder.At(.45f + i * Step, -.6f, side * (.45f + i * Spread), i * 40)
                    .Cone(.08f, .07f, 1.25f + i % 3 * .1f, 5, i % 2 == 0 ? Palette.Wood : Palette.Bark, Palette.CutWood);
            builder.At(0, 0, 0).Beam(new(.4f, .36f, side * .45f), new(.45f + (Stakes - 1) * Step, .36f, side * (.45f + (Stakes - 1) * Spread)), .06f, .1f,
                Palette.WoodLight);
            builder.At(-.1f, -.3f, side * .45f).Box(1.1f, .62f, .08f, Palette.WoodLight, 1, Palette.Wood);
        }
        return builder.At(-.62f, -.3f, 0).Box(.08f, .62f, .98f, Palette.WoodLight, 1, Palette.Wood).Build("Stakes");
    }

    private static Solid MakeWheel(float radius)
    {
        var builder = new SolidBuilder();
        for (int i = 0; i < 10; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 10);
            var (nextSin, nextCos) = MathF.SinCos((i + 1) * MathF.Tau / 10);
            builder.At(0, 0, 0).Beam(new(0, sin * radius, cos * radius), new(0, nextSin * radius, nextCos * radius), .3f, .12f, Palette.Wood)
                .Beam(default, new(0, sin * radius, cos * radius), .08f, .08f, Palette.WoodDark)
                .Beam(new(0, sin * radius * .92f, cos * radius * .92f), new(0, sin * radius * 1.14f, cos * radius * 1.14f), .36f, .05f, Palette.WoodLight);
        }
        return builder.Build("Wheel");
    }
}
