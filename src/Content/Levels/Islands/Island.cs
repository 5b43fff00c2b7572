using Keepshore.Content.Buildings;
using Keepshore.Content.Levels.Terrains;
using Keepshore.Content.Models.Props;
using Keepshore.Content.People;
using Keepshore.Content.Windows;
using Keepshore.Engine;
using Keepshore.Engine.Assets;
using Keepshore.Engine.Loop;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Soldiers;
using Keepshore.Game.Data;

namespace Keepshore.Content.Levels.Islands;

/// <summary>Builds an island from its plan.</summary>
public sealed class Island(IslandPlan plan, AssetStore assets) : ILevel
{
    /// <summary>Number of the first island with a field forge. The forge serves only militia, which the player has by then.</summary>
    private const int FirstWithForge = 4;

    /// <summary>Number in the key of the clouds, which must not move the keys of the other things.</summary>
    private const int CloudsNumber = 0xfc;

    /// <summary>Distance by which the camera looks ahead, in metres. The way to the enemy leads away from the camera.</summary>
    private const float LookAhead = 3.5f;

    /// <summary>Distance from the middle of a mark or a squad within which nothing grows, in metres.</summary>
    private const float BareGround = 2.5f;

    private static readonly Vector2 LandingPlace = new(0, -30);

    /// <summary>The shore beside the boat.</summary>
    private static readonly Vector2 BoatPlace = new(1.2f, -45);

    /// <summary>Size of the area round the first camp that the ballista can aim at before the battle, in metres. Later it reaches the keep, too.</summary>
    private static readonly Vector3 BallistaReach = new(26, 40, 11);

    /// <summary>Made at the first visit and kept for later ones.</summary>
    private IslandGround? _ground;

    public SceneObject Make()
    {
        var (look, ground) = (plan.Look, _ground ??= new IslandGround(plan));
        var clouds = plan.HasClouds ? new BuildingView() : null;
        // Once a tower of the last camp but one has fallen, the hero returns there, and not at the landing.
        var (outpost, returnPoint) = (new BuildingView(),
            new SceneObject("Return point").At(0, ground.Map.HeightAt(new(0, ground.Camps[^2])), ground.Camps[^2]));
        var level = new SceneObject(plan.Scene, look.Air(),
            new LevelSceneConfig { ShouldOverrideSpawnPoint = true, OverrideSpawnPointStruct = new(returnPoint.Transform, outpost, 1) });
        var site = new IslandSite(plan, ground, level);
        level.Add(returnPoint);
        level.Add(LevelCameras.Make(ahead: LookAhead));
        level.Add(ground.Make());
        if (look.Weather is { } weather)
            level.Add(weather.Make());
        // Plants leave the landing free, and the places where squads fight.
        site.Clearings.AddRange(Landing.Grounds.Select(static area => (area.Min + LandingPlace, area.Max + LandingPlace)));
        var raiders = new IslandRaiders(plan, ground, site, assets);
        raiders.PutCamps(raised: clouds is null ? [outpost] : [outpost, clouds]);
        raiders.PutCourt();
        var reach = level.Add(new SceneObject("Ballista reach").At(0, 0, ground.Camps[0]));
        reach.Transform.LocalScale = BallistaReach;
        var (near, far) = (ground.Camps[0] - BallistaReach.Z / 2, ground.Keep + 2);
        var wholeReach = level.Add(new SceneObject("Ballista reach in battle").At(0, 0, (near + far) / 2));
        wholeReach.Transform.LocalScale = BallistaReach with { Z = far - near };
        site.Put(MakeGate(site.NextGuid(), reach, wholeReach), 0, ground.Keep + 6);
        if (clouds is not null)
            site.Put(StormClouds.Make(plan.GuidOf(CloudsNumber), clouds, reach, wholeReach), 0, ground.Court);
        var boat = level.Add(new SceneObject("Boat", new Model(Yard.Boat) { CastsShadow = true }).At(4, Terrain.WaterHeight - .25f, -50, yaw: 10));
        site.Clearings.Add(Meadow.Around(boat.Transform.Position.Flat, new(2, 4)));
        site.Put(Heroes.MakeStart(), LandingPlace.X, LandingPlace.Y);
        site.Put(Landing.Make(plan.Number >= FirstWithForge ? site.NextGuid() : null), LandingPlace.X, LandingPlace.Y);
        level.Add(Landing.MakeLine(place => ground.Map.HeightAt(place + LandingPlace)).At(LandingPlace.X, 0, LandingPlace.Y));
        site.Put(Landing.MakeWayHome(), BoatPlace.X, BoatPlace.Y);
        level.Add(new SceneObject("Outpost", new MapGuid(site.NextGuid()), outpost));
        var marks = level.FindAll<TriggerZone>(alsoInactive: true).Where(static zone => zone.CanvasTriggerZone is not null);
        var squads = level.FindAll<SquadFormation>(alsoInactive: true);
        site.Clearings.AddRange([.. marks.Select(static mark => Meadow.Around(mark.Transform.Position.Flat, new(BareGround))),
            .. squads.Select(static squad => Meadow.Around(squad.Transform.Position.Flat, new(BareGround)))]);
        level.Add(MakeNature(look, ground, site.Clearings));
        GroundMarks.Lay(level, ground.Map.HeightAt);
        level.Add(GroundMarks.Footprints());
        level.Add(LevelCanvases.Make());
        level.Add(new IslandTutorial(plan, level).Make());
        return level;
    }

    /// <summary>Makes an invisible gate behind the keep, which is open from the start. The camera looks there when the level begins.</summary>
    /// <param name="reach">The area that the ballista can aim at before the battle.</param>
    /// <param name="wholeReach">The area that it can aim at while soldiers fight.</param>
    private static SceneObject MakeGate(string guid, SceneObject reach, SceneObject wholeReach)
    {
        var gate = new SceneObject("IslandGate", new MapGuid(guid));
        gate.Add(new OcOpenIsland
        {
            OpensAtStart = true, OpenIslandCameraTargetPoint = gate, BallistaTargetPoint = reach, BallistaTargetIndicatorMoveZones = [reach],
            BallistaBattleZones = [wholeReach],
        });
        gate.Add(new BuildingView());
        return gate;
    }

    private SceneObject MakeNature(IslandLook look, IslandGround ground, List<(Vector2, Vector2)> clearings)
    {
        const float GroveX = 14.5f, BehindCamp = 9;
        var (lawnMin, lawnMax) = Landing.Lawn;
        var meadow = new Meadow(ground.Map, clearings, seed: plan.Number) { Lawns = [(lawnMin + LandingPlace, lawnMax + LandingPlace)] };
        foreach (var (i, z) in ground.Camps.Select(static camp => camp + BehindCamp).Append(LandingPlace.Y + BehindCamp / 2).Index())
        {
            for (int side = -1; side <= 1 && look.Groves.Length > 0; side += 2)
            {
                var (kind, count, spacing) = look.Groves[(i * 2 + (side + 1) / 2) % look.Groves.Length];
                meadow.Grow(kind, new(side * GroveX, z), count, spacing);
            }
        }
        foreach (var things in look.LargeThings)
            meadow.Scatter(things.Kind, things.Count, things.Radius, things.Turn);
        foreach (var things in look.AtSea)
            meadow.ScatterAtSea(things.Kind, things.Count, things.Radius);
        // The drift chooses the kind, so that neighbours are alike.
        meadow.ScatterSmall(2.1f, (drift, chance) => chance < .4f && look.OnGrass.Length > 0
            ? look.OnGrass[Math.Clamp((int)((drift + 1.8f) / 3.6f * look.OnGrass.Length), 0, look.OnGrass.Length - 1)] : null);
        // Leaves half of the places empty.
        meadow.ScatterOnBeach(2.4f, (_, chance) => (int)(chance * 2 * look.OnBeach.Length) is var kind && kind < look.OnBeach.Length
            ? look.OnBeach[kind] : null);
        return meadow.Root;
    }
}
