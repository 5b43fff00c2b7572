using Keepshore.Game.Data;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Goods.Production;

/// <summary>Holds the recipe on which a building is working.</summary>
public sealed class OcResourceRecipes : Role<OcResourceRecipes, ResourceRecipesComponent>
{
    private readonly Subject<ActiveRecipeData?> _onChange = new();

    /// <summary>The recipe in progress. It was paid for when it started.</summary>
    public ActiveRecipeData? ActiveRecipe { get; private set; }

    /// <summary>Emits when a recipe starts, has made something, or ends.</summary>
    public Observable<ActiveRecipeData?> OnChange => _onChange;

    public void SetActiveRecipe(ActiveRecipeData? activeRecipe)
    {
        ActiveRecipe = activeRecipe;
        _onChange.OnNext(activeRecipe);
    }

    /// <summary>Counts one run and returns its product. The last run ends the recipe.</summary>
    public CurrencyAmount? CompleteRun()
    {
        if (ActiveRecipe is not { } recipe)
            return null;
        recipe.CurrentProduceCount += recipe.UnitsPerRun;
        SetActiveRecipe(recipe.RunsLeft > 0 ? recipe : null);
        return recipe.RecipeData.OutResources;
    }
}

/// <summary>A recipe in progress. Amounts are in units of its product.</summary>
/// <param name="ProduceTime">Duration of one run, in seconds.</param>
public sealed record ActiveRecipeData(RecipeData RecipeData, long ProduceCount, int ProduceTime, int Slot)
{
    /// <summary>Units produced so far.</summary>
    public long CurrentProduceCount { get; set; }

    public long UnitsLeft => ProduceCount - CurrentProduceCount;
    public long UnitsPerRun => Math.Max(1, RecipeData.OutResources?.Amount ?? 1);
    public long Runs => RunsFor(ProduceCount);
    public long RunsLeft => RunsFor(UnitsLeft);

    private long RunsFor(long units) => (units + UnitsPerRun - 1) / UnitsPerRun;
}

[Game(32)]
public sealed class ResourceRecipesComponent : DataComponent<OcResourceRecipes>;
