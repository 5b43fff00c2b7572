using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Adverts;

namespace Keepshore.Game.Goods.Production;

/// <summary>The place beside a building with recipes. The hero stops there to choose what to make, or to speed up what is being made.</summary>
public sealed class RecipeDesk(TriggerZone zone, Button speedUp) : Component
{
    private const string AdPlacement = "ad_rewarded_time_skip_recipes";

    /// <summary>Time between two updates of the popup, in frames of 1/30 second.</summary>
    private const int PopupInterval = 15;

    private GameConfig _config = null!;
    private Clock _clock = null!;
    private IProductionCurrencyExecuteSystem _production = null!;
    private IUiCurrencyRecipesViewHandler _window = null!;
    private IUiTimerSpeedUpPopupViewPresenter _popup = null!;
    private BuildingView _building = null!;

    /// <summary>Product for which the popup was opened.</summary>
    private string _popupProduct = "";

    /// <summary>Zone where the hero stops.</summary>
    public TriggerZone Zone => zone;

    private ActiveRecipeData? Recipe => _building.Entity.ResourceRecipes.Data.ActiveRecipe;

    /// <summary>Whether there is something to choose: nothing is being made, and there is room for it.</summary>
    private bool IsFree => Recipe is null && !_building.Entity.BuildingCollectionZone.Data.IsFull;

    public void Construct(
        GameConfig config, Clock clock, IProductionCurrencyExecuteSystem production, IUiCurrencyRecipesViewHandler window,
        IUiTimerSpeedUpPopupViewPresenter popup)
    {
        _config = config;
        _clock = clock;
        _production = production;
        _window = window;
        _popup = popup;
    }

    protected override void OnStarted()
    {
        _building = Object.Require<BuildingView>();
        zone.ShowAt(_building, static level => level > 0);
        zone.HasUse = () => IsFree;
        zone.OnActivate.Subscribe(_ => OpenWindow()).TiedTo(this);
        zone.OnDeactivate.Subscribe(_ => _window.Close()).TiedTo(this);
        speedUp.Clicked.Subscribe(_ => OpenPopup()).TiedTo(this);
        // At once, so that nobody pays for time when there is nothing left to make.
        _building.Entity.ResourceRecipes.Data.OnChange.Where(recipe => recipe is null && _popup.IsActive(_popupProduct)).Subscribe(_ => _popup.Close())
            .TiedTo(this);
    }

    protected override void OnUpdate()
    {
        speedUp.Object.IsActive = zone.IsActive && Recipe is not null && _config.GetAdConfigData().SkipRecipesEnabled
            && _production.CanProduce(_building.Entity, checkResourceConverter: false);
        if (_clock.Every(PopupInterval) && _popup.IsActive(_popupProduct))
            UpdatePopup();
    }

    private void OpenWindow()
    {
        if (IsFree)
            _window.Open(_building.Entity);
    }

    private void OpenPopup()
    {
        if (Recipe is not { RecipeData.OutResources: { } product })
            return;
        _popupProduct = product.Id;
        _popup.Open(_popupProduct, AdPlacement, Skip, close: null);
        UpdatePopup();
    }

    /// <summary>Shows the remaining production time, which doesn't pass while there is no room for the product.</summary>
    private void UpdatePopup()
    {
        if (Recipe is { } recipe)
            _popup.UpdateTimer((int)(recipe.RunsLeft * recipe.ProduceTime - (long)_building.Entity.ProductionCurrency.AccumulatedTime),
                (int)(recipe.Runs * recipe.ProduceTime));
    }

    /// <summary>
    /// Produces at once what would have been made in this time. The rest of the time counts for the next run, even if that belongs to another recipe.
    /// </summary>
    private void Skip(int seconds)
    {
        if (Recipe is not { } recipe)
            return;
        var production = _building.Entity.ProductionCurrency;
        float time = production.AccumulatedTime + seconds;
        long runs = Math.Min(recipe.RunsLeft, (long)(time / recipe.ProduceTime));
        _production.Produce(_building.Entity, runs);
        production.AccumulatedTime = time - runs * recipe.ProduceTime;
        _popup.Close();
    }
}
