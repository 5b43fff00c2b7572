/*
 * Builds each kind of tool as a list of solids that differ in their metal, and makes pictures of
 * tools. Each list hands its shape to Make, which runs it once per entry of Metals, so an index
 * means the same metal in every list.
 */
using Keepshore.Engine.Canvases.Pictures;

namespace Keepshore.Content.Models.Props;

/// <summary>
/// Tools and weapons for the hand: the grip is at the origin, the shaft points up, the edge forward. There are four of each, from plain to golden.
/// </summary>
public static class Tools
{
    /// <summary>
    /// Must stand before the lists: static fields are set in textual order, and Make reads this one
    /// while they are being built.
    /// </summary>
    private static readonly Colour[] Metals = [Palette.Steel, 0x7DB4FF, 0xBE8CFF, Palette.Gold];

    public static readonly IReadOnlyList<Solid> Axes = Make("Axe", (builder, metal) => builder
        .At(0, -.18f, 0).Box(.08f, 1.15f, .09f, Palette.Wood)
        .At(0, .8f, 0).Box(.13f, .2f, .14f, Palette.Iron)
        .At(0, .9f, 0, -90).Board([new(.05f, -.08f), new(.3f, -.2f), new(.36f, 0), new(.3f, .19f), new(.05f, .08f)], .08f, metal, Palette.Cream));

    public static readonly IReadOnlyList<Solid> Pickaxes = Make("Pickaxe", (builder, metal) => builder
        .At(0, -.18f, 0).Box(.08f, 1.15f, .09f, Palette.Wood)
        .At(0, .82f, 0).Box(.14f, .2f, .18f, Palette.Iron)
        .At(0, .92f, .06f, pitch: 100).Cone(.085f, 0, .5f, 4, metal)
        .At(0, .92f, -.06f, pitch: -100).Cone(.085f, 0, .5f, 4, metal));

    /// <summary>
    /// The upper rod starts at y .58 and leans 12 degrees over a length of 1, which puts its tip
    /// near y 1.56, z .21. The line starts there, so move both together.
    /// </summary>
    public static readonly IReadOnlyList<Solid> FishingRods = Make("FishingRod", (builder, metal) => builder
        .At(0, -.15f, 0).Cone(.045f, .035f, .75f, 5, Palette.WoodDark)
        .At(0, .58f, 0, pitch: 12).Cone(.042f, .018f, 1, 4, metal)
        .At(0, .12f, .1f, roll: 90).Cone(.12f, .12f, .12f, 7, metal)
        .At(0, 0, 0).Beam(new(0, 1.55f, .21f), new(0, .75f, .42f), .012f, .012f, Palette.Cream)
        .At(0, .68f, .42f).Cone(.05f, .02f, .09f, 6, Palette.Red, Palette.Cream));

    /// <summary>
    /// The blades are .05 and .051 thick so that their faces don't share a plane and flicker where
    /// they cross.
    /// </summary>
    public static readonly IReadOnlyList<Solid> Scissors = Make("Scissors", (builder, metal) => builder
        .At(.1f, -.1f, 0).Cone(.1f, .1f, .06f, 7, Palette.Red).At(-.1f, -.1f, 0).Cone(.1f, .1f, .06f, 7, Palette.Red)
        .At(0, 0, 0).Board([new(-.13f, -.08f), new(-.05f, -.08f), new(.17f, .85f), new(.02f, .5f)], .05f, metal)
        .Board([new(.05f, -.08f), new(.13f, -.08f), new(-.02f, .5f), new(-.17f, .85f)], .051f, metal)
        .At(0, .2f, 0).Box(.08f, .08f, .1f, Palette.Iron));

    public static readonly IReadOnlyList<Solid> Swords = Make("Sword", (builder, metal) => builder
        .At(0, -.14f, 0).Box(.07f, .26f, .08f, Palette.WoodDark)
        .At(0, -.2f, 0).Box(.11f, .08f, .12f, Palette.Gold)
        .At(0, .1f, 0).Box(.1f, .08f, .38f, Palette.Gold)
        .At(0, .17f, 0, 90).Board([new(-.09f, 0), new(.09f, 0), new(.09f, .72f), new(0, .92f), new(-.09f, .72f)], .05f, metal, Palette.Cream));

    /// <summary>Makes a picture of the broad side, from corner to corner, so that the tool fills it.</summary>
    public static ModelPicture Portray(Func<Solid> tool) => new(() =>
    {
        var size = tool().Bounds.Size;
        // A sword is deeper than it is wide and gets turned by 90 degrees; scissors already show
        // their broad side. The lean is a second build, so it acts on the shape as turned.
        var broad = new SolidBuilder().At(0, 0, 0, size.Z > size.X ? 90 : 0).Add(tool()).Build("Broad");
        return new SolidBuilder().At(0, 0, 0, roll: -42).Add(broad).Build("Leaning");
    }, yaw: 16, pitch: 12);

    private static Solid[] Make(string name, Action<SolidBuilder, Colour> shape)
    {
        return [.. Metals.Select((metal, i) =>
        {
            // A fresh builder for each metal keeps one solid's shapes out of the next.
            var builder = new SolidBuilder();
            shape(builder, metal);
            return builder.Build(name + i);
        })];
    }
}
