/*
 * Supplies the pieces from which houses, keeps and raider buildings are put together: windows,
 * doors, walls, roofs, towers, fences and cloth. Pieces that never vary are static fields built
 * once, while those with sizes or colours are methods that build a new solid on each call. Callers
 * set a place with At and insert the piece with Add, so each is modelled round its own origin.
 * Some pieces contain others, as FlowerWindow and Dormer contain Window.
 */
namespace Keepshore.Content.Models.Buildings;

/// <summary>Parts of buildings. Fronts face −z.</summary>
public static class Parts
{
    /// <summary>
    /// Each layer comes a little further forward than the one behind, or it would be hidden: the
    /// frame ends at z = -.05, the glass at -.07 and the bars at -.085.
    /// </summary>
    public static readonly Solid Window = new SolidBuilder()
        .At(0, 0, 0).Box(.6f, .64f, .1f, Palette.WoodDark).At(0, .07f, -.03f).Box(.46f, .5f, .08f, Palette.Glass)
        .At(0, .29f, -.05f).Box(.46f, .05f, .07f, Palette.Cream).At(0, .07f, -.05f).Box(.05f, .5f, .07f, Palette.Cream)
        .Build("Window");

    /// <summary>
    /// Reads Window while static fields are initialised, so it must stay below it.
    /// </summary>
    public static readonly Solid FlowerWindow = new SolidBuilder()
        .At(0, 0, 0).Add(Window).At(0, -.12f, -.12f).Box(.7f, .14f, .2f, Palette.Wood)
        .At(-.2f, 0, -.13f).Ball(.1f, .8f, 1, Palette.Red).At(0, .01f, -.13f).Ball(.1f, .8f, 2, Palette.Gold).At(.2f, 0, -.13f).Ball(.1f, .8f, 3, Palette.Pink)
        .Build("FlowerWindow");

    /// <summary>
    /// The step reaches .53 in front of the origin; keep that space free where a door is placed.
    /// </summary>
    public static readonly Solid Door = new SolidBuilder()
        .At(0, 0, 0).Arch(.86f, 1.34f, .1f, Palette.WoodDark).At(0, 0, -.05f).Arch(.68f, 1.22f, .1f, Palette.Wood)
        .At(.2f, .55f, -.12f).Box(.08f, .08f, .06f, Palette.Gold).At(0, 0, -.28f).Box(1, .12f, .5f, Palette.Stone)
        .Build("Door");

    /// <summary>
    /// The iron bands are 1.5 wide and the upright is 2 high, which keeps them inside the inner
    /// arch of 1.6 by 2.05.
    /// </summary>
    public static readonly Solid Gate = new SolidBuilder()
        .At(0, 0, 0).Arch(2, 2.3f, .2f, Palette.RockDark).At(0, 0, -.06f).Arch(1.6f, 2.05f, .2f, Palette.WoodDark)
        .At(0, .5f, -.17f).Box(1.5f, .12f, .04f, Palette.Iron).At(0, 1.15f, -.17f).Box(1.5f, .12f, .04f, Palette.Iron)
        .At(0, 0, -.17f).Box(.06f, 2, .04f, Palette.Iron).Build("Gate");

    /// <summary>The smoke rises from the outlet at the top.</summary>
    public static readonly Solid Chimney = new SolidBuilder()
        .At(0, 0, 0).Box(.42f, 1.1f, .42f, Palette.RockDark, .92f).At(0, 1.05f, 0).Box(.54f, .14f, .54f, Palette.Rock).At(0, 1.2f, 0).Outlet().Build("Chimney");

    /// <inheritdoc cref="Chimney"/>
    public static readonly Solid BigChimney = new SolidBuilder()
        .At(0, 0, 0).Box(1, 2.4f, 1, Palette.RockDark, .72f).At(0, 2.4f, 0).Box(.86f, .22f, .86f, Palette.Stone)
        .At(0, 2.6f, 0).Box(.5f, .06f, .5f, Palette.Ember).Outlet().Build("BigChimney");

    /// <summary>Boards on the ground under a pile of goods.</summary>
    public static readonly Solid Pallet = MakePallet();

    /// <summary>Builds the solid and darkens it towards the ground, as suits the height of a house.</summary>
    public static Solid BuildShaded(this SolidBuilder builder, string name) => builder.Shaded(1.6f, .84f).Build(name);

    /// <summary>
    /// The cloth is centred .3 below the top and reaches .26 up and down, so a pole must be higher
    /// than .56 to keep it off the foot. It starts at x = .04, the side of the pole, and flies
    /// towards +x.
    /// </summary>
    public static Solid Flag(Colour cloth, float height = 1.5f) => new SolidBuilder()
        .At(0, 0, 0).Box(.08f, height, .08f, Palette.WoodDark).At(0, height, 0).Ball(.08f, 1, 2, Palette.Gold)
        .At(.04f, height - .3f, 0).Board([new(0, -.26f), new(.85f, -.2f), new(.62f, 0), new(.85f, .2f), new(0, .26f)], .05f, cloth)
        .Build("Flag");

    /// <summary>Makes a window with its own small roof, to be built into a larger roof. Its origin is the foot of its front.</summary>
    public static Solid Dormer(Colour roof, Colour wall) => new SolidBuilder()
        .At(0, 0, .6f).Box(.95f, .62f, 1.2f, wall).At(0, .6f, .5f, 90).Roof(1.5f, .42f, 1.3f, roof, wall, .1f, .12f)
        .At(0, .04f, -.03f, 0, .8f).Add(Window).Build("Dormer");

    private static Solid MakePallet()
    {
        var builder = new SolidBuilder().At(0, 0, -.35f).Box(1.4f, .06f, .1f, Palette.WoodDark).At(0, 0, .35f).Box(1.4f, .06f, .1f, Palette.WoodDark);
        // Five boards of .24 at steps of .29 span 2 * (.58 + .12) = 1.4, exactly the length of the
        // runners, and lie on top of them at .06.
        for (int i = -2; i <= 2; i++)
            builder.At(i * .29f, .06f, 0).Box(.24f, .05f, .95f, i % 2 == 0 ? Palette.WoodLight : Palette.Wood);
        return builder.Build("Pallet");
    }

    /// <summary>Makes walls between beams, on a stone base.</summary>
    public static Solid Walls(float width, float height, float depth, Colour wall, Colour? beam = null)
    {
        var wood = beam ?? Palette.Wood;
        float x = width / 2, z = depth / 2;
        // The height counts from the ground and includes the base, so it has to exceed .2: at 1.7
        // the wall runs from .2 to 1.7. The base projects .15 on each side and overlaps the wall's
        // foot by .02.
        var builder = new SolidBuilder()
            .At(0, 0, 0).Box(width + .3f, .22f, depth + .3f, Palette.Rock, .97f, Palette.Stone)
            .At(0, .2f, 0).Box(width, height - .2f, depth, wall);
        foreach (int side in SolidBuilder.Sides)
        {
            foreach (int end in SolidBuilder.Sides)
                builder.At(side * x, .2f, end * z).Box(.18f, height - .2f, .18f, wood);
            // Top beams run along both sides and, below, across the front. The back gets none.
            builder.At(side * x, height - .16f, 0).Box(.14f, .16f, depth, wood);
        }
        return builder.At(0, height - .16f, -z).Box(width, .16f, .14f, wood).Build("Walls");
    }

    /// <summary>Makes four posts for a sloping roof.</summary>
    public static Solid Posts(float width, float depth, float frontHeight, float backHeight)
    {
        var builder = new SolidBuilder();
        // The front pair stands at -z. With different heights front and back, the tops follow the
        // slope of the roof.
        foreach (int side in SolidBuilder.Sides)
            builder.At(side * width / 2, 0, -depth / 2).Box(.16f, frontHeight, .16f, Palette.Wood)
                .At(side * width / 2, 0, depth / 2).Box(.16f, backHeight, .16f, Palette.Wood);
        return builder.Build("Posts");
    }

    /// <summary>Makes a row of upright logs with pointed tops.</summary>
    public static Solid Palisade(float length, float height)
    {
        var builder = new SolidBuilder();
        // Rounds down: a length of 4 gives 13 logs, and one below .3 gives none, leaving just the
        // crossbeam.
        int count = (int)(length / .3f);
        for (int i = 0; i < count; i++)
        {
            // Centres the row, so that 13 logs stand from -1.8 to 1.8. The remainder is taken
            // before the multiplication by .08, so the tops rise by 0, .08 and .16 in turn.
            float x = (i - (count - 1) / 2f) * .3f, top = height + i * 7 % 3 * .08f;
            builder.At(x, 0, 0, i * 30).Cone(.16f, .15f, top, 6, i % 2 == 0 ? Palette.Wood : Palette.Bark)
                .At(x, top, 0, i * 30).Cone(.15f, 0, .22f, 6, Palette.CutWood);
        }
        return builder.At(0, height * .6f, .12f).Box(length, .1f, .08f, Palette.WoodDark).Build("Palisade");
    }

    /// <summary>Makes a ridge tent with an open front.</summary>
    public static Solid Tent(Colour cloth, Colour stripe, float size = 1)
    {
        float x = 1 * size, z = 1.15f * size, height = 1.6f * size;
        Vector3 front = new(0, height, -z), back = new(0, height, z);
        var builder = new SolidBuilder().At(0, 0, 0);
        foreach (int side in SolidBuilder.Sides)
        {
            for (int i = 0; i < 4; i++)
            {
                // Four strips, each z / 2 long, cover the depth from -z to z. At size 1 they begin
                // at -1.15, -.575, 0 and .575.
                float from = -z + i * z / 2, to = from + z / 2;
                Vector3 a = new(side * x, 0, from), b = new(side * x, 0, to), ta = new(0, height, from), tb = new(0, height, to);
                var colour = i % 2 == 0 ? cloth : stripe;
                // The order of corners decides which way a face looks. It is reversed for the
                // other side, so that both slopes face outwards.
                if (side > 0)
                    builder.Quad(a, ta, tb, b, colour);
                else
                    builder.Quad(a, b, tb, ta, colour);
            }
            // Each pole leans past the middle, to .12 on the opposite side, so the two cross near
            // the ridge and stick out above it.
            builder.Beam(new(side * x, 0, -z - .04f), new(side * -.12f, height * 1.12f, -z - .04f), .09f, .09f, Palette.WoodDark);
        }
        // After the closed back comes a dark triangle .35 behind the front, which passes for the
        // inside. The two flaps leave the middle 45 percent of the ground edge open in front of
        // it.
        return builder.Triangle(new(-x, 0, z), new(x, 0, z), back, cloth)
            .Triangle(new(x, 0, -z + .35f), new(-x, 0, -z + .35f), front with { Z = -z + .35f }, Palette.Ink)
            .Triangle(new(x, 0, -z), new(x * .45f, 0, -z), front, stripe).Triangle(new(-x * .45f, 0, -z), new(-x, 0, -z), front, stripe)
            .Build("Tent");
    }

    /// <summary>Makes a striped cloth that hangs from a higher back edge to a lower front edge.</summary>
    public static Solid Awning(float width, float depth, float drop, Colour cloth, Colour stripe)
    {
        // An odd number gives both outer stripes the colour of the cloth.
        const int Stripes = 7;
        var builder = new SolidBuilder().At(0, 0, 0);
        for (int i = 0; i < Stripes; i++)
        {
            // Without the cast, the integer division would give 0 for every stripe. At a width of
            // 2.5 the first runs from -1.25 to about -.89.
            float left = (i / (float)Stripes - .5f) * width, right = left + width / Stripes;
            var colour = i % 2 == 0 ? cloth : stripe;
            Vector3 a = new(left, 0, -depth / 2), b = new(right, 0, -depth / 2), c = new(right, drop, depth / 2), d = new(left, drop, depth / 2);
            // The slope is drawn with both orders of corners, so that it can be seen from above
            // and from below.
            builder.Quad(a, d, c, b, colour).Quad(a, b, c, d, colour)
                .Board([new(left, -.28f), new(right, -.28f), new(right, 0), new(left, 0)], .001f, colour);
            // The pointed flap hangs at the front edge. The place must then return to the origin,
            // or the next stripe would be shifted forward.
            builder.At(0, 0, -depth / 2).Board([new(left, 0), new((left + right) / 2, -.3f), new(right, 0)], .05f, colour).At(0, 0, 0);
        }
        return builder.Build("Awning");
    }

    /// <summary>Makes a round tower with a pointed roof or with battlements.</summary>
    /// <param name="roof">Colour of the roof; null for battlements.</param>
    public static Solid Tower(float radius, float height, Colour wall, Colour? roof)
    {
        // The foot takes the first .5, so the height must be greater than that. The ledge and the
        // rim come on top of it and end at height + .58, which matters to whoever puts something
        // on the tower.
        var builder = new SolidBuilder()
            .At(0, 0, 0).Cone(radius * 1.12f, radius, .5f, 10, Palette.Rock).At(0, .5f, 0).Cone(radius, radius * .94f, height - .5f, 10, wall)
            .At(0, height, 0).Cone(radius * .96f, radius * 1.18f, .3f, 10, Palette.Stone)
            .At(0, height + .3f, 0).Cone(radius * 1.18f, radius * 1.18f, .28f, 10, wall, Palette.Rock)
            .At(0, height * .62f, -radius * .97f).Arch(.34f, .7f, .12f, Palette.Ink);
        // The roof starts .02 below the rim's top to close the seam. Its height grows with the
        // radius: for .6 and a height of 4.1 the tip is at 5.92, with the ball at 5.8.
        if (roof is { } colour)
            return builder.At(0, height + .56f, 0).Cone(radius * 1.32f, 0, radius * 2.1f, 10, colour)
                .At(0, height + .5f + radius * 2, 0).Ball(.12f, 1, 4, Palette.Gold).Build("Tower");
        for (int i = 0; i < 5; i++)
        {
            // Sine for x and cosine for z match the yaw of i * 72 degrees, so each of the five
            // stones faces outwards from the middle.
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 5);
            builder.At(sin * radius, height + .55f, cos * radius, i * 72).Box(.42f, .36f, .3f, wall);
        }
        return builder.Build("Tower");
    }
}
