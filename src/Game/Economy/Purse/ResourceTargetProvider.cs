using System.Diagnostics.CodeAnalysis;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Exchange;
using Keepshore.Game.Economy.Harvest;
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

    CollectedResource? GetNearestMiningResourceByType(string currencyId);

    /// <summary>Returns the place where the hero picks up a good at the nearest building that produces it.</summary>
    SceneObject? GetTargetBuildingArrowTransformRoot(string currencyId);

    /// <summary>Returns the place where the hero picks up the product of a building.</summary>
    SceneObject? GetTargetPointIndicatorForProductionCurrencyBuilding(GameEntity entity);

    /// <summary>Returns the place where the hero delivers, pays or sells goods at a building, or null when it accepts none.</summary>
    SceneObject? GetSpendPoint(GameEntity entity);

    /// <summary>
    /// Returns where the hero has to go first to get a currency: to a pile of it, to a resource that yields it, or to a building
    /// that produces it. If the inputs of that building are missing, he has to get them first.
    /// </summary>
    /// <param name="missing">Units that he needs. A pile with only a few of them has to grow first.</param>
    SceneObject? GetFirstStep(string currencyId, long missing = 0);

    /// <summary>
    /// Returns where the hero has to go first so that a building produces something: to a source of its missing input, to the
    /// building to deliver it, or to its pile to wait.
    /// </summary>
    SceneObject? GetFirstStep(GameEntity maker);
}

/// <inheritdoc cref="IResourceTargetProvider"/>
public sealed class ResourceTargetProvider(
    ICharactersController characters, ICurrencyController purse, IBuildingsProvider buildings, IRecipesService recipes,
    ICollectedResourceController resources, Lazy<SpareGoods> spare, GameConfig gameConfig)
    : IResourceTargetProvider
{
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

    public CollectedResource? GetNearestMiningResourceByType(string currencyId)
        => characters.PlayerMain is { } hero ? resources.GetNearestMiningResourceByType(HeroPosition, currencyId, hero) : null;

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

    public SceneObject? GetFirstStep(string currencyId, long missing = 0)
    {
        // Number of trees or boulders that take longer to gather than any way to a pile.
        const int ManyThings = 5;
        // Distance at which the hero sees trees or boulders beside him, in metres.
        const float Beside = 8;
        var thing = currencyId == GameConfig.REGULAR_COINS ? null : GetNearestMiningResourceByType(currencyId);
        long few = thing?.CollectedCurrency is { } yield ? ManyThings * yield.Amount : long.MaxValue;
        var pile = FindPile(currencyId, enough: Math.Min(missing, few));
        bool canSoonGather = thing is not null && missing > 0 && missing <= few && DistanceTo(thing) < Beside;
        // He doesn't walk far for what he can soon gather beside him.
        if (pile is not null && !(canSoonGather && DistanceTo(pile.CollectTriggerZone) > 2 * Beside))
            return pile.CollectTriggerZone.Object;
        if (thing is not null)
            return thing.Object;
        // Coins are earned at the trade tent.
        var maker = currencyId == GameConfig.REGULAR_COINS ? buildings.GetTradeTent() : GetProductionCurrenciesBuildings(currencyId)?.Entity;
        return maker is { Building.Level: > 0 } ? GetFirstStep(maker) : null;
    }

    public SceneObject? GetFirstStep(GameEntity maker)
    {
        if (!_path.Add(maker))
            return null;
        try
        {
            bool isAtWork = maker.HasResourceConverter && maker.ResourceConverter.Data.HasInputs;
            return (FindMissingInput(maker) is { } input ? GetFirstStep(input) : null)
                ?? (isAtWork ? null : GetSpendPoint(maker)) ?? GetTargetPointIndicatorForProductionCurrencyBuilding(maker);
        }
        finally
        {
            _path.Remove(maker);
        }
    }

    /// <summary>Returns the largest pile of a currency among those that are worth the way: they have enough of it, or are well filled.</summary>
    private OcCollectionZone? FindPile(string currencyId, long enough)
    {
        // As a share of the pile's capacity.
        const float WellFilled = .25f;
        OcCollectionZone? largest = null;
        foreach (var entity in buildings.GetCollectionZones())
        {
            var pile = entity.BuildingCollectionZone.Data;
            long units = pile.Stock[currencyId];
            if (units > (largest?.Stock[currencyId] ?? 0) && (units >= enough || units >= WellFilled * (units + pile.Stock.Room(currencyId))))
                largest = pile;
        }
        return largest;
    }

    private float DistanceTo(ISceneItem item) => Vector3.Distance(item.Object.Transform.Position, HeroPosition);

    /// <summary>Returns a good that a building needs and the hero has too little of.</summary>
    private string? FindMissingInput(GameEntity maker)
    {
        // Customers ask for the first good of the tent when nothing is in stock. With less than that, none of them can be served.
        if (maker.HasTradeTent)
        {
            var tent = maker.TradeTent.Data;
            if (tent.Goods is not [{ Currency.Id: var wish }, ..])
                return null;
            // With a clerk, the tent leaves him what his goal needs.
            long kept = tent.NeedsHero ? 0 : purse.GetAmount(wish) - spare.Value.GetSpare(tent, wish);
            return IsMissing(tent.Stock, wish, kept + Math.Max(1, tent.Stock[wish] + tent.Stock.GetShortage(wish))) ? wish : null;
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
