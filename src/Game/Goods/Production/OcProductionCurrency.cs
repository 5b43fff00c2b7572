using Keepshore.Game.Buildings;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Goods.Production;

/// <summary>What a building produces over time, and how fast. With recipes, the active one decides.</summary>
/// <param name="productionData">Production at each level of the building.</param>
public sealed class OcProductionCurrency(params IReadOnlyList<ProductionCurrencyLevelData> productionData)
    : Role<OcProductionCurrency, ProductionCurrencyComponent>
{
    private CurrencyAmount?[] _products = [];
    private OcResourceRecipes? _recipes;

    /// <summary>Where a finished piece starts its way to the pile.</summary>
    public SceneObject? SpawnPointProduct { get; init; }

    /// <summary>Whether a production run is in progress.</summary>
    public bool HasProduceProcess { get; set; }

    public void Construct(GameConfig config)
    {
        _products = [.. productionData.Select(level => config.DeserializeCurrencyAmount(level.Good, level.Amount))];
        _recipes = Object.Get<OcResourceRecipes>();
    }

    /// <summary>Returns the duration of one run in seconds, or 0 when there is nothing to produce.</summary>
    public float ProduceInterval(int level)
        => _recipes is { } recipes ? recipes.ActiveRecipe?.ProduceTime ?? 0 : productionData.AtLevel(level)?.ProduceInterval ?? 0;

    /// <summary>Returns the product of one run, or null when there is nothing to produce.</summary>
    public CurrencyAmount? ProduceValue(int level) => _recipes is { } recipes ? recipes.ActiveRecipe?.RecipeData.OutResources : _products.AtLevel(level);

    public bool HasCurrencyInDataByCurrentLevel(string currencyId) => _products.AtLevel(Entity.Building.Level)?.Id == currencyId;
}

/// <summary>What a building produces in one run, and the duration of a run in seconds.</summary>
public sealed record ProductionCurrencyLevelData(float ProduceInterval, string Good, int Amount);

[Game(25)]
public sealed class ProductionCurrencyComponent : DataComponent<OcProductionCurrency>
{
    /// <summary>Production time accumulated towards the next run, in seconds.</summary>
    public float AccumulatedTime;
}
