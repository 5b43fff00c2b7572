/*
 * Prepares templates of townspeople who can walk about. Each field describes a Figure and hands it
 * to Person, whose function builds it, adds an agent for movement and, for gatherers, puts a tool
 * in the hand. The figures are described when the class is first used, but a person is made only
 * when a template's function runs.
 */
using Keepshore.Content.Clips;
using Keepshore.Engine.Navigation;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Solids;

namespace Keepshore.Content.Models.People;

/// <summary>Everybody who lives and works at home.</summary>
public static class Townsfolk
{
    public static readonly Template<SceneObject> Villager = Person("Villager",
        new Figure("Villager", Palette.Orange, 0x7D5A3C, Palette.Hair, Hats.Straw, more: Basket));

    public static readonly Template<SceneObject> Townswoman = Person("Townswoman",
        new Figure("Townswoman", Palette.Pink, 0xA04C6C, 0xB4552D, Hats.Bonnet, apron: Palette.Cream));

    public static readonly Template<SceneObject> Sailor = Person("Sailor",
        new Figure("Sailor", Palette.Cream, Palette.BlueDark, Palette.Ink, Hats.Sailor, Palette.SkinDark));

    public static readonly Template<SceneObject> Merchant = Person("Merchant",
        new Figure("Merchant", Palette.Violet, 0x5B3F85, Palette.Hair, Hats.Merchant, more: Basket));

    public static readonly Template<SceneObject> Guest = Person("Guest",
        new Figure("Guest", Palette.Teal, 0x3A6B78, 0xE9D9B8, Hats.Hood));

    /// <summary>
    /// The three gatherers pass the first tool of their kind and a speed of 6; the others keep
    /// Person's default of 5.
    /// </summary>
    public static readonly Template<SceneObject> WorkerWood = Person("WorkerWood",
        new Figure("WorkerWood", Palette.Red, 0x6A4A34, Palette.Hair, Hats.Cap(Palette.Green), apron: Palette.Wood), Props.Tools.Axes[0], 6);

    public static readonly Template<SceneObject> WorkerStone = Person("WorkerStone",
        new Figure("WorkerStone", 0x8FA3BC, 0x54607A, Palette.Ink, Hats.Cap(Palette.Orange), Palette.SkinDark, Palette.Rock), Props.Tools.Pickaxes[0], 6);

    public static readonly Template<SceneObject> WorkerGrain = Person("WorkerGrain",
        new Figure("WorkerGrain", Palette.Green, 0x6A4A34, 0xE9B95A, Hats.Straw, apron: Palette.Gold), Props.Tools.Scissors[0], 6);

    public static readonly Template<SceneObject> Clerk = Person("Clerk",
        new Figure("Clerk", Palette.Cream, 0x4C4A66, Palette.Ink, Hats.Cap(Palette.BlueDark), apron: Palette.Green));

    public static readonly Template<SceneObject> Carrier = Person("Carrier",
        new Figure("Carrier", Palette.WoodLight, 0x54607A, Palette.Hair, Hats.Cap(Palette.Red), Palette.SkinDark, Palette.Blue));

    /// <summary>
    /// The function captures figure and tool, so each run makes a new agent and tool object around
    /// the same tool solid.
    /// </summary>
    private static Template<SceneObject> Person(string name, Figure figure, Solid? tool = null, float speed = 5) => new(name, () =>
    {
        var person = figure.Make(name, PeopleMotions.All);
        person.Add(new Agent { Speed = speed });
        // A figure with a tool must have a joint named "Hand"; without a tool the joint isn't
        // looked up.
        if (tool is not null)
            person.FindNamed("Hand")!.Add(new SceneObject("Tool", new Model(tool)));
        return person;
    });

    /// <summary>
    /// Lies behind a person who faces +z. The body rises from .02 to .36 and the rim starts at .34,
    /// so that no gap shows between them. The balls start at .3, below the rim's top at .4, and so
    /// look sunk in.
    /// </summary>
    private static void Basket(SolidBuilder builder) => builder
        .At(0, .02f, -.42f).Cone(.2f, .27f, .34f, 8, Palette.WoodLight, Palette.WoodDark)
        .At(0, .34f, -.42f).Cone(.29f, .29f, .06f, 8, Palette.Wood, Palette.Wood)
        .At(.05f, .3f, -.4f).Ball(.13f, .8f, 4, Palette.Red).At(-.1f, .3f, -.46f).Ball(.12f, .8f, 5, Palette.LeafLight);
}
