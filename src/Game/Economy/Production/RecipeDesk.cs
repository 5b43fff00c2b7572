using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;
using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Monetization;
using R3;

namespace Keepshore.Game.Economy.Production;

/// <summary>The place beside a building that works by recipes. Whoever stops there chooses what to make, or hurries what is being made.</summary>
public sealed class RecipeDesk(TriggerZone zone, Button speedUp) : Component
{
    private const string AdPlacement = "ad_rewarded_time_skip_recipes";

    private GameConfig _config = null!;
    private Clock _clock = null!;
    private IProductionCurrencyExecuteSystem _production = null!;
    private IUiCurrencyRecipesViewHandler _window = null!;
    private IUiTimerSpeedUpPopupViewPresenter _popup = null!;
    private BuildingView _building = null!;

    /// <summary>What the popup was opened for.</summary>
    private string _hurried = "";

    /// <summary>Where the hero stops.</summary>
    public TriggerZone Zone => zone;

    private ActiveRecipeData? Recipe => _building.Entity.ResourceRecipes.Data.ActiveRecipe;

    public void Construct(GameConfig config, Clock clock, IProductionCurrencyExecuteSystem production, IUiCurrencyRecipesViewHandler window, IUiTimerSpeedUpPopupViewPresenter popup)
        => (_config, _clock, _production, _window, _popup) = (config, clock, production, window, popup);

    protected override void OnStarted()
    {
        _building = Object.Require<BuildingView>();
        zone.ShowAt(_building, static level => level > 0);
        zone.OnActivate.Subscribe(_ => OpenWindow()).TiedTo(this);
        zone.OnDeactivate.Subscribe(_ => _window.Close()).TiedTo(this);
        zone.OnSwitchOff.Subscribe(_ => _window.Close()).TiedTo(this);
        speedUp.Clicked.Subscribe(_ => Hurry()).TiedTo(this);
    }

    protected override void OnUpdate()
    {
        speedUp.Object.IsActive = zone.IsActive && Recipe is not null && _config.GetAdConfigData().SkipRecipesEnabled && _production.CanProduce(_building.Entity, false);
        if (_clock.Every(Clock.StepsPerSecond / 4) && _popup.IsActive(_hurried))
            Count();
    }

    private void OpenWindow()
    {
        if (Recipe is null && !_building.Entity.BuildingCollectionZone.Data.IsFull)
            _window.Open(_building.Entity);
    }

    private void Hurry()
    {
        if (Recipe is not { RecipeData.OutResources: { } product })
            return;
        _hurried = product.Id;
        _popup.Open(_hurried, AdPlacement, Skip, close: null);
        Count();
    }

    /// <summary>Its own time counts, which stands still while there is no room for what is made.</summary>
    private void Count()
    {
        if (Recipe is { } recipe)
            _popup.UpdateTimer((int)(recipe.RunsLeft * recipe.ProduceTime - (long)_building.Entity.ProductionCurrency.AccumulatedTime), (int)(recipe.Runs * recipe.ProduceTime));
        else
            _popup.Close();
    }

    /// <summary>Makes at once what would have been made in this time. What is left over counts for the next run.</summary>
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
