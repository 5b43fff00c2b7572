using Keepshore.Content.Models.Buildings;
using Keepshore.Content.Models.Goods;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Economy.Stocks;
using Keepshore.Game.Goods.Customers;
using Keepshore.Game.Goods.Piles;
using Keepshore.Game.Goods.Trade;
using Keepshore.Game.Goods.Workers;

namespace Keepshore.Content.Buildings;

/// <summary>The stalls where customers buy and pay, and the houses of customers and sellers.</summary>
public static class Markets
{
    /// <summary>Side of the zone where the hero brings goods and serves, in metres.</summary>
    private const float ServeZoneSize = 2.3f;

    /// <summary>Distance between two customers in a queue, in metres.</summary>
    private const float QueueSpacing = 1.05f;

    private static readonly string[] Buyers = ["Villager", "Sailor", "Merchant"];

    /// <summary>Goods that the tent can sell, in the order of the table's columns.</summary>
    public static readonly IReadOnlyList<string> TentGoods = ["Wood", "Fish"];

    /// <summary>Goods that the counter can sell.</summary>
    public static readonly IReadOnlyList<string> CounterGoods = ["Bread", "Fish"];

    /// <summary>Position of each of the tent's goods along the counter, where nobody stands in front of them.</summary>
    private static readonly float[] CounterPositions = [-.8f, .4f];

    /// <summary>Makes the role of the tent. Each good has its place on the counter. Customers queue on the left, and leave their coins on the right.</summary>
    public static Component[] Tent(SceneObject tent)
    {
        var stock = new Stock();
        OcTradeTent role = null!;
        foreach (var (group, good) in TentGoods.Index())
        {
            var goods = new StockFormation { Stock = stock, Shows = id => role.Find(id)?.CurrencyGroup == group };
            tent.Add(Pile.LayOut(goods, Pieces.Of(good), new Vector2(1, .68f), places: 12, scale: .72f).At(CounterPositions[group], .02f, -1.7f));
        }
        var counter = AddPlace(tent, new Vector3(-.7f, .4f, -1.7f));
        var zone = AddServeZone(tent, new Vector2(-1.9f, -3.4f), stock, counter, [.. TentGoods]);
        role = new OcTradeTent
        {
            Stock = stock,
            CollectTriggerZone = zone,
            CollectDropPoint = counter,
            TradeTriggerZonePlayerLeader = zone,
            TradeTriggerZonePlayer = Spots.Put(tent, "Sellers", new Vector2(-2.8f, -3), Spots.ShapeOver(new Vector2(1.6f)),
                new TriggerZone { stopToActivate = false, ActivateTag = Tags.Seller }),
            PlayerActivateTriggerZone = Spots.AddNear(tent, "Near", new Vector2(11)),
            CollectionZone = tent.Require<OcCollectionZone>(),
            LevelData = [AddQueue(tent, new Vector2(-3.75f, -2.4f), new Vector2(-.4f, .97f) * QueueSpacing, sellPoint: new Vector2(-2.8f, -3))],
            UiBuildingMarketCapacityView = MarketSigns.Stock(tent),
            IconStand = MarketSigns.Wanted(tent, "Wood", new Vector3(CounterPositions[0], 1.4f, -1.8f)),
        };
        zone.CanvasTriggerZone!.Stay = (ZoneSigns.AddStay(zone.Object), () => role.NeedsHero && stock.Total > 0);
        return [role];
    }

    /// <summary>Makes the role of a counter without a queue. Customers stand round it and pay at the cashier.</summary>
    public static Component[] Counter(SceneObject building)
    {
        var stock = new Stock();
        // All lie side by side, since loaves and fish differ in height.
        building.Add(Pile.LayOut(new StockFormation { Stock = stock }, Pieces.Loaf, new Vector2(4.3f, .72f), places: 24, scale: .6f).At(0, .76f, -.3f));
        var counter = AddPlace(building, new Vector3(0, .9f, -.3f));
        var zone = AddServeZone(building, new Vector2(0, -3), stock, counter, [.. CounterGoods]);
        return
        [
            new OcCounter
            {
                Stock = stock,
                CollectTriggerZone = zone,
                CollectDropPoint = counter,
                PlayerActivateTriggerZone = Spots.AddNear(building, "Near", new Vector2(10)),
                BotsPoints = AddPlaces(building, "Customers", new(-3.1f, -.9f), new(3.1f, -.9f), new(-3.1f, .4f), new(3.1f, .4f), new(-2.1f, -2.1f),
                    new(2.1f, -2.1f)),
                UiBuildingMarketCapacityView = MarketSigns.Stock(building),
                IconStand = MarketSigns.Wanted(building, "Bread", new Vector3(0, 1.9f, -.9f)),
            },
        ];
    }

    /// <summary>Makes the roles of the cashier. Each level opens another queue, with a clerk of its own.</summary>
    public static Component[] Cashier(SceneObject building)
    {
        const float RowSpacing = 1.2f;
        OcTradeTentLevelData[] queues = [.. Enumerable.Range(0, Foods.Cashier.Levels).Select(i => -1.9f - i * RowSpacing)
            .Select(z => AddQueue(building, new Vector2(2.7f, z), new Vector2(QueueSpacing, 0), sellPoint: new Vector2(1.4f, z)))];
        return
        [
            new OcCashier { CollectionZone = building.Require<OcCollectionZone>(), LevelData = queues },
            new OcProductionSellerBot([.. queues.Select(static queue => new CharacterSpawnData("Clerk", queue.SellPoint))]) { Cashiers = [Foods.Cashier.Id] },
        ];
    }

    /// <summary>Makes the role of the building that employs a seller for the tent.</summary>
    public static Component[] Clerk(SceneObject building)
        =>
        [
            new OcProductionSellerBot(new CharacterSpawnData("Clerk", AddPlace(building, new Vector3(-2.5f, 0, .5f))))
            {
                TradeTents = [TradeBuildings.Tent.Id],
            },
        ];

    /// <summary>Makes the roles of a house whose inhabitants buy at the tent.</summary>
    /// <param name="counts">Number of customers who live there at each level.</param>
    public static Func<SceneObject, Component[]> Customers(params IReadOnlyList<int> counts) => house =>
    [
        new OcProductionTraderBot(PlaceInhabitants(house, new(-2.6f, -2.9f), counts, Buyers)) { TradeTents = [TradeBuildings.Tent.Id] },
        new OcSetBotPurchaseMultFromBuildingLevel(),
    ];

    /// <summary>Makes the roles of a house whose inhabitants take goods from the counter and pay at the cashier.</summary>
    /// <inheritdoc cref="Customers"/>
    public static Func<SceneObject, Component[]> Guests(params IReadOnlyList<int> counts) => house =>
    [
        new OcProductionCounterTraderBot(PlaceInhabitants(house, new(2.7f, 1.6f), counts, "Guest"))
        {
            Counters = [Foods.Counter.Id], Cashiers = [Foods.Cashier.Id],
        },
        new OcSetBotPurchaseMultFromBuildingLevel(),
    ];

    /// <summary>Gives each inhabitant a place before or beside the house, where he hides no mark, and the house doesn't hide him.</summary>
    /// <param name="first">The place of the first one, relative to the building's middle.</param>
    private static CharacterSpawnLevelData[] PlaceInhabitants(SceneObject house, Vector2 first, IReadOnlyList<int> counts, params string[] kinds)
    {
        var all = new CharacterSpawnData[counts.Max()];
        for (int i = 0; i < all.Length; i++)
            all[i] = new CharacterSpawnData(kinds[i % kinds.Length], AddPlace(house, new Vector3(first.X + i % 3 * 1.1f, 0, first.Y - i / 3 * 1.5f)));
        return [.. counts.Select(count => new CharacterSpawnLevelData(all[..count]))];
    }

    private static OcTradeTentLevelData AddQueue(SceneObject building, Vector2 head, Vector2 step, Vector2 sellPoint)
    {
        const int Places = 8;
        var queue = AddPlaces(building, "Queue", [.. Enumerable.Range(0, Places).Select(i => head + i * step)]);
        return new OcTradeTentLevelData(queue, AddPlace(building, new Vector3(sellPoint.X, 0, sellPoint.Y)),
            MarketSigns.Customer(queue.Object.Children[0], height: 2.8f));
    }

    private static CharacterFormation AddPlaces(SceneObject building, string name, params IReadOnlyList<Vector2> places)
    {
        var formation = building.Add(new SceneObject(name, new CharacterFormation()));
        foreach (var place in places)
            AddPlace(formation, new Vector3(place.X, 0, place.Y));
        return formation.Require<CharacterFormation>();
    }

    internal static SceneObject AddPlace(SceneObject parent, Vector3 at) => parent.Add(new SceneObject("Place").At(at));

    private static TriggerZone AddServeZone(SceneObject building, Vector2 at, Stock stock, SceneObject counter, params IReadOnlyList<string> goods)
    {
        var zone = Spots.AddTaking(building, "Serve", at, GroundMarks.Serve(ServeZoneSize), ServeZoneSize, Delays.Stall, isRound: true);
        zone.Object.Add(new StockIntake(stock, goods) { Stand = counter });
        return zone;
    }
}
