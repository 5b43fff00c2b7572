using Keepshore.Content.Buildings;
using Keepshore.Content.Clips;
using Keepshore.Content.Graphs;
using Keepshore.Content.Levels.Terrains;
using Keepshore.Content.Models.People;
using Keepshore.Content.Models.Props;
using Keepshore.Content.People;
using Keepshore.Content.Sounds;
using Keepshore.Content.Windows;
using Keepshore.Engine.Atmospheres;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Navigation;
using Keepshore.Engine.Triggers;
using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Hero;
using Keepshore.Game.Characters.Soldiers;
using Keepshore.Game.Data;
using Keepshore.Game.Progression.Tutorial;
using Keepshore.Game.Visuals;

namespace Keepshore.Content.Levels;

/// <summary>The player's own island: the castle, the village round it, and the lands behind the gates.</summary>
public sealed class HomeIsland : ILevel
{
    /// <summary>Additional metres without trees and rocks in front of zones and squads, where they would hide prices and soldiers from the camera.</summary>
    private const float InFront = 2.5f;

    /// <summary>Minimum distance from a zone to trees and rocks, in metres. A player who fells a tree doesn't want to pay for a house by accident.</summary>
    private const float BesideZone = 2.1f;

    private static readonly (Solid Solid, float X, float Z, float Yaw)[] Props =
    [
        (Yard.Lamp, -4.7f, -6.4f, 0), (Yard.Lamp, -2.6f, -15.3f, 0), (Yard.Lamp, -9.6f, -1.8f, 0), (Yard.Lamp, 10.6f, -2.4f, 0), (Yard.Lamp, -4.4f, 12, 90),
        (Yard.Well, -2.9f, -6.2f, 20), (Yard.Bench, -2.8f, -11, 90), (Yard.Signpost, 3.9f, -4.2f, -10), (Yard.Bench, 4.2f, -1.7f, 0),
        // They lead a hero who misses the pier by a few steps onto it.
        (Yard.LongFence, -4.3f, -28.5f, 55), (Yard.LongFence, 4.3f, -28.5f, -55),
        (Yard.Barrel, -11, -11.4f, 0), (Yard.LogPile, -20.8f, 9.4f, 90), (Yard.Sack, -11.55f, -11.55f, 0),
        // The door stands across the sun: the shadow of its lintel falls on the grass, and not along a pillar, where its edge would be ragged.
        (Ruins.Door, -51, -1.2f, 14), (Ruins.Column, -48.6f, -4.6f, 0), (Ruins.Stump, -52.4f, -5.4f, 40), (Ruins.Wall, -57.2f, -7.6f, 14),
        (Ruins.Column, -47.6f, 2.6f, 50), (Ruins.Wall, -51.4f, 3.4f, -30),
    ];

    /// <summary>Length and height from which a prop is an obstacle, in metres: a fence and a column are, a bench and a lamp aren't.</summary>
    private const float MinObstacleLength = 1.5f, MinObstacleHeight = 2.2f;

    private static readonly Vector3 HeroStart = OnGround(0, -16);

    private static readonly Feedback StepDone = new() { Sound = WindowSounds.StarApply };

    public SceneObject Make()
    {
        var buildings = MakeBuildings();
        var place = new SceneObject("Hero's place", new HeroPlace()).At(HeroStart);
        // Any building will do, since it needs no level.
        var level = new SceneObject("HomeIsland", new Atmosphere { HazeStart = 45, HazeEnd = 170, HazeLimit = .6f }, new LevelSceneConfig
        {
            ShouldOverrideSpawnPoint = true, OverrideSpawnPointStruct = new(place.Transform, buildings.Find<BuildingView>(), RequiredBuildingLevel: 0),
        });
        level.Add(place);
        level.Add(LevelCameras.Make(distance: .75f));
        level.Add(TerrainGround.Make(HomeTerrain.Map, HomeTerrain.Solids, HomeTerrain.Walkable));
        level.Add(MakeNature(buildings));
        level.Add(buildings);
        level.Add(MakeProps());
        level.Add(GiftChests.Make(OnGround));
        level.Add(HiddenChests.MakeOld(OnGround));
        level.Add(MakePeople());
        level.Add(MakeTutorial());
        level.Add(GroundMarks.Footprints());
        level.Add(LevelCanvases.Make());
        return level;
    }

    private static SceneObject MakeNature(SceneObject buildings)
    {
        Vector2[] marks = [.. buildings.FindAll<TriggerZone>(alsoInactive: true).Where(static zone => zone.stopToActivate).Select(Flat)];
        var meadow = new Meadow(HomeTerrain.Map, [.. FindClearings(buildings, marks)], seed: 5)
        {
            // Keeps trees and rocks away from zones, most of all on the camera's side.
            Lawns = [.. marks.Select(static mark => Meadow.Around(mark, new Vector2(ZoneSigns.ZoneSize / 2 + BesideZone), InFront))],
        };
        meadow.Grow(Harvest.Pine, new(-18, -6), 64, 1.4f, Tags.WestPines);
        meadow.Grow(Harvest.Pine, new(-15, 20), 34, 1.7f, Tags.NorthPines);
        meadow.Grow(Harvest.Pine, new(17, 19), 22, 1.8f);
        meadow.Grow(Harvest.Pine, new(21.5f, -14), 10, 1.7f);
        meadow.Grow(Harvest.Pine, new(-20.5f, -15), 8, 1.7f);
        meadow.Grow(Harvest.Pine, new(21, 10), 7, 1.7f);
        meadow.Grow(Harvest.Oak, new(-50, 9.5f), 26, 1.6f);
        meadow.Grow(Harvest.Oak, new(-45, -10), 18, 1.7f);
        meadow.Grow(Harvest.Pine, new(-38, 8), 12, 1.4f);
        // Landmarks for experienced heroes: a rock beside the road to the ballista, and an oak on the hill.
        meadow.Plant(Harvest.GiantBoulder, new(46.6f, -4.6f), radius: 1.7f);
        meadow.Plant(Harvest.GiantOak, new(-55.4f, .4f), radius: 1);
        meadow.Grow(Harvest.Boulder, new(49.2f, .8f), 64, 1.35f, Tags.Boulders);
        meadow.Grow(Harvest.Pine, new(45, 16), 10, 1.8f);
        meadow.Grow(Harvest.GrainPatch, new(-16, 48), 16, 1.4f, Tags.Grain);
        meadow.Grow(Harvest.Oak, new(6, 59), 9, 2.2f);
        meadow.ScatterSmall(1.9f, Meadow.ChooseForGrass);
        meadow.ScatterOnBeach(2.6f, Meadow.ChooseForBeach);
        // Shoals lie within reach of a rod from the shore.
        foreach (var place in (ReadOnlySpan<Vector2>)[new(11.5f, 55), new(13.2f, 51.7f), new(17.4f, 50.4f), new(13.2f, 58.3f)])
            meadow.Float(Harvest.FishShoal, place);
        // Those of the fisherman appear with him. Before that, the way there may still be closed.
        var shoals = meadow.Root.Add(new SceneObject("Shoals") { Tag = Tags.Shoals });
        foreach (var (x, z) in (ReadOnlySpan<(float, float)>)[(-46, -21.3f), (-41.6f, -21.4f), (-56.4f, -18)])
            shoals.Add(Harvest.FishShoal.Make().At(x, Terrain.WaterHeight, z)).IsActive = false;
        return meadow.Root;
    }

    /// <summary>Returns the areas where nothing grows.</summary>
    private static IEnumerable<(Vector2 Min, Vector2 Max)> FindClearings(SceneObject buildings, Vector2[] marks)
    {
        const float BesideBuilding = .3f;
        foreach (var plan in HomeBuildings.All)
        {
            var place = new Vector2(plan.X, plan.Z);
            yield return Meadow.Around(
                place, new Vector2(plan.Look.Width, plan.Look.Depth) / 2 + new Vector2(BesideBuilding), ZoneSigns.ZoneSize - BesideBuilding);
            if (plan.Green is (var look, var middle))
                yield return Meadow.Around(place + new Vector2(middle.X, middle.Z), new Vector2(look.Width, look.Depth) / 2);
            foreach (var (_, signpost) in plan.PlacesToShow)
                yield return Meadow.Around(place + signpost, new Vector2(.8f));
        }
        foreach (var mark in marks)
            yield return Meadow.Around(mark, new Vector2(ZoneSigns.ZoneSize / 2));
        foreach (var squad in buildings.FindAll<SquadFormation>(alsoInactive: true))
            yield return Meadow.Around(Flat(squad), new Vector2(3, 2), InFront);
        foreach (var (solid, x, z, _) in Props)
            yield return Meadow.Around(new Vector2(x, z), new Vector2(MathF.Max(.8f, Length(solid) / 2)));
        foreach (var chest in GiftChests.Positions.Concat(HiddenChests.Positions.Values))
            yield return Meadow.Around(chest, new Vector2(1.6f), inFront: 1);
    }

    private static Vector2 Flat(Component thing) => new(thing.Transform.Position.X, thing.Transform.Position.Z);

    private static SceneObject MakeBuildings()
    {
        var buildings = new SceneObject("Buildings");
        foreach (var plan in HomeBuildings.All)
            buildings.Add(BuildingSite.Make(plan).At(OnGround(plan.X, plan.Z)));
        GroundMarks.Lay(buildings, HomeTerrain.Map.HeightAt);
        return buildings;
    }

    private static SceneObject MakeProps()
    {
        var props = new SceneObject("Props");
        foreach (var (solid, x, z, yaw) in Props)
        {
            var thing = props.Add(new SceneObject(solid.Name, new Model(solid) { CastsShadow = true }).At(x, HeightAt(x, z), z, yaw));
            // A hero who runs past isn't stopped by small props.
            if (Length(solid) > MinObstacleLength || solid.Bounds.Size.Y > MinObstacleHeight)
                thing.Add(new Obstacle(MakeBody(solid.Bounds.Size)));
        }
        props.Add(new SceneObject("Boat", new Model(Yard.Boat) { CastsShadow = true }).At(4.1f, Terrain.WaterHeight - .25f, -36));
        return props;
    }

    /// <summary>Returns what people walk round: a cylinder for a compact prop, which a hero who runs against it gets past, and a box for a long one.</summary>
    private static Shape MakeBody(Vector3 size)
    {
        const float MaxRatio = 2;
        var (shorter, longer) = (MathF.Min(size.X, size.Z), MathF.Max(size.X, size.Z));
        return longer < shorter * MaxRatio ? Shape.Upright((shorter + longer) / 4, 2) : Shape.Box(size with { Y = 2 });
    }

    private static float Length(Solid solid) => MathF.Max(solid.Bounds.Size.X, solid.Bounds.Size.Z);

    private static SceneObject MakePeople()
    {
        var people = new SceneObject("People");
        people.Add(Heroes.MakeStart().At(HeroStart));

        Walk("Townswoman", At(-3.4f, -4.2f, 220, 6, PeopleMotions.Talking), At(5.1f, -3.4f, 270, 4), At(-10.4f, -3.6f, 40, 3));
        Walk("Sailor", At(-3.9f, -25.6f, 180, 5), At(3.9f, -25.6f, 180, 6));
        return people;

        void Walk(string look, params Stop[] stops)
        {
            var person = people.Add(PeopleLooks.Make(look).At(stops[0].Place));
            person.Add(new Agent { Speed = 5 });
            person.Add(TownGraphs.Round(stops));
        }

        static Stop At(float x, float z, float yaw, float seconds, string doing = "") => new(OnGround(x, z), yaw, seconds, doing);
    }

    /// <summary>Makes the steps for what the goals don't teach: walking, felling, and serving customers.</summary>
    private static SceneObject MakeTutorial()
    {
        // The total for the first house, the tent, and the goal of bringing wood there, after which customers are waiting.
        const int ExperienceWithStockedTent = 40;
        var tutorial = new SceneObject("Tutorial", new TutorialSceneController { feedbackStepComplete = StepDone });
        TutorialStep[] before = [];
        Add("c45b9e07-1f62-4d8a-b3c9-5e0a7d2f6b14", new TsSteer { stepName = "walk" });
        Add("7c1f0d52-6a3e-4b0c-9d7e-21c4f5a8e903", new TsCheckCurrency
        {
            stepName = "chop", currency = "Wood", amount = 1, caption = "hint_chop", delayActivateSeconds = 8, RequiredSteps = before,
        });
        Add("e90d3a6c-74b8-4f15-8a2e-b6c1f0597d38", new TsCheckCurrency
        {
            stepName = "stock", currency = "Experience", amount = ExperienceWithStockedTent, RequiredSteps = before,
        });
        Add("2b7f84d1-c05e-4963-9e1b-48d3a6f7c052", new TsCheckCurrency
        {
            stepName = "serve", currency = "RegularCoins", amount = 1, countOnPickup = true, caption = "building_description_BuildingTradeTent",
            RequiredSteps = before,
        });
        return tutorial;

        void Add(string guid, TutorialStep step)
        {
            tutorial.Add(new SceneObject(step.stepName, new MapGuid(guid), step));
            before = [step];
        }
    }

    private static Vector3 OnGround(float x, float z) => new(x, HeightAt(x, z), z);

    private static float HeightAt(float x, float z) => HomeTerrain.Map.HeightAt(new Vector2(x, z));
}
