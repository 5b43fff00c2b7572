using System.Diagnostics.CodeAnalysis;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Harvest;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Ecs;
using Keepshore.Game.Goods.Exchange;
using Keepshore.Game.Goods.Production;

namespace Keepshore.Game.Goods.Piles;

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

    /// <summary>Returns the place where the hero gets a good at the nearest building that produces it.</summary>
    SceneObject? GetTargetBuildingArrowTransformRoot(string currencyId);

    /// <summary>Returns the place where the hero orders the product of a building, or else where he takes it from the pile.</summary>
    SceneObject? GetTargetPointIndicatorForProductionCurrencyBuilding(GameEntity entity);

    /// <summary>
    /// Returns the place where the hero gets the product of a building, as above. While its pile is empty and it has nothing to work with, that is where he
    /// brings what it needs.
    /// </summary>
    SceneObject? GetPlaceForProduct(GameEntity entity);

    /// <summary>Returns the place where the hero delivers, pays or sells goods at a building, or null when it accepts none.</summary>
    SceneObject? GetSpendPoint(GameEntity entity);
}

/// <inheritdoc cref="IResourceTargetProvider"/>
public sealed class ResourceTargetProvider(
    ICharactersController characters, IBuildingsProvider buildings, IRecipesService recipes, ICollectedResourceController resources, GameConfig gameConfig)
    : IResourceTargetProvider
{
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
        => GetProductionCurrenciesBuildings(currencyId) is { } producer ? GetPlaceForProduct(producer.Entity) : null;

    public SceneObject? GetTargetPointIndicatorForProductionCurrencyBuilding(GameEntity entity)
        => entity.HasResourceRecipes ? entity.Building.Object.Get<RecipeDesk>()?.Zone.Object
            : entity.HasBuildingCollectionZone ? entity.BuildingCollectionZone.Data.CollectTriggerZone.Object : null;

    public SceneObject? GetPlaceForProduct(GameEntity entity)
    {
        bool isIdle = entity is { HasBuildingCollectionZone: true, BuildingCollectionZone.Data.Stock.Total: 0 }
            && !(entity.HasResourceConverter && entity.ResourceConverter.Data.HasInputs);
        return (isIdle ? GetSpendPoint(entity) : null) ?? GetTargetPointIndicatorForProductionCurrencyBuilding(entity);
    }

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

    private bool Makes(GameEntity entity, string currencyId)
        => entity.HasResourceRecipes ? recipes.GetAllOutResFromAvailable(entity).Contains(currencyId)
            : entity.ProductionCurrency.Data.HasCurrencyInDataByCurrentLevel(currencyId);

    private bool IsOnlySold(string currencyId, int level)
        => gameConfig.GetConvertersTableData().AvailableForBuy(currencyId, level) && GetNearestMiningResourceByType(currencyId) is null
            && GetProductionCurrenciesBuildings(currencyId) is null;
}
