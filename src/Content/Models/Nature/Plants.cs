/*
 * Builds the solids of low plants once, when the class is first used, and shares them afterwards.
 * The makers place simple cones and balls in a loop, and derive position, height, lean and colour
 * from the loop index, so a plant looks irregular but comes out the same on each run. Static
 * fields are set in the order they are written: Bush must stay above BerryBush, and Bush and Reeds
 * above Undergrowth, which copy them.
 */
namespace Keepshore.Content.Models.Nature;

/// <summary>Low plants: bushes, grass, flowers, reeds and grain.</summary>
public static class Plants
{
    public static readonly Solid Bush = new SolidBuilder()
        .At(0, -.15f, 0).Ball(.55f, .72f, 21, Palette.Leaf)
        .At(.45f, -.12f, -.1f).Ball(.38f, .75f, 22, Palette.LeafLight)
        .At(-.4f, -.12f, .1f).Ball(.34f, .75f, 23, Palette.LeafLight)
        .Shaded(.7f).Build("Bush");

    public static readonly Solid BerryBush = MakeBerryBush();

    public static readonly Solid Tuft = MakeTuft("Tuft", 7, .34f, Palette.GrassDark, 0xA6DC6E);

    public static readonly Solid Reeds = MakeTuft("Reeds", 9, 1.1f, 0x6FA257, 0xB9D277);

    public static readonly Solid Daisies = MakeFlowers("Daisies", Palette.Cream, Palette.Gold);

    public static readonly Solid Poppies = MakeFlowers("Poppies", Palette.Red, Palette.Ink);

    public static readonly Solid Bluebells = MakeFlowers("Bluebells", 0x7C9BF0, Palette.Cream);

    public static readonly Solid GrainPatch = MakeGrain();

    /// <summary>Low plants between the stumps on an overgrown plot.</summary>
    public static readonly Solid Undergrowth = MakeUndergrowth();

    private static Solid MakeUndergrowth()
    {
        var builder = new SolidBuilder();
        // Index pairs each plant with its position in the list, which turns it by another 50
        // degrees: the first by 0, the eighth by 350. This hides that two solids are repeated.
        foreach (var (i, (plant, x, z, size)) in (((Solid, float, float, float)[])
            [(Bush, -.8f, -1.7f, .5f), (Reeds, .95f, -.3f, .45f), (Bush, -.4f, .1f, .55f), (Reeds, -2.3f, .1f, .5f), (Bush, 1.2f, 1.8f, .5f),
                (Reeds, -.3f, 1.7f, .5f), (Bush, 2.6f, .2f, .45f), (Reeds, 1, -1.8f, .4f)]).Index())
            builder.At(x, 0, z, i * 50, size).Add(plant);
        return builder.Build("Undergrowth");
    }

    private static Solid MakeBerryBush()
    {
        var builder = new SolidBuilder().At(0, 0, 0).Add(Bush);
        for (int i = 0; i < 9; i++)
        {
            // A step of 2.4 radians is about 137.5 degrees, so berries that follow each other land
            // far apart. Heights repeat in threes: .28, .41 and .54.
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            builder.At(cos * .42f, .28f + i % 3 * .13f, sin * .42f).Ball(.075f, 1, i, Palette.Red);
        }
        return builder.Build("BerryBush");
    }

    private static Solid MakeTuft(string name, int blades, float height, Colour foot, Colour tip)
    {
        var builder = new SolidBuilder();
        for (int i = 0; i < blades; i++)
        {
            // Blades spiral outwards from .05, by .02 a blade, and the outer ones lean more: in a
            // tuft of seven, the pitch goes from 8 to 26 degrees.
            float turn = i * 137.5f, radius = .05f + .02f * i;
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(turn));
            // The height factor runs through .7, .83, .96 and 1.09, so the tallest blade exceeds
            // the given height: reeds of 1.1 reach about 1.2 before they lean. Colour has a cycle
            // of three, from foot to tip, so height and colour don't repeat together.
            builder
                .At(sin * radius, 0, cos * radius, turn, pitch: 8 + i * 3)
                .Cone(.035f + height * .03f, 0, height * (.7f + i % 4 * .13f), 3, Colour.Mix(foot, tip, i % 3 * .5f));
        }
        return builder.Build(name);
    }

    private static Solid MakeFlowers(string name, Colour petals, Colour heart)
    {
        var builder = new SolidBuilder();
        for (int i = 0; i < 6; i++)
        {
            // Six flowers stand from .12 to .47 off the centre, with stems of .2, .27 or .34.
            float radius = .12f + i * .07f, height = .2f + i % 3 * .07f;
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            // Uses few triangles for each flower, since hundreds are in view.
            builder.At(cos * radius, 0, sin * radius).Cone(.025f, 0, height + .02f, 3, Palette.Leaf)
                .At(cos * radius, height, sin * radius, i * 20, pitch: -12).Cone(.1f, 0, .03f, 6, petals)
                .At(cos * radius, height + .015f, sin * radius, pitch: -12).Cone(.045f, 0, .035f, 4, heart);
        }
        return builder.Build(name);
    }

    private static Solid MakeGrain()
    {
        // The disc of earth has an upper radius of .95, which is also where the last stalk stands:
        // .19 times the root of 25.
        var builder = new SolidBuilder().At(0, 0, 0, 20).Cone(1.02f, .95f, .05f, 9, Palette.Earth);
        for (int i = 0; i < 26; i++)
        {
            // The square root spreads the stalks evenly over the disc instead of crowding the
            // middle. The remainder gives whole degrees from -6 to 6: stalk 0 leans -6, stalk 1
            // leans 2. Stalk and ear tilt about their own feet at the same x and z, so a much
            // larger lean would pull them apart.
            float radius = .19f * MathF.Sqrt(i), lean = i * 47 % 13 - 6;
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            // The stalk ends at .65, inside the lower part of the ear, which goes from .58 to .7,
            // where the tip begins.
            builder.At(cos * radius, .03f, sin * radius, i * 40, pitch: lean, roll: lean / 2).Cone(.035f, .03f, .62f, 4, 0xD9B24A)
                .At(cos * radius, .58f, sin * radius, i * 40, pitch: lean, roll: lean / 2).Cone(.05f, .085f, .12f, 5, Palette.Gold)
                .At(cos * radius, .7f, sin * radius, i * 40, pitch: lean, roll: lean / 2).Cone(.085f, 0, .24f, 5, 0xFFD968);
        }
        return builder.Shaded(.45f).Build("GrainPatch");
    }
}
