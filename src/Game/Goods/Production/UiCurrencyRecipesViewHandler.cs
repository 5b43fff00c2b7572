using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Solids;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters.Indicators;
using Keepshore.Game.Data;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ecs;
using Keepshore.Game.Progression.Missions;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Collections;
using Keepshore.Game.Ui.Widgets;

namespace Keepshore.Game.Goods.Production;

/// <summary>The window in which the player chooses what a building makes, and how much of it.</summary>
public interface IUiCurrencyRecipesViewHandler
{
    /// <summary>Emits the id of each recipe that was started.</summary>
    Observable<string> OnStartCraft { get; }

    void Open(GameEntity entity);

    void Close();
}

/// <inheritdoc cref="IUiCurrencyRecipesViewHandler"/>
public sealed class UiCurrencyRecipesViewHandler(
    ICurrencyController purse, IRecipesService recipes, IGameDataController data, IUiCharactersIndicatorViewPresenter indicators, IMissionsController missions)
    : UiPresenter<UiCurrencyRecipesView>, IUiCurrencyRecipesViewHandler
{
    /// <summary>Height above the building at which the inputs appear, in metres.</summary>
    private const float InputHeight = 3;

    private readonly Subject<string> _onStartCraft = new();
    private GameEntity? _entity;
    private int _lastIndex;
    private RecipeBuildingRecipeData? _slotRecipe;
    private RecipeData? _recipe;

    public Observable<string> OnStartCraft => _onStartCraft;

    /// <summary>Ids of all recipes that were ever started.</summary>
    private List<string> StartedRecipes => data.CurrentGameData.LevelVo.RecipeIdHasStart;

    public override void Initialize()
    {
        base.Initialize();
        View.StartHidden(Close);
        View.slider.IsWhole = true;
        View.buttonCraft.Clicked.Subscribe(_ => Craft()).TiedTo(Disposables);
        View.slider.Changed.Subscribe(_ => ShowRuns()).TiedTo(Disposables);
        foreach (var (i, slot) in View.slots.Index())
            slot.toggle.Toggle.Changed.Where(static isOn => isOn).Subscribe(_ => Select(i)).TiedTo(Disposables);
        purse.OnCurrencyChange.Where(id => View.IsShow() && _recipe?.InResources.Exists(input => input.Id == id) == true)
            .Subscribe(_ => Select(_lastIndex)).TiedTo(Disposables);
    }

    public void Open(GameEntity entity)
    {
        _entity = entity;
        int chosen = -1;
        foreach (var (i, slot) in View.slots.Index())
        {
            bool isOpen = recipes.HasRecipeBuildingRecipeDataBySlot(i + 1, entity, out var slotRecipe);
            slot.toggle.SetLockedState(!isOpen);
            slot.toggle.TextLocked?.Text = isOpen ? "" : DescribeLock(entity.Building, i + 1);
            slot.attention.SetState(isOpen && !StartedRecipes.Contains(slotRecipe!.RecipeBld) ? EAttentionState.New : EAttentionState.None);
            if (isOpen && recipes.GetRecipeDataById(slotRecipe!.RecipeBld)?.OutResources is { } product)
                slot.Show(product);
            if (isOpen && (chosen < 0 || i == _lastIndex))
                chosen = i;
        }
        if (chosen < 0)
            return;
        indicators.ShowCollectRepairIndicators(false);
        missions.ShowMissionIndicator(false);
        View.slots[chosen].toggle.Toggle.IsOn = true;
        Select(chosen);
        View.ShowAnimation(this);
    }

    public void Close()
    {
        if (_entity is null)
            return;
        _entity = null;
        indicators.ShowCollectRepairIndicators(true);
        missions.ShowMissionIndicator(true);
        View.HideAnimation(this);
    }

    /// <returns>The level of the building, or of the player, that opens a slot; an empty text if nothing does.</returns>
    private string DescribeLock(BuildingView building, int slot)
    {
        if (recipes.GetRecipeBuildingDataById(building.BuildingData.Id)?.SlotData.GetValueOrDefault(slot) is not { Recipes.Count: > 0 } found)
            return "";
        return building.Level < found.UnlockBldLevel
            ? $"{Translate("general_lvl")}\u00A0{found.UnlockBldLevel}"
            : $"{Translate("general_level")}\u00A0{found.Recipes.Min(static recipe => recipe.RequiredLevel)}";
    }

    /// <summary>Shows the recipe of a slot, with the slider in the middle of the runs that the player can pay for.</summary>
    private void Select(int index)
    {
        if (_entity is null || !recipes.HasRecipeBuildingRecipeDataBySlot(index + 1, _entity, out var slotRecipe)
            || recipes.GetRecipeDataById(slotRecipe.RecipeBld) is not { OutResources: { } product } recipe)
            return;
        _lastIndex = index;
        _slotRecipe = slotRecipe;
        _recipe = recipe;
        View.uiCurrencyResourceOut.icon.Picture = product.Currency!.icon;
        View.collectionUiCurrencyRecipesItem.Clear();
        foreach (var input in recipe.InResources)
            View.collectionUiCurrencyRecipesItem.AddItem().icon.Picture = input.Currency!.icon;
        int runs = CountRuns();
        // With one run at most, the range starts at 0, so that the handle is at its end for one run and at its start for none.
        View.slider.Min = runs > 1 ? 1 : 0;
        View.slider.Max = Math.Max(1, runs);
        View.slider.IsInteractable = runs > 1;
        View.slider.Value = (runs + 1) / 2;
        ShowRuns();
    }

    /// <summary>Returns the number of runs that the player can pay for now, up to the maximum that can be started together.</summary>
    private int CountRuns()
    {
        long runs = _slotRecipe!.MaxOrders;
        foreach (var input in _recipe!.InResources)
            runs = input.Amount > 0 ? Math.Min(runs, purse.GetAmount(input.Id) / input.Amount) : runs;
        return (int)runs;
    }

    private void ShowRuns()
    {
        if (_recipe is not { OutResources: { } product } recipe)
            return;
        int runs = Math.Min(CountRuns(), (int)View.slider.Value);
        View.buttonCraft.IsInteractable = runs > 0;
        // If the player can't pay for any run, the amounts of one run are shown.
        int shown = Math.Max(1, runs);
        View.uiCurrencyResourceOut.textAmount.Text = (product.Amount * shown).ToFormatNumber();
        foreach (var (i, input) in recipe.InResources.Index())
            View.collectionUiCurrencyRecipesItem.GetItems()[i].ShowAmount(purse.GetAmount(input.Id), input.Amount * shown, purse.HasCurrency(input));
    }

    private void Craft()
    {
        if (_entity?.ResourceRecipes.Data is not { ActiveRecipe: null } workshop || _recipe is not { OutResources: { } product } recipe
            || _slotRecipe is not { } slotRecipe)
            return;
        int runs = Math.Min(CountRuns(), (int)View.slider.Value);
        if (runs <= 0)
            return;
        var place = _entity.Building.Transform.Position + InputHeight * Vector3.UnitY;
        Close();
        purse.SpendCurrencies([.. recipe.InResources.Select(input => new CurrencyAmount(input.Currency, input.Amount * runs))], place: place);
        if (!StartedRecipes.Contains(slotRecipe.RecipeBld))
            StartedRecipes.Add(slotRecipe.RecipeBld);
        workshop.SetActiveRecipe(new ActiveRecipeData(recipe, product.Amount * runs, slotRecipe.ProduceTime, _lastIndex + 1));
        _onStartCraft.OnNext(slotRecipe.RecipeBld);
    }
}

/// <summary>The recipes of a building, with their inputs, their products and the number of runs.</summary>
public sealed class UiCurrencyRecipesView : UiWindowView
{
    public required Button buttonCraft { get; init; }
    public required UiCurrencyViewBase uiCurrencyResourceOut { get; init; }

    /// <summary>Number of runs to start.</summary>
    public required Slider slider { get; init; }

    public required IReadOnlyList<UiRecipeSlot> slots { get; init; }
    public required UiCollection<UiCurrencyRecipesItem> collectionUiCurrencyRecipesItem { get; init; }
}

/// <summary>The tab of one recipe.</summary>
/// <param name="products">Two views of the product of one run: one for the open tab, one for the closed tab.</param>
public sealed record UiRecipeSlot(ToggleState toggle, AttentionState attention, IReadOnlyList<UiCurrencyViewBase> products)
{
    /// <summary>Shows the product. A single unit is shown without a number.</summary>
    public void Show(CurrencyAmount amount)
    {
        foreach (var product in products)
        {
            product.icon.Picture = amount.Currency!.icon;
            product.textAmount.Text = amount.Amount > 1 ? amount.Amount.ToFormatNumber() : "";
        }
    }
}

/// <summary>An input of a recipe.</summary>
public sealed class UiCurrencyRecipesItem : UiView
{
    public required Image icon { get; init; }

    /// <summary>Amount that the player has, and amount that is needed.</summary>
    public required Label text { get; init; }

    public required Colour heldColour { get; init; }

    /// <summary>Shown while the player has less than one run needs.</summary>
    public required SceneObject lack { get; init; }

    public void ShowAmount(long has, long needs, bool isEnough)
    {
        text.WriteNeed(has, needs, heldColour);
        lack.IsActive = !isEnough;
    }
}
