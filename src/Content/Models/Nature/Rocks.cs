/*
 * Builds the boulder, its stages of wear, the pebbles that remain of it and the iron straps that
 * can go round it. MakeWorn repeats the measures of Boulder and shrinks them by stage, so a change
 * to the boulder's size or place has to be made there too. The straps are also fitted to that size
 * by their own constants.
 */
namespace Keepshore.Content.Models.Nature;

/// <summary>Boulders and pebbles.</summary>
public static class Rocks
{
    /// <summary>
    /// The balls start below zero, so the rock looks sunk into the ground.
    /// </summary>
    public static readonly Solid Boulder = new SolidBuilder()
        .At(0, -.2f, 0).Ball(.95f, .72f, 8, Palette.Rock)
        .At(.8f, -.15f, -.35f, 40).Ball(.5f, .7f, 9, Palette.RockDark)
        .At(-.65f, -.12f, -.45f).Ball(.36f, .7f, 14, Palette.Stone)
        .Shaded(.9f).Build("Boulder");

    /// <summary>A boulder after more and more blows: it shrinks to its core, and chips gather round it.</summary>
    public static readonly Solid[] WornBoulder = [MakeWorn(1), MakeWorn(2), MakeWorn(3)];

    /// <summary>Iron straps round a boulder, with a padlock in front.</summary>
    public static readonly Solid Straps = MakeStraps();

    public static readonly Solid Pebbles = MakePebbles("Pebbles", Palette.Rock, Palette.Stone, Palette.RockDark);

    public static Solid MakePebbles(string name, Colour large, Colour middle, Colour small) => new SolidBuilder()
        .At(0, -.06f, 0).Ball(.26f, .6f, 2, large).At(.34f, -.05f, .12f).Ball(.17f, .6f, 4, middle).At(-.2f, -.04f, .3f).Ball(.13f, .6f, 6, small)
        .Shaded(.2f).Build(name);

    /// <summary>
    /// Each strap is a chain of 12 beams through 13 points on an arch, and the second is the first
    /// turned by 90 degrees.
    /// </summary>
    private static Solid MakeStraps()
    {
        // The ends of both straps are in the ground.
        const int Parts = 12;
        const float Radius = .91f, Height = .7f, Middle = .46f, Below = .7f;
        var straps = new SolidBuilder();
        foreach (float yaw in (ReadOnlySpan<float>)[0, 90])
        {
            // Sets the turn for the twelve beams that follow, so PointAt can work in the plane
            // where x is 0.
            straps.At(0, 0, 0, yaw);
            for (int i = 0; i < Parts; i++)
                straps.Beam(PointAt(i), PointAt(i + 1), .17f, .2f, Palette.Ink);
        }
        return straps.At(0, .24f, -1.04f).Block(.46f, .38f, .2f, .05f, Palette.Gold)
            .At(0, .33f, -1.15f).Box(.09f, .17f, .02f, Palette.Ink)
            .At(-.14f, .6f, -1.04f).Box(.08f, .18f, .08f, Palette.Steel).At(.14f, .6f, -1.04f).Box(.08f, .18f, .08f, Palette.Steel)
            .At(0, .76f, -1.04f).Box(.36f, .08f, .08f, Palette.Steel)
            .Build("Straps");

        // Runs from -.7 to pi + .7 radians, a little more than a half circle. Part 0 lies at
        // height .46 - .45, about .01, and part 6 at the top, at 1.16.
        static Vector3 PointAt(int part)
        {
            var (sin, cos) = MathF.SinCos(part * (MathF.PI + 2 * Below) / Parts - Below);
            return new Vector3(0, Middle + sin * Height, -cos * Radius);
        }
    }

    private static Solid MakeWorn(int wear)
    {
        // The core shrinks from .95 to .81, .67 and .53.
        var rock = new SolidBuilder().At(0, -.2f, 0).Ball(.95f - wear * .14f, .72f, 8 + wear, Palette.Rock);
        // The side rock shrinks to .4 and .3, and is gone at the third stage.
        if (wear < 3)
            rock.At(.8f - wear * .1f, -.15f, -.35f, 40).Ball(.5f - wear * .1f, .7f, 9, Palette.RockDark);
        // Adds three chips for each stage, in turn .85 and 1 from the centre, so they lie outside
        // the shrunken core.
        for (int i = 0; i < wear * 3; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.1f);
            rock.At(sin * (.85f + i % 2 * .15f), -.05f, cos * (.85f + i % 2 * .15f)).Ball(.13f + i % 3 * .03f, .7f, 20 + i, Palette.Stone);
        }
        return rock.Shaded(.9f).Build($"BoulderWorn{wear}");
    }
}
