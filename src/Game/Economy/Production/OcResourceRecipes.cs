using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;
using R3;

namespace Keepshore.Game.Economy.Production;

/// <summary>Makes goods by recipes, one recipe at a time.</summary>
public sealed class OcResourceRecipes : Role<OcResourceRecipes, ResourceRecipesComponent>
{
    private readonly Subject<ActiveRecipeData?> _onChange = new();

    /// <summary>What is being worked on; it was paid when it began.</summary>
    public ActiveRecipeData? ActiveRecipe { get; private set; }

    /// <summary>A recipe has begun, made something, or ended.</summary>
    public Observable<ActiveRecipeData?> OnChange => _onChange;

    public void SetActiveRecipe(ActiveRecipeData? activeRecipe)
    {
        ActiveRecipe = activeRecipe;
        _onChange.OnNext(activeRecipe);
    }

    /// <summary>Counts one run and answers what it made. The last one ends the recipe.</summary>
    public CurrencyAmount? CompleteRun()
    {
        if (ActiveRecipe is not { } recipe)
            return null;
        recipe.CurrentProduceCount += recipe.UnitsPerRun;
        SetActiveRecipe(recipe.RunsLeft > 0 ? recipe : null);
        return recipe.RecipeData.OutResources;
    }
}

/// <summary>A recipe at work. Amounts are units of what it makes.</summary>
/// <param name="ProduceTime">Seconds of one run.</param>
public sealed record ActiveRecipeData(RecipeData RecipeData, long ProduceCount, int ProduceTime, int Slot)
{
    /// <summary>Made so far.</summary>
    public long CurrentProduceCount { get; set; }

    public long UnitsLeft => ProduceCount - CurrentProduceCount;

    public long UnitsPerRun => Math.Max(1, RecipeData.OutResources?.Amount ?? 1);

    public long Runs => RunsFor(ProduceCount);

    public long RunsLeft => RunsFor(UnitsLeft);

    private long RunsFor(long units) => (units + UnitsPerRun - 1) / UnitsPerRun;
}

[Game(32)]
public sealed class ResourceRecipesComponent : DataComponent<OcResourceRecipes>;
