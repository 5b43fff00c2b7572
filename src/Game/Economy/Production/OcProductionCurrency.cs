using Keepshore.Engine.Objects;
using Keepshore.Engine.Triggers;
using Keepshore.Game.Buildings;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Economy.Production;

/// <summary>Makes goods as time goes by. A building that works by recipes makes what its recipe says.</summary>
/// <param name="productionData">For each level of the building.</param>
public sealed class OcProductionCurrency(params IReadOnlyList<ProductionCurrencyLevelData> productionData) : Role<OcProductionCurrency, ProductionCurrencyComponent>
{
    private CurrencyAmount?[] _values = [];
    private OcResourceRecipes? _recipes;

    /// <summary>Where a made piece begins its way to the pile.</summary>
    public SceneObject? SpawnPointProduct { get; init; }

    /// <summary>A run has begun and not ended.</summary>
    public bool HasProduceProcess { get; set; }

    public void Construct(GameConfig config)
    {
        _values = [.. productionData.Select(level => config.DeserializeCurrencyAmount(level.Good, level.Amount))];
        _recipes = Object.Get<OcResourceRecipes>();
    }

    /// <summary>Seconds of one run; 0 when there is nothing to make.</summary>
    public float ProduceInterval(int level) => _recipes is { } recipes ? recipes.ActiveRecipe?.ProduceTime ?? 0 : productionData.AtLevel(level)?.ProduceInterval ?? 0;

    /// <summary>What one run makes; none when there is nothing to make.</summary>
    public CurrencyAmount? ProduceValue(int level) => _recipes is { } recipes ? recipes.ActiveRecipe?.RecipeData.OutResources : _values.AtLevel(level);

    public bool HasCurrencyInDataByCurrentLevel(string currencyId) => _values.AtLevel(Entity.BuildingView.BuildingView.Level)?.Id == currencyId;
}

/// <summary>What a building makes in so many seconds.</summary>
public sealed record ProductionCurrencyLevelData(float ProduceInterval, string Good, int Amount);

[Game(25)]
public sealed class ProductionCurrencyComponent : DataComponent<OcProductionCurrency>
{
    /// <summary>Seconds gathered towards the next piece.</summary>
    public float AccumulatedTime;
    public Collider? Collider;
}
