using Keepshore.Content.Buildings;
using Keepshore.Content.Clips;
using Keepshore.Content.Definitions;
using Keepshore.Content.Levels.Terrains;
using Keepshore.Content.Models.Buildings;
using Keepshore.Content.Models.Props;
using Keepshore.Content.People;
using Keepshore.Content.Sounds;
using Keepshore.Content.Windows;
using Keepshore.Engine.Assets;
using Keepshore.Engine.Loop;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Soldiers;
using Keepshore.Game.Data;
using Keepshore.Game.Progression.Tutorial;

namespace Keepshore.Content.Levels.Islands;

/// <summary>Builds an island from its plan.</summary>
public sealed class Island(IslandPlan plan, AssetStore assets) : ILevel
{
    /// <summary>Number of the first island with a field forge. The forge serves only militia, which the player has by then.</summary>
    private const int FirstWithForge = 4;

    /// <summary>Number of the first island with barracks, which bring raiders back. The player learns there to break them first.</summary>
    private const int FirstWithBarracks = 3;

    /// <summary>Number of the first island with a lookout. On the third one, it would let a hero without soldiers hold out.</summary>
    private const int FirstWithLookout = 4;

    /// <summary>Numbers in the keys of the gatehouse, the clouds and the tutorial's steps, which must not move the keys of the other things.</summary>
    private const int GatehouseNumber = 0xff, CaptureStepNumber = 0xfe, FightingStepNumber = 0xfd, CloudsNumber = 0xfc, FirstStepNumber = 0xf0;

    /// <summary>Distance by which the camera looks ahead, in metres. The way to the enemy leads away from the camera.</summary>
    private const float LookAhead = 3.5f;

    private static readonly Vector2 LandingPlace = new(0, -30);

    /// <summary>The shore beside the boat.</summary>
    private static readonly Vector2 BoatPlace = new(1.2f, -45);

    /// <summary>Size of the area round the first camp that the ballista can aim at before the battle, in metres. Later it reaches the keep, too.</summary>
    private static readonly Vector3 BallistaReach = new(26, 40, 11);

    /// <summary>Positions relative to the middle of a camp.</summary>
    private static readonly Vector2 WestHut = new(-9.3f, 2.6f), EastHut = new(9.3f, 2.2f), Crates = new(12.3f, -1.5f);

    /// <inheritdoc cref="WestHut"/>
    private static readonly Vector2[] Towers = [new(6.6f, -4.9f), new(-6.6f, -4.9f)];

    /// <summary>Made at the first visit and kept for later ones.</summary>
    private IslandGround? _ground;

    public SceneObject Make()
    {
        var (look, ground) = (plan.Look, _ground ??= new IslandGround(plan));
        int guids = 0;
        var clouds = plan.HasClouds ? new BuildingView() : null;
        // Once a tower of the last camp but one has fallen, the hero returns there, and not at the landing.
        var (outpost, returnPoint) = (new BuildingView(),
            new SceneObject("Return point").At(0, ground.Map.HeightAt(new(0, ground.Camps[^2])), ground.Camps[^2]));
        var level = new SceneObject(plan.Scene, look.Air(),
            new LevelSceneConfig { ShouldOverrideSpawnPoint = true, OverrideSpawnPointStruct = new(returnPoint.Transform, outpost, 1) });
        level.Add(returnPoint);
        level.Add(LevelCameras.Make(ahead: LookAhead));
        level.Add(ground.Make());
        if (look.Weather is { } weather)
            level.Add(weather.Make());
        // Keeps plants away from where squads stand and fight, and from the way into the keep.
        var clearings = new List<(Vector2, Vector2)> { (new(-5.5f, ground.Court - 5), new(5.5f, ground.Court + 3)) };
        var mark = EnemyCourt.MarkPlace + new Vector2(0, ground.Court);
        clearings.Add((mark - new Vector2(2.5f), mark + new Vector2(2.5f)));
        clearings.Add((BoatPlace - new Vector2(2), BoatPlace + new Vector2(2)));
        clearings.AddRange(Landing.Grounds.Select(static area => (area.Min + LandingPlace, area.Max + LandingPlace)));
        foreach (var (i, (camp, z)) in plan.Camps.Zip(ground.Camps).Index())
        {
            clearings.Add((new(-5, z - 4), new(5, z + 4)));
            var squad = Put(MakeSquad($"{plan.Scene}_camp_{i + 1}", camp), 0, z).Require<Squad>();
            PutBuilding(camp.HasBarracks ? EnemyBuildings.Barracks(NextGuid(), look.Buildings.Barracks, squad, plan.HutHealth) : MakeHut(), WestHut, z, -22.5f);
            PutBuilding(MakeHut(), EastHut, z, 22.5f);
            PutBuilding(EnemyBuildings.CrateGoods(NextGuid(), plan.HutHealth, AmountOf(plan.Goods.Currency, plan.Goods.Amount)), Crates, z, 20);
            IReadOnlyList<BuildingView> raised = z != ground.Camps[^2] ? [] : clouds is null ? [outpost] : [outpost, clouds];
            foreach (var tower in Towers.Take(camp.Towers))
                PutBuilding(EnemyBuildings.Tower(NextGuid(), look.Buildings.Tower, plan.Tower.Health, plan.Tower.Damage,
                    MakeRaider(Characters.TowerGuard), raised, plan.Number >= FirstWithLookout && raised.Count > 0,
                    AmountOf("Experience", plan.Tower.Experience)), tower, z);
        }
        Put(EnemyCourt.Make(NextGuid(), look.Buildings.Court.Court), 0, ground.Court);
        var gatehouse = EnemyBuildings.Gatehouse(GuidOf(GatehouseNumber), look.Buildings.Court);
        Put(gatehouse, 0, ground.Court + EnemyCourt.ToGate);
        Put(MakeGarrison(), 0, ground.Court);
        var treasure = EnemyBuildings.Loot(AmountOf("Silver", plan.Coins));
        var keep = EnemyBuildings.Keep(
            NextGuid(), look.Buildings.Keep, ground.Keep - ground.Court - .5f, plan.KeepHealth, treasure, gatehouse, BattleSounds.KeepFall);
        PutBuilding(keep, default, ground.Keep);
        PutBuilding(EnemyBuildings.CrateGear(GuidOf(plan.Chest.Number), plan.Chest.Item, isFirst: plan.Number == 1), EnemyCourt.ChestPlace, ground.Court, 170);
        var reach = level.Add(new SceneObject("Ballista reach").At(0, 0, ground.Camps[0]));
        reach.Transform.LocalScale = BallistaReach;
        var (near, far) = (ground.Camps[0] - BallistaReach.Z / 2, ground.Keep + 2);
        var wholeReach = level.Add(new SceneObject("Ballista reach in battle").At(0, 0, (near + far) / 2));
        wholeReach.Transform.LocalScale = BallistaReach with { Z = far - near };
        Put(MakeGate(NextGuid(), reach, wholeReach), 0, ground.Keep + 6);
        if (clouds is not null)
            Put(StormClouds.Make(GuidOf(CloudsNumber), clouds, reach, wholeReach), 0, ground.Court);
        level.Add(new SceneObject("Boat", new Model(Yard.Boat) { CastsShadow = true }).At(4, Terrain.WaterHeight - .25f, -50, yaw: 10));
        Put(Heroes.MakeStart(), LandingPlace.X, LandingPlace.Y);
        Put(Landing.Make(plan.Number >= FirstWithForge ? NextGuid() : null), LandingPlace.X, LandingPlace.Y);
        level.Add(Landing.MakeLine(place => ground.Map.HeightAt(place + LandingPlace)).At(LandingPlace.X, 0, LandingPlace.Y));
        Put(Landing.MakeWayHome(), BoatPlace.X, BoatPlace.Y);
        level.Add(new SceneObject("Outpost", new MapGuid(NextGuid()), outpost));
        level.Add(MakeNature(look, ground, clearings));
        level.Add(GroundMarks.Footprints());
        level.Add(LevelCanvases.Make());
        level.Add(MakeTutorial());
        return level;

        // Leads the player from camp to camp, and after the victory to where he captures the island.
        SceneObject MakeTutorial()
        {
            var tutorial = new SceneObject("Tutorial", new TutorialSceneController());
            if (plan.Number == 1)
            {
                // Nothing waits for this page. It is shown only when the player lands, not in the middle of the battle.
                Add("Fighting", FightingStepNumber, new TsShowUiHelp
                {
                    stepName = "fighting", view = Hints.Fighting, hasRequiredSteps = false, delayActivateSeconds = 1.5f, autocompleteTime = 7,
                });
            }
            TutorialStep[] before = [];
            var camps = plan.Number switch { 1 => level.FindAll<Squad>(), FirstWithBarracks => [level.Find<Squad>()!], _ => [] };
            foreach (var (i, camp) in camps.Index())
            {
                var step = new TsAttackSquad { stepName = $"camp_{i + 1}", targetSquad = camp, RequiredSteps = before };
                Add("Camp", FirstStepNumber + i, step);
                before = [step];
            }
            if (plan.Number == FirstWithBarracks)
            {
                var step = new TsDestroyBuilding
                {
                    stepName = "barracks", buildingViewDestroy = level.Find<OcSquadRepair>()!.Object.Require<BuildingView>(), caption = "hint_barracks",
                    RequiredSteps = before,
                };
                Add("Barracks", FirstStepNumber + camps.Count, step);
                before = [step];
            }
            var capture = new TsCompleteLevel
            {
                stepName = "capture", completeTriggerZone = level.Find<CompleteLevelTriggerZone>()!.TriggerZone, RequiredSteps = before,
            };
            Add("Capture", CaptureStepNumber, capture);
            return tutorial;

            void Add(string name, int number, TutorialStep step) => tutorial.Add(new SceneObject(name, new MapGuid(GuidOf(number)), step));
        }

        SceneObject Put(SceneObject thing, float x, float z, float yaw = 0) => level.Add(thing.At(x, ground.Map.HeightAt(new(x, z)), z, yaw));

        void PutBuilding(SceneObject building, Vector2 offset, float z, float yaw = 0)
        {
            var shown = building.FindNamed(ThingClips.Look)!;
            var solid = shown.Require<Model>().Solid;
            shown.Add(FootShade.For(solid));
            var size = solid.Bounds.Size;
            // Leaves room for attackers.
            var (middle, half) = (offset + new Vector2(0, z), new Vector2(size.X, size.Z) / 2 + new Vector2(1.2f));
            Put(building, middle.X, middle.Y, yaw);
            clearings.Add((middle - half, middle + half));
        }

        SceneObject MakeHut() => EnemyBuildings.Make("EnemyHut", NextGuid(), look.Buildings.Hut, new(3.2f, 3), plan.HutHealth,
            EnemyBuildings.Loot(AmountOf("RegularCoins", plan.Coins)));

        CurrencyAmount AmountOf(string currency, int amount) => new(assets.Require<CurrencyData>($"{CurrencyData.Folder}/{currency}"), amount);

        // Leaves out the number of the chest, which keeps its key when something is added before it.
        string NextGuid()
        {
            if (guids == plan.Chest.Number)
                guids++;
            return GuidOf(guids++);
        }

        string GuidOf(int number) => $"5d1f7a40-93c6-4be2-8f{plan.Number:x2}-6c2b7e9d2b{number:x2}";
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

    private CharacterView MakeRaider(string id) => assets.Require<Template<CharacterView>>($"{CharacterTemplates.Folder}/{id}").Make();

    /// <param name="name">By this name, analytics report which camps the player gets past.</param>
    private SceneObject MakeSquad(string name, Camp camp)
    {
        var squad = new SceneObject(name, new Squad());
        foreach (var (i, raider) in camp.Raiders.Index())
        {
            // Puts the first raiders of the plan into the middle, and the others round them.
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            float radius = 1.35f * MathF.Sqrt(i + .6f);
            AddRaider(squad, raider, sin * radius, cos * radius);
        }
        return squad;
    }

    /// <summary>
    /// Makes the defenders of the court. Those in front stand further from its middle than the reserve, which the table of islands therefore leaves out
    /// first.
    /// </summary>
    private SceneObject MakeGarrison()
    {
        const int ReserveRank = 5;
        const float FrontZ = -4.4f, FrontSpacing = 1.8f, ReserveZ = -2.3f, ReserveSpacing = 1.4f;
        var squad = new SceneObject($"{plan.Scene}_court", new Squad());
        foreach (var (i, raider) in plan.Court.Index())
            AddRaider(squad, raider, (i - (plan.Court.Length - 1) / 2f) * FrontSpacing, FrontZ);
        foreach (var (i, raider) in plan.Reserve.Index())
            AddRaider(squad, raider, (i % ReserveRank - ReserveRank / 2) * ReserveSpacing, ReserveZ + i / ReserveRank * ReserveSpacing);
        return squad;
    }

    private void AddRaider(SceneObject squad, char raider, float x, float z) => squad.Add(MakeRaider(IslandPlan.Raiders[raider]).Object.At(x, 0, z, yaw: 180));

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
