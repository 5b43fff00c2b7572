using Keepshore.Content.Clips;
using Keepshore.Content.Effects;
using Keepshore.Content.Levels;
using Keepshore.Content.Models.Buildings;
using Keepshore.Content.Models.Nature;
using Keepshore.Content.Symbols;
using Keepshore.Engine.Animation;
using Keepshore.Engine.Navigation;
using Keepshore.Engine.Triggers;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters.Harvest;
using Keepshore.Game.Construction.Castle;
using Keepshore.Game.Construction.Unlocks;
using Keepshore.Game.Goods.Piles;
using Keepshore.Game.Goods.Workers;
using Keepshore.Game.Inventory;
using Keepshore.Game.Visuals.Clips;

namespace Keepshore.Content.Buildings;

/// <summary>The buildings of the home island, in the order of their numbers, which come first. A new one comes last and has the next number.</summary>
public static class HomeBuildings
{
    private static readonly (float X, float Z)[] StumpPlaces = [(-1.7f, -1), (.1f, -1.2f), (1.7f, -.7f), (-1.2f, .9f), (.5f, .7f), (1.9f, 1.2f)];

    public static readonly IReadOnlyList<BuildingPlan> All =
    [
        new(0x01, Castles.Castle, 0, 4)
        {
            StandsFromStart = true, Zone = new(1.4f, -5.5f), Upgrade = UpgradeMethod.ShownZone, Green = (Greens.Village, new(-7.2f, -.35f, -13)),
            Roles = static castle =>
            [
                new OcCastleExpandMain(), new OcTownHall { ActivateTriggerZone = Spots.Add(castle, "Town", new(7.2f, 2.8f), SymbolBook.House) },
                BuildingCameras.Lookout(castle, front: 4),
            ],
        },
        new(0x02, Homes.Banner, 7, -3)
        {
            StandsFromStart = true, Upgrade = UpgradeMethod.None,
            Roles = static _ => [new OcBuildingCharacterLevel(), new OcUpgradeByCastleLevelUp { ShouldUpgradeEachLevel = true }],
        },
        new(0x03, Homes.House, -7.2f, -19.3f) { Zone = new(3.6f, 1.5f), Roles = Markets.Customers(3, 4, 5, 6, 7, 8) },
        new(0x04, TradeBuildings.Tent, 6, -10)
        {
            Zone = new(4.4f, -7.05f), Pile = Coins(8, 10, 12, 14, 16, 20),
            Roles = static tent => [.. Markets.Tent(tent), OrderBoard.Make(tent)],
        },
        new(0x05, Works.Woodcutter, -16, 6.2f) { Pile = Pile.Of("Wood"), Roles = Employs("WorkerWood", Tags.WestPines, Tags.NorthPines) },
        new(0x06, Works.Blacksmith, 14, 2)
        {
            Zone = new(4.2f, 1.4f),
            Roles = static smith => [new OcCharacterUpgrade { ActivateTriggerZone = Spots.Add(smith, "Lessons", new(-4.6f, -.8f), SymbolBook.Lessons) }],
        },
        // Each pair of numbers is the duration of a run, in seconds, and the maximum stock of the input, for one level of the building. The stock lasts for
        // about a minute, and at first for less: a beginner who stops there by mistake needs his logs for something else.
        new(0x07, Works.Sawmill, -15.7f, -13.9f)
        {
            Zone = new(-2.6f, -7.9f), Pile = Pile.Of("Planks"), PileShift = .9f,
            Roles = static mill =>
            [
                UnderStumps(mill), .. Machines.Converter(mill, Works.Sawmill, ("Wood", 3), ("Planks", 1), (2.5f, 30), (1.8f, 50), (1.3f, 100),
                    (.9f, 200), (.7f, 260), (.5f, 360)),
                new OcProductionResourcesBot(AtDoor(mill, "WorkerWood"), Tags.WestPines) { ShouldDropInConverter = true, FirstLevel = 6 },
                // The blacksmith sharpens his axe.
                new OcSetBotDamageFromBuildingLevel { TargetBuilding = Works.Blacksmith.Id },
                new OcSetBotAllowedResourcesFromBuildingLevel { TargetBuilding = Works.Blacksmith.Id },
            ],
        },
        new(0x08, Army.Spears, 18.6f, -7) { Upgrade = UpgradeMethod.Window, Roles = static barracks => Barracks.Squad(barracks, 6, -.4f) },
        new(0x09, Army.Pier, 0, -23)
        {
            Upgrade = UpgradeMethod.None, BuildCameraTarget = new(0, -10), BuildEffect = Strikes.Surge.Name, Lock = static () => PierLock.Make(),
            Roles = Barracks.Pier,
        },
        new(0x0a, Homes.Clerk, 17.6f, -17.8f) { Zone = new(0, -3.4f), Upgrade = UpgradeMethod.None, Roles = Markets.Clerk },
        new(0x0b, TradeBuildings.Cart, 12.9f, -21.8f) { Zone = new(-1.3f, -3.5f), Upgrade = UpgradeMethod.Window, Roles = GiftPosts.Cart },
        new(0x0c, TradeBuildings.Warehouse, 9, 17.5f)
        {
            Upgrade = UpgradeMethod.None,
            Roles = static warehouse =>
            [
                new OcUnlockByCastleLevelUp(8), new OcWarehouse { ActivateTriggerZone = Spots.Add(warehouse, "Take", new(0, -4), SymbolBook.Bag) },
            ],
        },
        new(0x0d, Works.HirePost, -12.2f, 15) { Upgrade = UpgradeMethod.None, Roles = GiftPosts.HirePost },
        new(0x0e, Army.WeaponRack, -12.4f, -21)
        {
            StandsOnIslands = true, Upgrade = UpgradeMethod.None,
            Roles = static rack =>
            [
                new OcCharacterUpgrade
                {
                    ActivateTriggerZone = Spots.Add(rack, "Gear", new(0, -3), SymbolBook.Blade), FeatureType = EFeatureUnlockType.Equipment,
                },
            ],
        },
        new(0x0f, Gates.East, 28, 3)
        {
            Zone = new(-3.8f, 0), Upgrade = UpgradeMethod.None, ShowsRequirement = true, PlacesToShow = [(new(18, -2), new(19.5f, -3))],
            Roles = BetweenBoulders((.3f, 5.4f, 0), (.6f, 7.8f, 80), (.2f, 10, 40), (.4f, -5.6f, 30), (.7f, -8.2f, 120), (.4f, -10.9f, 60)),
        },
        new(0x10, Gates.North, -1, 28)
        {
            Upgrade = UpgradeMethod.None, ShowsRequirement = true, PlacesToShow = [(new(-2, 18), new(2.2f, 18.8f)), (new(15, 22), new(11.5f, 18.5f))],
            Roles = BetweenBoulders((-5.4f, 0, 0), (-7.8f, -.2f, 70), (-10, .1f, 20), (5.6f, 0, 30), (8, -.2f, 100), (10.3f, .1f, 150)),
        },
        new(0x11, Gates.West, -28, -1)
        {
            Zone = new(3.8f, -.6f), Upgrade = UpgradeMethod.None, ShowsRequirement = true, PlacesToShow = [(new(-18, 0), new(-19, 1))],
            Roles = BetweenBoulders((.1f, 5.6f, 0), (-.3f, 8, 80), (0, 10.2f, 20), (.1f, -5.6f, 30), (-.3f, -8, 150), (0, -10.2f, 100)),
        },
        new(0x12, Stoneworks.Quarry, 41, 4) { Pile = Pile.Of("Stone"), Roles = Employs("WorkerStone", Tags.Boulders) },
        // From level 3 on, which opens the largest recipe, there is room for a whole order.
        new(0x13, Stoneworks.Smithy, 41, 17.2f)
        {
            Pile = new("Iron", 60, 80, 120, 160) { IsFixed = true }, Roles = static smithy => Machines.Workshop(smithy, Stoneworks.Smithy),
        },
        // The five numbers are the seconds until grain grows back, for each level of the farm.
        new(0x14, Foods.Farm, -13.2f, 41.9f)
        {
            Zone = new(-2.4f, -7), Pile = Pile.Of("Grain"),
            Roles = static farm => [.. Employs("WorkerGrain", Tags.Grain)(farm), new OcOverrideInteractiveObjects(12, 10, 8, 6, 5) { Ground = Tags.Grain }],
        },
        new(0x15, Foods.Bakery, -3, 44)
        {
            Zone = new(1.8f, -6.9f), Pile = Pile.Of("Bread"),
            Roles = static bakery => Machines.Converter(bakery, Foods.Bakery, ("Grain", 2), ("Bread", 1), (3, 40), (2.2f, 55), (1.6f, 75),
                (1.2f, 100), (.9f, 140)),
        },
        new(0x16, Foods.Cashier, -7.4f, 56) { Zone = new(-3.3f, 4.7f), Pile = Coins(16, 20, 28), Roles = Markets.Cashier },
        new(0x17, Foods.Counter, 5.3f, 50) { Upgrade = UpgradeMethod.None, Roles = Markets.Counter },
        new(0x18, Homes.BlueHouse, 8, 39) { Zone = new(-3, -3.2f), Roles = Markets.Guests(2, 3, 4, 5, 6, 7) },
        new(0x20, TradeBuildings.Market, -41, -8) { Zone = new(2, -7.4f), Roles = MarketGround.Make },
        new(0x2f, Foods.Carter, -1.8f, 59.6f)
        {
            Zone = new(3.1f, -.9f), Upgrade = UpgradeMethod.None,
            Roles = static house =>
            [
                new OcProductionTransporterBot(AtDoor(house, "Carrier")) { CollectionZones = [Foods.Farm.Id], Intakes = [Foods.Bakery.Id] },
            ],
        },
        new(0x30, Army.Ballista, 38, -9) { StandsOnIslands = true, Upgrade = UpgradeMethod.None, Roles = BallistaPost.Make },
        new(0x31, Army.Militia, 50, -9)
        {
            StandsOnIslands = true, Upgrade = UpgradeMethod.Window, Roles = static yard => Barracks.MilitiaWithDrill(yard, 5.4f, -.4f),
        },
        new(0x32, Army.Archers, 54, 11) { Upgrade = UpgradeMethod.Window, Roles = static barracks => Barracks.Squad(barracks, -6, -.4f) },
        new(0x33, Foods.Tavern, 16, 43)
        {
            Zone = new(2.4f, -4), StandsOnIslands = true, Upgrade = UpgradeMethod.Window, ShowsRequirement = true,
            Roles = static tavern => Barracks.Recruits(tavern, -1.9f, 0),
        },
        new(0x34, Army.Heavies, -41, 8)
        {
            Upgrade = UpgradeMethod.Window, RisesInShow = true, Roles = static barracks => Barracks.Squad(barracks, 6, -.4f),
        },
        // In the middle of the village green.
        new(0x35, Greens.Fountain, -7.2f, -9)
        {
            IsPresent = true, Upgrade = UpgradeMethod.None,
            Roles = static _ => [new OcUnlockByCastleLevelUp(6), new OcUpgradeByCastleLevelUp { RequiredLevel = 20 }],
        },
        // A fisherman works beside the trap. The numbers are the seconds until a fish swims into it, for each level.
        new(0x36, Foods.Weir, -50.2f, -11.3f)
        {
            Zone = new(1.7f, -5.4f), Pile = Pile.Of("Fish"),
            Roles = static weir =>
            [
                new OcUnlockByCastleLevelUp(11), .. Employs("WorkerFish", Tags.Shoals)(weir), .. Machines.Source(weir, Foods.Weir, "Fish", 12, 10, 8, 6, 5),
            ],
        },
    ];

    private static Pile Coins(params float[] sizes) => new("RegularCoins", sizes);

    /// <summary>Employs one worker who gathers for the building's pile. KeepsData.csv says what, and how fast at each level.</summary>
    /// <param name="grounds">Tags of the places where the worker gathers, in order of preference.</param>
    private static Func<SceneObject, Component[]> Employs(string worker, params string[] grounds)
        => house =>
        [
            new OcProductionResourcesBot(AtDoor(house, worker), grounds), new OcSetBotDamageFromBuildingLevel(),
            new OcSetBotAllowedResourcesFromBuildingLevel(),
        ];

    /// <summary>Puts the worker's place in front of the house, where no roof hides him.</summary>
    private static CharacterSpawnData AtDoor(SceneObject house, string worker) => new(worker, Markets.AddPlace(house, new Vector3(.2f, 0, -2.4f)));

    /// <summary>Puts stumps on the site, which the hero has to clear first.</summary>
    private static OcUnlockBuildingByDestroyResources UnderStumps(SceneObject site)
    {
        var stumps = new List<CollectedResource>();
        foreach (var (i, (x, z)) in StumpPlaces.Index())
        {
            var stump = site.Add(Harvest.Stump($"0b0e6f0c-6f0e-4a53-9a52-3a2f5c1d1b0{i}").At(x, 0, z));
            stumps.Add(stump.Require<CollectedResource>());
        }
        var plants = site.Add(new SceneObject("Undergrowth", new Animator(ThingMotions.Undergrowth)));
        plants.Add(new SceneObject(ThingClips.Look, new Model(Plants.Undergrowth)));
        return new OcUnlockBuildingByDestroyResources(stumps)
        {
            hiddenDuringConstructionRoot = plants,
            lightingCuttingAreaOvroAnimator = site.Add(Celebrations.MakeLight(radius: 3.4f)).Require<OvroAnimator>(),
        };
    }

    /// <summary>Blocks the beach on both sides of a gate with boulders until the gate is open.</summary>
    /// <param name="places">Those of one side first, then as many of the other side.</param>
    private static Func<SceneObject, Component[]> BetweenBoulders(params (float X, float Z, float Yaw)[] places) => gate =>
    {
        var boulders = new List<SceneObject>();
        foreach (var (x, z, yaw) in places)
            boulders.Add(gate.Add(new SceneObject("Boulder", new Model(Rocks.Boulder) { CastsShadow = true }).At(x, 0, z, yaw)));
        // Each side is one straight obstacle that begins within the barrier: between two bodies, the hero would be caught.
        foreach (var side in places.Chunk(places.Length / 2))
        {
            var (first, last) = (new Vector3(side[0].X, 0, side[0].Z) / 2, new Vector3(side[^1].X, 2, side[^1].Z));
            var (min, max) = (Vector3.Min(first, last), Vector3.Max(first, last));
            boulders.Add(gate.Add(new SceneObject("Row", new Obstacle(new Shape((min + max) / 2, (max - min) / 2, Radius: 1)))));
        }
        return [new OcResourcesDestroyByLevelUp { ResourcesDestroyByLevel = new Dictionary<int, IReadOnlyList<SceneObject>> { [1] = boulders } }];
    };
}
