using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Objects;
using Keepshore.Game.Battle.Indicators;
using Keepshore.Game.Data;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ecs;
using Keepshore.Game.Progression.Missions;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Collections;
using Keepshore.Game.Ui.Widgets;
using R3;

namespace Keepshore.Game.Economy.Production;

/// <summary>The window in which the player orders what a building shall make by its recipes.</summary>
public interface IUiCurrencyRecipesViewHandler
{
    /// <summary>Tells the id of each recipe that was begun.</summary>
    Observable<string> OnStartCraft { get; }

    void Open(GameEntity entity);

    void Close();
}

/// <inheritdoc cref="IUiCurrencyRecipesViewHandler"/>
public sealed class UiCurrencyRecipesViewHandler(
    ICurrencyController purse, IRecipesService recipes, IGameDataController data, IUiCharactersIndicatorViewPresenter indicators, IMissionsController missions)
    : UiPresenter<UiCurrencyRecipesView>, IUiCurrencyRecipesViewHandler
{
    private readonly Subject<string> _onStartCraft = new();
    private GameEntity? _entity;
    private int _lastIndex;
    private RecipeBuildingRecipeData? _offer;
    private RecipeData? _recipe;

    public Observable<string> OnStartCraft => _onStartCraft;

    /// <summary>The ids of all recipes that were ever begun.</summary>
    private List<string> Known => data.CurrentGameData.LevelVo.RecipeIdHasStart ??= [];

    public override void Initialize()
    {
        base.Initialize();
        View.StartHidden(Close);
        View.slider.IsWhole = true;
        View.buttonCraft.Clicked.Subscribe(_ => Craft()).TiedTo(Disposables);
        View.slider.Changed.Subscribe(_ => ShowRuns()).TiedTo(Disposables);
        foreach (var (i, slot) in View.slots.Index())
            slot.toggle.Toggle.Changed.Where(static isOn => isOn).Subscribe(_ => Select(i)).TiedTo(Disposables);
        purse.OnCurrencyChange.Where(id => View.IsShow() && _recipe?.InResources.Exists(input => input.Id == id) == true).Subscribe(_ => Measure()).TiedTo(Disposables);
    }

    public void Open(GameEntity entity)
    {
        _entity = entity;
        int first = -1;
        foreach (var (i, slot) in View.slots.Index())
        {
            bool isOpen = recipes.HasRecipeBuildingRecipeDataBySlot(i + 1, entity, out var offer);
            slot.toggle.SetLockedState(!isOpen);
            slot.attention.SetState(isOpen && !Known.Contains(offer!.RecipeBld) ? EAttentionState.New : EAttentionState.None);
            if (isOpen && recipes.GetRecipeDataById(offer!.RecipeBld)?.OutResources is { } product)
                slot.Show(product);
            if (isOpen && (first < 0 || i == _lastIndex))
                first = i;
        }
        if (first < 0)
            return;
        indicators.ShowCollectRepairIndicators(false);
        missions.ShowMissionIndicator(false);
        View.slots[first].toggle.Toggle.IsOn = true;
        Select(first);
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

    private void Select(int index)
    {
        if (_entity is null || !recipes.HasRecipeBuildingRecipeDataBySlot(index + 1, _entity, out var offer) || recipes.GetRecipeDataById(offer.RecipeBld) is not { OutResources: { } product } recipe)
            return;
        (_lastIndex, _offer, _recipe) = (index, offer, recipe);
        View.uiCurrencyResourceOut.icon.Picture = product.Currency!.icon;
        View.collectionUiCurrencyRecipesItem.Clear();
        foreach (var input in recipe.InResources)
            View.collectionUiCurrencyRecipesItem.AddItem().icon.Picture = input.Currency!.icon;
        View.slider.Max = 1;
        Measure();
    }

    /// <summary>Runs that can be paid now, and no more than one order may have.</summary>
    private int CountRuns()
    {
        long runs = _offer!.MaxOrders;
        foreach (var input in _recipe!.InResources)
            runs = input.Amount > 0 ? Math.Min(runs, purse.GetAmount(input.Id) / input.Amount) : runs;
        return (int)runs;
    }

    /// <summary>The player chooses between one run and as many as he can pay, from half of them on. What he has chosen stays, if he still can.</summary>
    private void Measure()
    {
        int runs = CountRuns();
        bool hadChoice = View.slider.Max > 1;
        // A slider that has only one value stands at its end.
        (View.slider.Min, View.slider.Max) = (runs > 1 ? 1 : 0, Math.Max(1, runs));
        View.slider.IsInteractable = runs > 1;
        if (!hadChoice || runs <= 1)
            View.slider.Value = (runs + 1) / 2;
        ShowRuns();
    }

    private void ShowRuns()
    {
        if (_recipe is not { OutResources: { } product } recipe)
            return;
        int runs = Math.Min(CountRuns(), (int)View.slider.Value);
        View.buttonCraft.IsInteractable = runs > 0;
        // What cannot be paid shows what one run would take and make.
        int shown = Math.Max(1, runs);
        View.uiCurrencyResourceOut.textAmount.Text = (product.Amount * shown).ToFormatNumber();
        foreach (var (i, input) in recipe.InResources.Index())
            View.collectionUiCurrencyRecipesItem.GetItems()[i].ShowAmount(purse.GetAmount(input.Id), input.Amount * shown, purse.HasCurrency(input));
    }

    private void Craft()
    {
        if (_entity?.ResourceRecipes.Data is not { ActiveRecipe: null } work || _recipe is not { OutResources: { } product } recipe || _offer is not { } offer)
            return;
        int runs = Math.Min(CountRuns(), (int)View.slider.Value);
        if (runs <= 0)
            return;
        Close();
        purse.SpendCurrencies([.. recipe.InResources.Select(input => new CurrencyAmount(input.Currency, input.Amount * runs))]);
        if (!Known.Contains(offer.RecipeBld))
            Known.Add(offer.RecipeBld);
        work.SetActiveRecipe(new ActiveRecipeData(recipe, product.Amount * runs, offer.ProduceTime, _lastIndex + 1));
        _onStartCraft.OnNext(offer.RecipeBld);
    }
}

/// <summary>The recipes of a building, what they take and make, and how often.</summary>
public sealed class UiCurrencyRecipesView : UiWindowView
{
    public required Button buttonCraft { get; init; }

    public required UiCurrencyViewBase uiCurrencyResourceOut { get; init; }

    /// <summary>How many runs are ordered.</summary>
    public required Slider slider { get; init; }

    public required IReadOnlyList<UiRecipeSlot> slots { get; init; }

    public required UiCollection<UiCurrencyRecipesItem> collectionUiCurrencyRecipesItem { get; init; }
}

/// <summary>The tab of one recipe.</summary>
/// <param name="products">What one run makes, once for each look of the tab.</param>
public sealed record UiRecipeSlot(ToggleState toggle, AttentionState attention, IReadOnlyList<UiCurrencyViewBase> products)
{
    /// <summary>One of something needs no number.</summary>
    public void Show(CurrencyAmount amount)
    {
        foreach (var product in products)
            (product.icon.Picture, product.textAmount.Text) = (amount.Currency!.icon, amount.Amount > 1 ? amount.Amount.ToFormatNumber() : "");
    }
}

/// <summary>Something that a recipe takes.</summary>
public sealed class UiCurrencyRecipesItem : UiView
{
    public required Image icon { get; init; }

    /// <summary>What the player has, and what is asked for.</summary>
    public required Label text { get; init; }

    /// <summary>Seen while it is not enough for one run.</summary>
    public required SceneObject lack { get; init; }

    public void ShowAmount(long has, long needs, bool isEnough)
    {
        text.Text = has.OutOf(needs);
        lack.IsActive = !isEnough;
    }
}
