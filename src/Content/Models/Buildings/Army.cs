/*
 * Gives the army's buildings their shapes: each BuildingLook holds a callback that gets a builder
 * and, where the building grows, a level counted from 1, and adds the parts for it. The three
 * barracks share BuildBarracks and differ in colours, weapon and what their callbacks add
 * afterwards. Ready-made solids such as the ballistas and the practice target are built once, when
 * the static fields are initialised, which happens in the order they are written. Builder
 * positions are relative to the building, with y 0 as the ground and the front towards -z.
 */
using Keepshore.Content.Models.Props;
using Keepshore.Engine.Triggers;

namespace Keepshore.Content.Models.Buildings;

/// <summary>The buildings of the army, and the pier from which it sails.</summary>
public static class Army
{
    /// <summary>The z at which the pier's deck starts, at the edge of the grass.</summary>
    private const float DeckStart = -3.1f;

    /// <summary>The z at which the deck ends and the wider platform over the water starts.</summary>
    private const float PlatformStart = -11.4f;

    /// <summary>Width of the deck, in metres.</summary>
    private const float DeckWidth = 4.3f;

    /// <summary>The second posts of the pier, from which on the way is closed until it is built.</summary>
    public const float SecondPosts = DeckStart - 4.3f;

    /// <summary>Ballistas of wood, iron and bronze, named as in BallistaData.csv. They aim along +z.</summary>
    public static readonly IReadOnlyList<Solid> Ballistas =
    [
        MakeBallista("BallistaWood", Palette.Wood, Palette.Iron), MakeBallista("BallistaIron", Palette.Iron, Palette.Steel),
        MakeBallista("BallistaBronze", 0xC98A4A, Palette.Gold),
    ];

    /// <summary>A small wooden tower with loopholes below its roof.</summary>
    public static readonly Solid Lookout = MakeLookout();

    /// <summary>
    /// The three discs shrink from .48 to .14 and start at z .05, -.04 and -.07, each just in front
    /// of the face of the larger one, so that no ring hides another or shares its plane.
    /// </summary>
    private static readonly Solid Target = new SolidBuilder()
        .At(0, 0, .1f).Beam(new(-.3f, 0, 0), new(0, 1.1f, .1f), .07f, .07f, Palette.Wood).Beam(new(.3f, 0, 0), new(0, 1.1f, .1f), .07f, .07f, Palette.Wood)
        .At(0, .7f, .05f, pitch: -80).Cone(.48f, .48f, .08f, 10, Palette.WoodLight, Palette.Cream)
        .At(0, .72f, -.04f, pitch: -80).Cone(.32f, .32f, .02f, 10, Palette.Red)
        .At(0, .72f, -.07f, pitch: -80).Cone(.14f, .14f, .02f, 8, Palette.Gold).Build("Target");

    public static readonly BuildingLook Spears = new("BuildingSquad1", 6, 4, 12,
        static (builder, level) => BuildBarracks(builder, level, Palette.Blue, Palette.BlueDark, Arms.Spear));

    /// <summary>
    /// Shows one target per rank: levels 1 to 4 have one at x -1.7, levels 5 to 8 add one at -.4,
    /// and levels 9 to 12 a third at .9. Each is turned 14 degrees further than the last, from -10
    /// to 18.
    /// </summary>
    public static readonly BuildingLook Archers = new("BuildingSquad2", 6, 4, 12, static (builder, level) =>
    {
        BuildBarracks(builder, level, Palette.Green, Palette.LeafDark, Arms.Longbow);
        for (int i = 0; i <= (level - 1) / 4; i++)
            builder.At(-1.7f + i * 1.3f, 0, -1.5f, i * 14 - 10).Add(Target);
    });

    /// <summary>
    /// The integer division comes before the doubling, so towers come in pairs: none up to level 4,
    /// two from level 5 and four from level 9. The first pair stands at the back and the second,
    /// lower one nearer the front.
    /// </summary>
    public static readonly BuildingLook Heavies = new("BuildingSquad3", 6, 4, 12, static (builder, level) =>
    {
        BuildBarracks(builder, level, Palette.Red, Palette.RedDark, Arms.Mace);
        // Adds two towers for each rank after the first.
        for (int i = 0; i < (level - 1) / 4 * 2; i++)
            builder.At(i % 2 == 0 ? -2.6f : 2.6f, 0, i < 2 ? 1.6f : -.9f)
                .Add(Parts.Tower(.55f, i < 2 ? 3.4f : 2, Palette.Stone, level >= 9 ? Palette.Red : null));
    });

    public static readonly BuildingLook Militia = new("BuildingMilitia", 5, 4, 5, BuildYard);

    /// <summary>
    /// Build makes only the stand, as Machine supplies the ballista separately. The portrait has to
    /// combine both itself, setting the wooden ballista at .3, the height of the stand. It reads
    /// Ballistas during static initialisation, so that field must stay above this one.
    /// </summary>
    public static readonly BuildingLook Ballista = new("BuildingBallista", 4, 4, 1, static (builder, _) => BuildStand(builder))
    {
        Machine = static _ => MachineParts.OfBallista(),
        Portrait = BuildStand(new SolidBuilder()).At(0, .3f, 0, 0, 1.25f).Add(Ballistas[0]).Build("BallistaPortrait"),
    };

    /// <summary>
    /// The boxes in Decks follow the boards that BuildPier lays: the first spans DeckStart to
    /// PlatformStart, 8.3 long around z -7.25, and the second the 4 metres beyond. Change them
    /// together with the boards.
    /// </summary>
    public static readonly BuildingLook Pier = new("BuildingPier", 6, 3, 1, (builder, _) => BuildPier(builder))
    {
        IsPassage = true,
        Barrier = (new(0, -10.6f), new(7, 9)),
        Plot = BeginPier,
        Decks = [Shape.Box(new(DeckWidth, .2f, DeckStart - PlatformStart), new(0, .02f, (DeckStart + PlatformStart) / 2)),
            Shape.Box(new(5.3f, .2f, 4), new(0, .02f, PlatformStart - 2))],
    };

    public static readonly BuildingLook WeaponRack = new("BuildingWeaponRack", 3, 3, 1, (builder, _) =>
    {
        builder.At(-1.1f, 0, .2f).Box(.16f, 1.6f, .16f, Palette.Wood).At(1.1f, 0, .2f).Box(.16f, 1.6f, .16f, Palette.Wood)
            .At(0, .35f, .2f).Box(2.3f, .12f, .3f, Palette.WoodLight).At(0, 1.15f, .2f).Box(2.3f, .12f, .14f, Palette.WoodLight)
            .At(0, 1.6f, .2f).Roof(2.8f, .4f, 1, Palette.Red, Palette.Wood, .1f);
        // Uses the first four entries of Tools.Swords, so that list must have at least four. They
        // stand at x -.75 to .75, between the posts at -1.1 and 1.1.
        for (int i = 0; i < 4; i++)
            builder.At(-.75f + i * .5f, .6f, .02f, 90, pitch: 6).Add(Tools.Swords[i]);
        builder.At(1.1f, 0, -.8f).Add(Yard.Barrel);
    });

    /// <summary>
    /// Level 6, for example, is rank 1 with levelInRank 1. As levelInRank returns to 0 with each
    /// rank, level 5 loses the flags, barrel and crate of level 4 and gains them again step by
    /// step.
    /// </summary>
    private static void BuildBarracks(SolidBuilder builder, int level, Colour cloth, Colour dark, Solid weapon)
    {
        // Each rank has four levels: the first changes the buildings, and the others add to them.
        int rank = (level - 1) / 4, levelInRank = (level - 1) % 4;
        if (rank < 2)
        {
            // Level 1 has a single tent and levels 2 to 4 have two. The next rank keeps two from
            // its first level, slightly larger.
            int tents = rank == 1 ? 2 : Math.Min(2, 1 + levelInRank);
            for (int i = 0; i < tents; i++)
                builder.At(i == 0 ? -1.35f : 1.35f, 0, .5f, i == 0 ? 6 : -6).Add(Parts.Tent(cloth, Palette.Cream, rank == 1 ? 1.15f : 1.05f));
        }
        else
        {
            // The walls are 2.2 deep around z .7, so their front is at -.4. The door and windows
            // sit at -.43 to stay just clear of that surface.
            builder.At(0, 0, .7f).Add(Parts.Walls(5, 2.2f, 2.2f, Palette.Stone, Palette.WoodDark)).At(0, 2.2f, .7f).Roof(5.7f, 1.4f, 3, cloth, Palette.Stone)
                .At(0, .2f, -.43f).Add(Parts.Door).At(-1.5f, .9f, -.43f).Add(Parts.Window).At(1.5f, .9f, -.43f).Add(Parts.Window);
            if (levelInRank >= 2)
                builder.At(2.4f, 0, .9f).Add(Parts.Tower(.75f, 3.2f, Palette.Stone, dark));
        }
        // Closes the back and both sides only; the front stays open for the tents or door, the
        // flags and the weapons.
        if (rank >= 1)
            builder.At(0, 0, 1.85f).Add(Parts.Palisade(5.8f, 1.5f)).At(-2.85f, 0, .3f, 90).Add(Parts.Palisade(3, 1.5f))
                .At(2.85f, 0, .3f, 90).Add(Parts.Palisade(3, 1.5f));
        if (levelInRank >= 1)
            builder.At(-2.3f, 0, -1.3f).Add(Parts.Flag(cloth, 2.1f));
        if (levelInRank >= 2)
            builder.At(2.2f, 0, -1.35f).Add(Yard.Barrel).At(1.7f, 0, -1.5f, 20, .8f).Add(Yard.Crate);
        if (levelInRank >= 3)
            builder.At(2.3f, 0, -.9f).Add(Parts.Flag(Palette.Gold, 2.5f));

        // Adds weapons that lean against a stand.
        builder.At(.5f, 0, -1.15f).Box(.1f, .9f, .1f, Palette.Wood).At(.5f, .8f, -1.15f).Box(1.5f, .09f, .09f, Palette.Wood);
        for (int i = 0; i < 4; i++)
            builder.At(-.1f + i * .4f, .62f, -1.3f, pitch: 12).Add(weapon);
    }

    /// <summary>Builds a fenced yard with straw men for practice, later with a shed and a tent.</summary>
    private static void BuildYard(SolidBuilder builder, int level)
    {
        builder.At(0, 0, 1.85f, 0, 1.15f).Add(Yard.Fence).At(-2.3f, 0, .9f, 90).Add(Yard.Fence).At(2.3f, 0, .9f, 90).Add(Yard.Fence);
        // One straw man per level up to three, at x -1.5, -.25 and 1. Level 3 changes nothing
        // else.
        for (int i = 0; i < Math.Min(level, 3); i++)
        {
            float x = -1.5f + i * 1.25f;
            builder.At(x, 0, -.4f).Cone(.09f, .08f, 1.5f, 6, Palette.Wood).At(x, 1, -.4f).Box(1, .09f, .09f, Palette.Wood)
                .At(x, .55f, -.4f).Cone(.22f, .32f, .62f, 8, Palette.Gold).At(x, 1.2f, -.4f).Ball(.23f, 1, i + 2, Palette.Sackcloth)
                .At(x, 1.62f, -.4f, 0, .7f).Add(People.Hats.Pot(Palette.Iron));
        }
        // The wall height and the height of the roof use the same condition and must change
        // together, or the roof would float or sink when level 4 raises the shed from 1.5 to 2.2.
        if (level >= 2)
            builder.At(1.4f, 0, 1.1f).Add(Parts.Walls(1.7f, level >= 4 ? 2.2f : 1.5f, 1.2f, Palette.WoodLight))
                .At(1.4f, level >= 4 ? 2.2f : 1.5f, 1.1f).Roof(2.3f, .8f, 1.8f, Palette.Orange, Palette.WoodLight);
        if (level >= 4)
            builder.At(-1.4f, 0, 1.2f).Add(Parts.Tent(Palette.Orange, Palette.Cream, .8f));
        if (level == 5)
            builder.At(2.1f, 2.4f, 1.1f).Add(Parts.Flag(Palette.Gold, 1.8f));
        builder.At(2, 0, -1.2f).Add(Yard.Barrel);
        for (int i = 0; i < 2; i++)
            builder.At(1.85f + i * .25f, .7f, -1.2f, i * 30, pitch: 8).Add(Arms.Pitchfork);
    }

    /// <summary>
    /// Returns the builder so that the portrait can go on adding to it; the callback for the
    /// building ignores the result.
    /// </summary>
    private static SolidBuilder BuildStand(SolidBuilder builder) => builder
        .At(0, 0, 0).Cone(1.85f, 1.7f, .3f, 10, Palette.Rock, Palette.Stone).At(1.5f, 0, -1.5f, 20).Add(Yard.Crate).At(-1.55f, 0, -1.45f).Add(Yard.Barrel);

    private static Solid MakeBallista(string name, Colour frame, Colour metal)
    {
        var builder = new SolidBuilder().At(0, .45f, 0).Box(.36f, .2f, 2.1f, frame).At(0, 0, 0).Box(.9f, .46f, .9f, frame, .6f)
            .At(0, .5f, .75f).Box(.6f, .34f, .24f, metal);
        // Mirrors the arm for both sides. The outer part starts at .8, inside the inner one that
        // ends at .85, so the joint has no gap. Both strings end at the same point behind the
        // arms, which makes the bow look drawn.
        foreach (int side in SolidBuilder.Sides)
            builder.At(0, .66f, .78f).Beam(new(side * .2f, 0, 0), new(side * .85f, .06f, -.12f), .17f, .15f, frame)
                .Beam(new(side * .8f, .06f, -.1f), new(side * 1.3f, .08f, -.5f), .12f, .12f, metal)
                .Beam(new(side * 1.3f, .08f, -.5f), new(0, .05f, -1.25f), .03f, .03f, Palette.Cream);
        return builder.Build(name);
    }

    private static Solid MakeLookout()
    {
        // The legs stand .85 from the middle at the ground and lean in to .62 at the floor.
        // Heights above are given relative to Floor, so changing it moves the whole cabin.
        const float Floor = 2.3f, Foot = .85f, Head = .62f;
        var builder = new SolidBuilder().At(0, 0, 0);
        foreach (int side in SolidBuilder.Sides)
        {
            foreach (int end in SolidBuilder.Sides)
                builder.Beam(new(side * Foot, 0, end * Foot), new(side * Head, Floor, end * Head), .16f, .16f, Palette.Wood);
            // One diagonal brace goes on the side facing x and one on the side facing z, so the
            // two passes cover all four sides.
            builder.Beam(new(side * .8f, .5f, -.8f), new(side * .66f, Floor - .3f, .66f), .09f, .09f, Palette.WoodDark)
                .Beam(new(-.8f, .5f, side * .8f), new(.66f, Floor - .3f, side * .66f), .09f, .09f, Palette.WoodDark);
        }
        // The dark box is narrower than the walls below it and shows between the corner posts,
        // which makes the loopholes.
        builder.At(0, Floor, 0).Box(1.8f, .14f, 1.8f, Palette.WoodDark).At(0, Floor + .14f, 0).Box(1.5f, .55f, 1.5f, Palette.WoodLight, .98f, Palette.Wood)
            .At(0, Floor + .69f, 0).Box(1.2f, .4f, 1.2f, Palette.Ink);
        for (int i = 0; i < 4; i++)
            builder.At(i % 2 == 0 ? -Head : Head, Floor + .69f, i < 2 ? -Head : Head).Box(.15f, .4f, .15f, Palette.Wood);
        // A cone with four sides is a pyramid, and the turn of 45 degrees brings its edges in line
        // with the square cabin. The flag starts at 4.1, just below the peak at 4.2, so its pole
        // does not float.
        return builder.At(0, Floor + 1.05f, 0, 45).Cone(1.4f, .08f, .85f, 4, Palette.Blue).At(0, Floor + 1.8f, 0).Add(Parts.Flag(Palette.Blue, 1.3f))
            .BuildShaded("Lookout");
    }

    private static void BuildPier(SolidBuilder builder)
    {
        // Boards .38 deep every .44 leave narrow gaps. The remainder shifts them sideways by -.05,
        // 0 and .05 in turn, so that the edge looks uneven but is the same in each build.
        for (int i = 0; i < 19; i++)
            builder.At((i * 7 % 3 - 1) * .05f, .02f, DeckStart - i * .44f).Box(DeckWidth, .1f, .38f, i % 3 == 0 ? Palette.Wood : Palette.WoodLight);
        for (int i = 0; i < 8; i++)
            builder.At((i - 3.5f) * .66f, .02f, PlatformStart - 2).Box(.6f, .1f, 4, i % 3 == 0 ? Palette.Wood : Palette.WoodLight);
        AddPosts(builder);
        // Things on the platform stand at .12, the top of boards .1 thick laid at .02; those on
        // the shore stand at 0.
        builder.At(-2.5f, 0, -1.9f, 180).Add(Yard.Lamp).At(2.5f, 0, -1.9f, 180).Add(Yard.Lamp)
            .At(-2.4f, .12f, PlatformStart - 3.6f, 140).Add(Yard.Lamp).At(2.2f, .12f, PlatformStart - .6f, 20).Add(Yard.Crate)
            .At(-2.2f, .12f, PlatformStart - .5f).Add(Yard.Barrel)
            .At(3.1f, 0, 0, 10).Add(Yard.Crate).At(3.05f, .6f, 0).Add(Yard.Sack).At(-3.1f, 0, .1f).Add(Yard.Barrel);
    }

    /// <summary>Adds the bare posts, and the material for the deck beside them on the sand.</summary>
    private static void BeginPier(SolidBuilder builder)
    {
        AddPosts(builder);
        // Stacks the piles in layers of two through integer division: heights .02, .02, .15, .15
        // and .28.
        for (int i = 0; i < 5; i++)
            builder.At(3.1f + i % 2 * .12f, .02f + i / 2 * .13f, -4.6f - i % 2 * .5f, 84 + i * 5).Add(Yard.PlankPile);
        builder.At(-2.9f, 0, -4.9f, 30).Add(Yard.Crate).At(-2.2f, 0, -5.4f).Add(Yard.Barrel);
    }

    /// <summary>
    /// Shared by the unfinished and the finished pier, so the posts stay in place when the deck is
    /// added.
    /// </summary>
    private static void AddPosts(SolidBuilder builder)
    {
        // Pairs stand at z -4.3, -7.4 and -10.5. The middle one is exactly at SecondPosts, which
        // other code can rely on.
        for (int i = 0; i < 3; i++)
            AddPair(DeckWidth / 2 + .05f, SecondPosts + (1 - i) * 3.1f);
        AddPair(2.65f, PlatformStart - .2f);
        AddPair(2.65f, PlatformStart - 3.9f);

        void AddPair(float x, float z)
        {
            // Posts reach from -1.9 to .5, so they go down below the ground level and rise above
            // the deck.
            foreach (int side in SolidBuilder.Sides)
                builder.At(side * x, -1.9f, z).Cone(.18f, .16f, 2.4f, 7, Palette.Bark, Palette.CutWood);
        }
    }
}
