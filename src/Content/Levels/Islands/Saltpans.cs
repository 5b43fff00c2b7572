/*
 * Describes the look of an island of salt pans: Look gathers colours, buildings, air and scenery
 * into an IslandLook. Its solids are built once and shared by all copies, while the Windmill
 * template assembles a new object with moving sails each time it is used. MakeSails serves both
 * the windmills and the keep, with a different length for each.
 */
using Keepshore.Content.Models;
using Keepshore.Content.Models.Buildings;
using Keepshore.Content.Models.Nature;
using Keepshore.Content.Models.Props;
using Keepshore.Engine.Atmospheres;
using Keepshore.Engine.Navigation;
using Keepshore.Engine.Triggers;

namespace Keepshore.Content.Levels.Islands;

/// <summary>Pink water that dries to salt in shallow pans, and windmills that pump it.</summary>
internal static class Saltpans
{
    private static readonly Colour Plaster = 0xFFF0E2, PlasterDark = 0xEFCFC2, Tile = 0xE0756B, Brine = 0xF58FAE, BrineLight = 0xFBB4C6, Salt = 0xFFFDFA;

    private static readonly Solid Pan = new SolidBuilder()
        .At(0, -.02f, 0).Box(4.8f, .16f, 3.4f, Salt, .97f).At(-1.15f, .1f, 0).Box(2.05f, .05f, 2.8f, Brine).At(1.15f, .1f, 0).Box(2.05f, .05f, 2.8f, BrineLight)
        .At(1.3f, .1f, .7f).Cone(.5f, .08f, .5f, 7, Salt).At(.7f, .1f, -.8f).Cone(.35f, .06f, .34f, 7, Salt).Build("SaltPan");

    private static readonly Solid Crust = new SolidBuilder()
        .At(0, 0, 0).Cone(1, .1f, 1.05f, 9, Salt).At(.95f, 0, .4f, 20).Cone(.6f, .08f, .6f, 8, 0xFBE9EC).Shaded(.5f, .9f).Build("SaltCrust");

    /// <summary>
    /// Has to stay below Crust. Static fields are initialised in the order of the text, so further
    /// up it would add a solid that isn't built yet.
    /// </summary>
    private static readonly Solid Heap = new SolidBuilder().At(0, 0, 0).Add(Crust).At(-.8f, 0, -.5f, 30, .8f).Add(Yard.Barrow).Build("SaltHeap");

    private static readonly Solid Mill = new SolidBuilder()
        .At(0, 0, 0).Cone(1.35f, 1.25f, .3f, 10, 0xD9B7AC).At(0, .25f, 0).Cone(1.2f, .85f, 3.1f, 10, Plaster)
        .At(0, 3.3f, 0).Cone(1.05f, .1f, 1.1f, 10, Tile).At(0, 0, -1.14f).Arch(.7f, 1.2f, .14f, Palette.WoodDark)
        .At(0, 1.9f, -1).Arch(.34f, .5f, .12f, Palette.Ink).At(0, 3.1f, -.6f, pitch: -90).Cone(.12f, .1f, .75f, 6, Palette.WoodDark)
        .Shaded(1.5f, .88f).Build("Mill");

    private static readonly Solid Sails = MakeSails(2.1f);

    /// <summary>
    /// The axis (0, 0, -9) has a length of 9, so the sails take 9 seconds for a turn. The lambda
    /// reads Mill and Sails only when a windmill is made.
    /// </summary>
    private static readonly Template<SceneObject> Windmill = new("Windmill", static () =>
    {
        // The obstacle's radius of 1.4 just covers the mill's foot of 1.35. Add returns the child
        // it was given, so the sails hang under the model, and the root has to be kept in a
        // variable to be returned.
        var mill = new SceneObject("", new Obstacle(Shape.Upright(1.4f, 4)));
        mill.Add(new SceneObject("Mill", new Model(Mill) { CastsShadow = true })).Add(Scenery.Turning(Sails, new Vector3(0, 0, -9)).At(0, 3.1f, -1.35f));
        return mill;
    });

    public static IslandLook Look() => new(0xF6E4D6, 0xF0D8CB, new(
        RaiderHomes.House(Plaster, 0xC79B84, Tile), RaiderHomes.Barracks(Plaster, Tile), RaiderHomes.Watchtower(0xF3D9CB),
        RaiderHomes.Court(0xF6DDD0, 0xE9BFB4), MakeKeep()))
    {
        // The numbers after the template of a large thing run like those of Meadow.Scatter: count,
        // radius and range of turn. The 0 keeps all pans parallel, and the 20 lets windmills face
        // up to 10 degrees to either side.
        Sand = 0xFFF6EC, WetSand = 0xF3CFCB, Path = 0xE7BFA9, Water = (0xFBB5C5, 0xD4739D),
        Air = static () => new Atmosphere
        {
            Haze = 0xFCDCDD, HazeStart = 36, HazeEnd = 140, SunLight = new(.64f, .51f, .35f), SkyLight = new(.54f, .54f, .62f),
        },
        Groves = [(Scenery.Of(Heap, .9f), 4, 2.3f)],
        LargeThings = [new(Windmill, 9, 2, 20), new(Scenery.Of(Pan), 22, 2.7f, 0), new(Scenery.Of(Heap, .9f), 8, 1.2f)],
        AtSea = [new(Scenery.Of(Crust), 8, 1.4f)],
        OnGrass = [Rocks.Pebbles, Plants.Tuft, Beach.Shells],
        OnBeach = [Beach.Shells, Beach.Starfish, Rocks.Pebbles],
    };

    private static Solid MakeSails(float length)
    {
        var sails = new SolidBuilder().At(0, 0, 0, pitch: -90).Cone(.2f, .12f, .2f, 7, Palette.WoodDark);
        // The arms stand at 20, 110, 200 and 290 degrees, and opposite ones share a colour. The
        // cloth starts .45 from the hub, so the length has to be greater than that.
        for (int i = 0; i < 4; i++)
            sails.At(0, 0, 0, roll: 20 + i * 90).Box(.09f, length, .07f, Palette.Wood)
                .Board([new(.06f, .45f), new(.62f, .45f), new(.62f, length), new(.06f, length)], .04f, i % 2 == 0 ? Palette.Cream : Brine);
        return sails.Build("Sails");
    }

    /// <summary>
    /// The sails become part of the keep's solid here, so they stand still, unlike those of a
    /// windmill.
    /// </summary>
    private static Solid MakeKeep() => new SolidBuilder()
        .At(0, 0, 0).Box(6.4f, .5f, 4.6f, 0xDDB3A6, .97f, PlasterDark)
        .At(0, .4f, .2f).Box(5.8f, 2.4f, 3.4f, Plaster, .97f, PlasterDark).At(0, .3f, .2f).Cone(2.1f, 1.5f, 5.6f, 10, Plaster)
        .At(0, 5.8f, .2f).Cone(1.85f, .1f, 1.9f, 10, Tile)
        .At(-2.5f, 2.7f, .2f).Ball(1.1f, .6f, 4, Tile).At(2.5f, 2.7f, .2f).Ball(1.1f, .6f, 5, Tile).At(0, .4f, -1.95f).Add(Parts.Gate)
        .At(0, 5.2f, -1.6f).Add(MakeSails(3))
        .Shaded(1.8f, .88f).Build("SaltpansKeep");
}
