using Keepshore.Engine.Solids;

namespace Keepshore.Content.Models.Props;

/// <summary>Chests as they stand in the shop and on the island. The lid's colour tells what is inside.</summary>
public static class Chests
{
    public static readonly Solid Plain = Make("ChestPlain", Palette.Wood, Palette.Iron);

    public static readonly Solid Gift = Make("ChestGift", Palette.Red, Palette.Gold);

    public static readonly Solid Gear = Make("ChestGear", Palette.Blue, Palette.Steel);

    public static readonly Solid Royal = Make("ChestRoyal", Palette.Violet, Palette.Gold);

    private static Solid Make(string name, Colour boards, Colour bands) => new SolidBuilder()
        .At(0, 0, 0).Box(1.1f, .5f, .7f, boards)
        .At(0, .5f, 0).Box(1.16f, .3f, .76f, boards, .72f)
        .At(-.38f, 0, 0).Box(.12f, .54f, .74f, bands).At(.38f, 0, 0).Box(.12f, .54f, .74f, bands)
        .At(0, .46f, 0).Box(1.18f, .08f, .78f, bands)
        .At(0, .36f, -.37f).Box(.2f, .24f, .06f, Palette.Gold)
        .At(0, .42f, -.41f).Box(.06f, .1f, .02f, Palette.Ink)
        .Build(name);
}
