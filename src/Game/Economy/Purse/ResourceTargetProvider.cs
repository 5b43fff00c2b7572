using System.Diagnostics.CodeAnalysis;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Exchange;
using Keepshore.Game.Economy.Harvest;
using Keepshore.Game.Economy.Orders;
using Keepshore.Game.Economy.Piles;
using Keepshore.Game.Economy.Production;
using Keepshore.Game.Economy.Stocks;
using Keepshore.Game.Ecs;

namespace Keepshore.Game.Economy.Purse;

/// <summary>Finds the places where the hero can get a currency or deliver goods. "Nearest" means nearest to him.</summary>
public interface IResourceTargetProvider
{
    /// <summary>Finds the first currency that can't be gathered or produced here but is sold by the market.</summary>
    /// <param name="target">Where the currency is sold.</param>
    bool HasNotAvailableResources(IReadOnlyList<CurrencyAmount> amounts, [NotNullWhen(true)] out CurrencyData? currency,
        [NotNullWhen(true)] out SceneObject? target);

    /// <summary>Returns the nearest building that produces the currency.</summary>
    OcProductionCurrency? GetProductionCurrenciesBuildings(string currencyId);

    /// <summary>Returns the market, or null until it is built.</summary>
    CurrenciesExchangeComponent? GetResourcesDisposeBuilding(out int level);

    /// <param name="current">Where the player is being led. He stays in the same wood until another one is clearly nearer.</param>
    CollectedResource? GetNearestMiningResourceByType(string currencyId, SceneObject? current = null);

    /// <summary>Returns the place where the hero picks up a good at the nearest building that produces it.</summary>
    SceneObject? GetTargetBuildingArrowTransformRoot(string currencyId);

    /// <summary>Returns the place where the hero picks up the product of a building.</summary>
    SceneObject? GetTargetPointIndicatorForProductionCurrencyBuilding(GameEntity entity);

    /// <summary>Returns the place where the hero delivers, pays or sells goods at a building, or null when it accepts none.</summary>
    SceneObject? GetSpendPoint(GameEntity entity);

    /// <summary>
    /// Returns where the hero has to go first to get a currency: to a pile of it, to a resource that yields it, to a building that
    /// produces it, or for coins to the board of orders. If the inputs of that building are missing, he has to get them first.
    /// </summary>
    /// <param name="missing">Units that he needs. A pile with only a few of them has to grow first.</param>
    /// <param name="current">Where the player is being led. He is sent to another place only if that is clearly better.</param>
    SceneObject? GetFirstStep(string currencyId, long missing = 0, SceneObject? current = null);

    /// <summary>
    /// Returns where the hero has to go first so that a building produces something: to a source of its missing input, to the
    /// building to deliver it, or to its pile to wait.
    /// </summary>
    /// <inheritdoc cref="GetFirstStep(string, long, SceneObject)" path="/param[@name='current']"/>
    SceneObject? GetFirstStep(GameEntity maker, SceneObject? current = null);
}

/// <inheritdoc cref="IResourceTargetProvider"/>
public sealed class ResourceTargetProvider(
    ICharactersController characters, ICurrencyController purse, IBuildingsProvider buildings, IRecipesService recipes,
    ICollectedResourceController resources, Lazy<SpareGoods> spare, GameConfig gameConfig)
    : IResourceTargetProvider
{
    /// <summary>Factor by which another place has to be nearer, or to have more, before the player is sent there instead.</summary>
    private const int ClearlyBetter = 2;

    /// <summary>Maximum distance between two things that the hero gathers at one place, such as the trees of a wood, in metres.</summary>
    private const float WoodSize = 12;

    /// <summary>
    /// Buildings on the current path of the search, which must not lead to them again: tables from a remote source may define two
    /// goods that are made from each other, and the search would then never end.
    /// </summary>
    private readonly HashSet<GameEntity> _path = [];

    private Vector3 HeroPosition => characters.PlayerMain?.Transform.Position ?? default;

    public bool HasNotAvailableResources(
        IReadOnlyList<CurrencyAmount> amounts, [NotNullWhen(true)] out CurrencyData? currency, [NotNullWhen(true)] out SceneObject? target)
    {
        (currency, target) = (null, null);
        if (GetResourcesDisposeBuilding(out int level) is not { } market)
            return false;
        foreach (var amount in amounts)
        {
            if (amount.Currency is not { Id: not GameConfig.REGULAR_COINS } wanted || !IsOnlySold(wanted.Id, level))
                continue;
            (currency, target) = (wanted, market.triggerZone.Object);
            return true;
        }
        return false;
    }

    public OcProductionCurrency? GetProductionCurrenciesBuildings(string currencyId)
    {
        OcProductionCurrency? nearest = null;
        float minDistance = float.MaxValue;
        foreach (var entity in buildings.GetProductionCurrencies())
        {
            if (!entity.HasBuildingView || entity.Building is not { Level: > 0 } building || !Makes(entity, currencyId))
                continue;
            float distance = Vector3.DistanceSquared(building.Transform.Position, HeroPosition);
            if (distance < minDistance)
                (nearest, minDistance) = (entity.ProductionCurrency.Data, distance);
        }
        return nearest;
    }

    public CurrenciesExchangeComponent? GetResourcesDisposeBuilding(out int level)
    {
        var market = buildings.GetCurrenciesExchange();
        level = market?.Building.Level ?? 0;
        return level > 0 ? market!.CurrenciesExchange : null;
    }

    public CollectedResource? GetNearestMiningResourceByType(string currencyId, SceneObject? current = null)
    {
        if (characters.PlayerMain is not { } hero)
            return null;
        var nearest = resources.GetNearestMiningResourceByType(HeroPosition, currencyId, hero);
        if (nearest is null || current?.Get<CollectedResource>() is not { } last || last.CollectedCurrency?.Id != currencyId)
            return nearest;
        if (IsInWood(nearest))
            return last.CanCollect || !nearest.CanCollect ? last : nearest;
        // Others may use up what he is on his way to, and he then finds more beside it.
        var rest = resources.GetNearestMiningResourceByType(last.Transform.Position, currencyId, hero);
        return rest is { CanCollect: true } && IsInWood(rest) && DistanceTo(rest) < ClearlyBetter * DistanceTo(nearest) ? rest : nearest;

        bool IsInWood(CollectedResource thing) => Vector3.Distance(thing.Transform.Position, last.Transform.Position) < WoodSize;
    }

    public SceneObject? GetTargetBuildingArrowTransformRoot(string currencyId)
        => GetProductionCurrenciesBuildings(currencyId) is { } producer ? GetTargetPointIndicatorForProductionCurrencyBuilding(producer.Entity) : null;

    public SceneObject? GetTargetPointIndicatorForProductionCurrencyBuilding(GameEntity entity)
        => entity.HasBuildingCollectionZone ? entity.BuildingCollectionZone.Data.CollectTriggerZone.Object : null;

    public SceneObject? GetSpendPoint(GameEntity entity)
    {
        if (entity.HasResourceRecipes)
            return entity.Building.Object.Get<RecipeDesk>()?.Zone.Object;
        if (entity.HasTradeTent)
            return entity.TradeTent.Data.CollectTriggerZone.Object;
        if (entity.HasCounter)
            return entity.Counter.Data.CollectTriggerZone.Object;
        if (entity.HasResourceConverter)
            return entity.ResourceConverter.Data.DropTriggerZone.Object;
        if (!entity.HasResourcesDispose)
            return null;
        var market = entity.ResourcesDispose.Data;
        return (market.dropTriggerZone.Object.IsActiveInScene ? market.dropTriggerZone : market.activateUiTriggerZone).Object;
    }

    public SceneObject? GetFirstStep(string currencyId, long missing = 0, SceneObject? current = null)
    {
        // Number of trees or boulders that take longer to gather than any way to a pile.
        const int ManyThings = 5;
        // Distance at which the hero sees trees or boulders beside him, in metres.
        const float Beside = 8;
        bool isCoins = currencyId == GameConfig.REGULAR_COINS;
        var thing = isCoins ? null : GetNearestMiningResourceByType(currencyId, current);
        long few = thing?.CollectedCurrency is { } yield ? ManyThings * yield.Amount : long.MaxValue;
        // For a building that lacks an input, he brings more than a few units.
        long enough = missing > 0 || thing is null ? Math.Min(missing, few) : few;
        var pile = FindPile(currencyId, enough, thing, current);
        if (isCoins && FindBoard(pile, missing, current) is { } board)
            return board;
        bool canSoonGather = thing is not null && missing > 0 && missing <= few && WayTo(thing, current) < Beside;
        // He doesn't walk far for what he can soon gather beside him.
        if (pile is not null && !(canSoonGather && WayTo(pile.CollectTriggerZone, current) > 2 * Beside))
            return pile.CollectTriggerZone.Object;
        if (thing is not null)
            return thing.Object;
        // Coins are earned at the trade tent.
        var maker = isCoins ? buildings.GetTradeTent() : GetProductionCurrenciesBuildings(currencyId)?.Entity;
        return maker is { Building.Level: > 0 } ? GetFirstStep(maker, current) : null;
    }

    public SceneObject? GetFirstStep(GameEntity maker, SceneObject? current = null)
    {
        if (!_path.Add(maker))
            return null;
        try
        {
            bool isAtWork = maker.HasResourceConverter && maker.ResourceConverter.Data.HasInputs;
            return (FindMissingInput(maker) is { } input ? GetFirstStep(input, current: current) : null)
                ?? (isAtWork ? null : GetSpendPoint(maker)) ?? GetTargetPointIndicatorForProductionCurrencyBuilding(maker);
        }
        finally
        {
            _path.Remove(maker);
        }
    }

    /// <summary>Returns the largest pile of a currency among those that are worth the way: they have enough of it, or are well filled.</summary>
    /// <param name="thing">What he could gather instead.</param>
    private OcCollectionZone? FindPile(string currencyId, long enough, CollectedResource? thing, SceneObject? current)
    {
        // As a share of the pile's capacity.
        const float WellFilled = .25f;
        int favourOfThing = thing is { CanCollect: true } ? FavourOf(thing, current) : 1;
        var (best, most) = ((OcCollectionZone?)null, 0f);
        foreach (var entity in buildings.GetCollectionZones())
        {
            var pile = entity.BuildingCollectionZone.Data;
            long units = pile.Stock[currencyId];
            float worth = (float)units * FavourOf(pile.CollectTriggerZone, current) / favourOfThing;
            if (worth > most && (worth >= enough || worth >= WellFilled * (units + pile.Stock.Room(currencyId))))
                (best, most) = (pile, worth);
        }
        return best;
    }

    /// <summary>Returns the mark of the board of orders if an order pays more now than lies on a pile of coins, unless that is all he is missing.</summary>
    private SceneObject? FindBoard(OcCollectionZone? pile, long missing, SceneObject? current)
    {
        if (buildings.GetTradeTent() is not { Building: { Level: > 0 } tent } || tent.Object.Get<OcMarketOrders>()?.ActivateTriggerZone is not { } board)
            return null;
        long pay = spare.Value.GetOrderPay(), lying = pile?.Stock[GameConfig.REGULAR_COINS] ?? 0;
        bool isPileBetter = pile is not null
            && (lying >= missing || lying * FavourOf(pile.CollectTriggerZone, current) >= pay * FavourOf(board, current));
        return pay > 0 && !isPileBetter ? board.Object : null;
    }

    private float DistanceTo(ISceneItem item) => Vector3.Distance(item.Object.Transform.Position, HeroPosition);

    /// <summary>Returns the distance to a place, which counts less if the player is already being led there.</summary>
    private float WayTo(ISceneItem item, SceneObject? current) => DistanceTo(item) / FavourOf(item, current);

    private static int FavourOf(ISceneItem item, SceneObject? current) => item.Object == current ? ClearlyBetter : 1;

    /// <summary>Returns a good that a building needs and the hero has too little of.</summary>
    private string? FindMissingInput(GameEntity maker)
    {
        // Customers ask for the first good of the tent when nothing is in stock. With less than that, none of them can be served.
        if (maker.HasTradeTent)
        {
            var tent = maker.TradeTent.Data;
            if (tent.Goods is not [{ Currency.Id: var wish }, ..])
                return null;
            long stored = tent.Stock[wish], asked = tent.Stock.GetShortage(wish);
            // With a clerk, the tent sells what it has without him, and leaves him what his goal needs. So he goes there only with something to spare.
            long needed = tent.NeedsHero ? Math.Max(1, stored + asked)
                : purse.GetAmount(wish) - spare.Value.GetSpare(tent, wish) + stored + Math.Max(1, asked);
            return IsMissing(tent.Stock, wish, needed) ? wish : null;
        }
        return maker.HasResourceConverter && maker.ResourceConverter.Data is { } converter
            ? converter.ConvertData.FirstOrDefault(input => IsMissing(converter.Stock, input.Good, input.Required))?.Good
            : null;
    }

    private bool IsMissing(Stock stock, string good, long units)
        => gameConfig.GetCurrencyData(good) is { } currency && stock[good] + purse.GetAmount(good) + characters.GetStackAmount(currency) < units;

    private bool Makes(GameEntity entity, string currencyId)
        => entity.HasResourceRecipes ? recipes.GetAllOutResFromAvailable(entity).Contains(currencyId)
            : entity.ProductionCurrency.Data.HasCurrencyInDataByCurrentLevel(currencyId);

    private bool IsOnlySold(string currencyId, int level)
        => gameConfig.GetConvertersTableData().AvailableForBuy(currencyId, level) && GetNearestMiningResourceByType(currencyId) is null
            && GetProductionCurrenciesBuildings(currencyId) is null;
}
