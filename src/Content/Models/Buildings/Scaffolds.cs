/*
 * Makes the model of a building site for a plot of given width and depth. Make takes the solid for
 * that size from a cache, which calls Build on the first request, and wraps it in a new scene
 * object with a crate as its child. Scene objects are therefore new for each call, while scaffolds
 * of one size share their solid. Both methods measure from Inset, so the crate keeps its place on
 * the planks when the size changes.
 */
using System.Collections.Concurrent;
using Keepshore.Content.Clips;
using Keepshore.Content.Models.Props;

namespace Keepshore.Content.Models.Buildings;

/// <summary>Building sites: low walls between poles and planks.</summary>
public static class Scaffolds
{
    /// <summary>Distance from the edge of the site to the poles, in metres.</summary>
    private const float Inset = .45f;

    /// <summary>
    /// Keys are compared as exact floats. GetOrAdd may run Build twice when threads race for a new
    /// size, but keeps one result.
    /// </summary>
    private static readonly ConcurrentDictionary<(float Width, float Depth), Solid> BySize = [];

    /// <summary>Makes a scaffold whose clips move all of it, and a crate on it that shakes while people work.</summary>
    public static SceneObject Make(float width, float depth)
    {
        var solid = BySize.GetOrAdd((width, depth), static size => Build(size.Width, size.Depth));
        var scaffold = new SceneObject(ThingClips.Look, new Model(solid) { CastsShadow = true });
        // The crate stands on the plank that Build adds last: 1.27 is its base of 1.2 plus its
        // thickness of .07, and Inset - depth / 2 is the same as -z there.
        scaffold.Add(new SceneObject(ThingClips.Load, new Model(Yard.Crate)).At((width / 2 - Inset) * .5f, 1.27f, Inset - depth / 2, 20))
            .Transform.LocalScale = new Vector3(.7f);
        return scaffold;
    }

    private static Solid Build(float width, float depth)
    {
        const float Height = 2.7f;
        // Half distances between the poles: a site of 4 by 4 gives 1.55 for both.
        float x = width / 2 - Inset, z = depth / 2 - Inset;
        var builder = new SolidBuilder().At(0, 0, 0).Box(width - .3f, .05f, depth - .3f, Palette.Earth)
            .At(0, 0, 0).Box(width - 1.6f, 1.3f, depth - 1.6f, Palette.StoneWarm, .97f, Palette.Rock);
        foreach (int side in SolidBuilder.Sides)
        {
            foreach (int end in SolidBuilder.Sides)
                builder.At(side * x, 0, end * z).Cone(.09f, .07f, Height, 6, Palette.WoodLight);
            for (int floor = 1; floor <= 2; floor++)
            {
                // The floors lie at 1.15 and 2.3, below the pole tops at 2.7, and the beams reach
                // .2 past the poles.
                builder.At(0, floor * 1.15f, 0).Beam(new(-x - .2f, 0, side * z), new(x + .2f, 0, side * z), .1f, .1f, Palette.Wood)
                    .Beam(new(side * x, 0, -z - .2f), new(side * x, 0, z + .2f), .1f, .1f, Palette.Wood);
            }
            // Each brace rises from one front pole to the opposite one, so the two of them form a
            // cross.
            builder.At(0, 0, 0).Beam(new(side * x, .1f, -z), new(-side * x, 2.2f, -z), .07f, .07f, Palette.WoodDark);
        }
        return builder.At(0, 1.2f, -z).Box(width - .8f, .07f, .6f, Palette.WoodLight).BuildShaded("Scaffold");
    }
}
