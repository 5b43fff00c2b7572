/*
 * Builds the level's scene from the tables at the top of the class. Make lays the ground first,
 * then the plants, then sets huts, camps, court, keep, boat, hero and landing on it through the
 * local function Put, which takes the height from the same Map that the ground is painted from. A
 * camp is assembled round its own origin and then moved as a whole. Each call returns a new scene,
 * while the painted ground solids are kept in the instance and shared between calls.
 */
using System.Numerics;
using Keepshore.Content.Buildings;
using Keepshore.Content.Levels.Terrains;
using Keepshore.Content.Models.Buildings;
using Keepshore.Content.Models.Nature;
using Keepshore.Content.Models.People;
using Keepshore.Content.Models.Props;
using Keepshore.Content.Windows;
using Keepshore.Engine.Assets;
using Keepshore.Engine.Atmospheres;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Navigation;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Solids;
using Keepshore.Engine.Triggers;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Soldiers;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Shell.Scenes;

namespace Keepshore.Content.Levels;

/// <summary>The first island to sail to: a strip of reeds and shallow water, two camps of raiders, and their keep.</summary>
public sealed class ReedbankIsland(AssetStore assets) : ILevel
{
    private static readonly Terrain Map = new()
    {
        Lands = [new Region(new Round(new(0, -4), new(25, 40), .03f, 5), 0xA6C46A, 0x98B85F)],
        Lakes = [new Round(new(-13, -16), new(4.5f, 3.4f), .06f), new Round(new(12, 5), new(4, 5), .06f, 2)],
        Trails = [new Trail(2.8f, new(0, -36), new(.8f, -24), new(-.6f, -8), new(1, 10), new(0, 26))],
    };

    /// <summary>The middle of each camp, and who lives there.</summary>
    private static readonly (float X, float Z, string[] Raiders)[] Camps =
    [
        (0, -6, ["RaiderClub", "RaiderClub", "RaiderClub"]), (0, 11, ["RaiderClub", "RaiderClub", "RaiderClub", "RaiderClub", "RaiderBow"]),
    ];

    /// <summary>
    /// Read twice: Make sets a hut at each entry, and MakeNature hands the meadow a rectangle round
    /// it, so a moved hut takes its rectangle along. Each guid differs from the others and from the
    /// one given to the court.
    /// </summary>
    private static readonly (float X, float Z, float Yaw, string Guid)[] Huts =
    [
        (-7, -7, 160, "5d1f7a40-93c6-4be2-8f0a-6c2b7e9d2b01"),
        (7.5f, -9, 200, "5d1f7a40-93c6-4be2-8f0a-6c2b7e9d2b02"),
        (-8, 11, 170, "5d1f7a40-93c6-4be2-8f0a-6c2b7e9d2b03"),
        (6, 17, 190, "5d1f7a40-93c6-4be2-8f0a-6c2b7e9d2b04"),
    ];

    /// <summary>Painted at the first visit and kept for the next.</summary>
    private IReadOnlyList<Solid>? _ground;

    public SceneObject Make()
    {
        var level = new SceneObject("Reedbank", new Atmosphere { Haze = 0xB9DCD2, HazeStart = 30 }, new LevelSceneConfig());
        level.Add(LevelCameras.Make());
        // The painter runs only while _ground is null. The land outline shrinks by 2 m, and the
        // negative inset widens each lake by half a metre.
        level.Add(TerrainGround.Make(Map, _ground ??= new TerrainPainter(Map).Paint("Ground"), [new Land(Map.Lands[0].Shape.Inner(2))], [.. Map.Lakes.Select(static lake => lake.Inner(-.5f))]));
        level.Add(MakeNature());
        foreach (var (x, z, yaw, guid) in Huts)
        {
            var hut = Put(new SceneObject("EnemyHut", new MapGuid(guid), new Obstacle(Shape.Box(new Vector3(3.6f, 4, 3.6f)))), x, z, yaw);
            hut.Add(new SceneObject("Look", new Model(Keeps.Hut) { IsStill = true }));
        }
        foreach (var (x, z, raiders) in Camps)
            Put(MakeCamp(raiders), x, z);
        Put(EnemyCourt.Make("5d1f7a40-93c6-4be2-8f0a-6c2b7e9d2b10", Keeps.Court), 0, 23);
        Put(new SceneObject("EnemyKeep", new Model(Keeps.Keep) { IsStill = true }, new Obstacle(Shape.Box(new Vector3(6.4f, 4, 4.6f)))), 0, 29);
        // Put would leave the boat at ground height, so its position is set again to y = -.8 - .25
        // = -1.05, below the water's surface. The yaw of 10 stays.
        Put(new SceneObject("Boat", new Model(Yard.Boat) { IsStill = true }), 4, -43, 10).Transform.LocalPosition = new Vector3(4, Terrain.WaterHeight - .25f, -43);
        Put(Hero.Make(), 0, -30);
        Put(Landing.Make(), 0, -30);
        level.Add(LevelCanvases.Make());
        return level;

        SceneObject Put(SceneObject thing, float x, float z, float yaw = 0)
        {
            level.Add(thing);
            // Map has no hills, so this is 0 on the grass and falls only towards a shore.
            thing.Transform.LocalPosition = new Vector3(x, Map.HeightAt(new(x, z)), z);
            thing.Transform.LocalAngles = new Vector3(0, yaw, 0);
            return thing;
        }
    }

    private SceneObject MakeCamp(string[] raiders)
    {
        const float Around = 2.4f;
        var camp = new SceneObject("Camp", new Squad());
        foreach (var (i, raider) in raiders.Index())
        {
            // Spreads the raiders evenly on a circle: with three, the first stands at (0, 2.4) and
            // the second, 120 degrees on, at about (2.08, -1.2). Their y of 0 is relative to the
            // camp, so all share the height of its middle.
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / raiders.Length);
            var place = camp.Add(assets.Load<Template<CharacterView>>($"{GameConfig.CharacterTemplates}/{raider}")!.Make().Object);
            (place.Transform.LocalPosition, place.Transform.LocalAngles) = (new Vector3(sin * Around, 0, cos * Around), new Vector3(0, 180, 0));
        }
        return camp;
    }

    private static SceneObject MakeNature()
    {
        // The first rectangle covers the court and the keep. Each hut adds a square of 6 m: the
        // one at (-7, -7) gives (-10, -10) to (-4, -4).
        var meadow = new Meadow(Map, [(new Vector2(-6, 17), new Vector2(6, 33)), .. Huts.Select(hut => (new Vector2(hut.X - 3, hut.Z - 3), new Vector2(hut.X + 3, hut.Z + 3)))], seed: 11);
        var reeds = new Template<SceneObject>("Reeds", static () => new SceneObject("Reeds", new Model(Plants.Reeds) { IsStill = true }));
        // The first six spots lie round the two lakes, the last two away from them.
        foreach (var (x, z) in (ReadOnlySpan<(float, float)>)[(-13, -22), (-18, -14), (-8, -20), (16, 0), (9, -1), (15, 12), (-16, 4), (17, -20)])
            meadow.Grow(reeds, new(x, z), 22, .8f);
        meadow.Grow(Harvest.Oak, new(-14, 22), 7, 2.2f);
        meadow.Strew(2.1f);
        return meadow.Root;
    }
}
