using Keepshore.Engine.Animation;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Solids;
using Keepshore.Game.Buildings;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Collections;

namespace Keepshore.Game.Goods.Production;

/// <summary>Moves the parts of a building while it works, and shows on a sign what it makes and how far it is.</summary>
public sealed class MachineView(IMachineSign sign) : Component
{
    /// <summary>Animator flag that moves the working parts of the building.</summary>
    public const string WorkingFlag = "works";

    private readonly List<Animator> _parts = [];
    private IProductionCurrencyExecuteSystem _production = null!;
    private Clock _clock = null!;
    private BuildingView _building = null!;

    public void Construct(IProductionCurrencyExecuteSystem production, Clock clock) => (_production, _clock) = (production, clock);

    protected override void OnStarted()
    {
        _building = Object.Require<BuildingView>();
        _building.LevelView?.OnLevelUpdate.Subscribe(_ => FindParts()).TiedTo(this);
        FindParts();
    }

    protected override void OnUpdate()
    {
        if (!_clock.Every(2))
            return;
        var (entity, level) = (_building.Entity, _building.Level);
        bool works = _production.CanProduce(entity);
        foreach (var part in _parts)
            part.SetFlag(WorkingFlag, works);
        var product = level > 0 && !_building.HasUpgradeProcess ? entity.ProductionCurrency.Data.ProduceValue(level)?.Currency : null;
        sign.Object.IsActive = product is not null && sign.Show(entity, product, works, _production.GetProgress(entity));
    }

    private void FindParts()
    {
        _parts.Clear();
        foreach (var part in Object.FindAll<Animator>())
        {
            if (part.Has(WorkingFlag))
                _parts.Add(part);
        }
    }
}

/// <summary>A sign that shows the work of a building.</summary>
public interface IMachineSign : ISceneItem
{
    /// <summary>Number of stages in which the progress is shown. There are few, since each new stage redraws the sign.</summary>
    const int Stages = 12;

    /// <param name="progress">Completed part of a run, from 0 to 1.</param>
    /// <returns>Whether there is anything to show.</returns>
    bool Show(GameEntity entity, CurrencyData product, bool works, float progress);

    static float InStages(float progress) => MathF.Floor(progress * Stages) / Stages;
}

/// <summary>The sign over a building that makes a good by itself. It is hidden while there is no room for more.</summary>
public sealed class UiBuildingCapacityView : UiView, IMachineSign
{
    public required Image iconCurrency { get; init; }
    public required Image imageProgress { get; init; }

    public bool Show(GameEntity entity, CurrencyData product, bool works, float progress)
    {
        iconCurrency.Picture = product.icon;
        imageProgress.FillAmount = IMachineSign.InStages(progress);
        return works;
    }
}

/// <summary>The sign over a machine.</summary>
public sealed class UiCurrencyConverterView : UiView, IMachineSign
{
    /// <summary>Darkens the product of a machine that stands still. It keeps its colours, since grey bread looks like a stone.</summary>
    private static readonly Colour IdleTint = 0x8C8C8C;

    private readonly Dictionary<string, (UiCurrencyView View, long Maximum)> _currencies = [];

    private GameConfig _config = null!;
    private long _pile = -1;

    /// <summary>Shown while there is no room for the product.</summary>
    public required SceneObject rootIsFull { get; init; }

    /// <summary>Stock of each input, or the remaining units of a recipe.</summary>
    public required UiCollection<UiCurrencyView> collectionCurrencyView { get; init; }

    /// <summary>How much of the product lies on the pile. A workshop has none, since its sign counts what is left of the recipe.</summary>
    public Label? textCurrencyInCount { get; init; }

    public required Image imageCurrencyOutIcon { get; init; }
    public required Image imageCurrencyOutProgress { get; init; }

    /// <summary>The inputs of a workshop's recipe.</summary>
    public IReadOnlyList<Image> recipeInputs { get; init; } = [];

    public void Construct(GameConfig config) => _config = config;

    public bool Show(GameEntity entity, CurrencyData product, bool works, float progress)
    {
        if (entity.HasResourceRecipes)
            ShowRecipe(entity.ResourceRecipes.Data.ActiveRecipe!, product);
        else
            ShowInputs(entity.ResourceConverter.Data);
        var pile = entity.BuildingCollectionZone.Data;
        ShowProduct(product.icon, works, pile.IsFull, progress);
        ShowPile(pile.Stock.Total);
        return true;
    }

    private void ShowRecipe(ActiveRecipeData recipe, CurrencyData product)
    {
        ShowAmount(product, recipe.UnitsLeft, 0);
        var inputs = recipe.RecipeData.InResources;
        for (int i = 0; i < recipeInputs.Count; i++)
        {
            recipeInputs[i].Object.IsActive = i < inputs.Count;
            recipeInputs[i].Picture = i < inputs.Count ? inputs[i].Currency?.icon : null;
        }
    }

    private void ShowInputs(OcResourceConverter converter)
    {
        for (int i = 0; i < converter.ConvertData.Count; i++)
        {
            string good = converter.ConvertData[i].Good;
            if (_config.GetCurrencyData(good) is { } currency)
                ShowAmount(currency, converter.Stock[good], converter.Stock.Capacity(good));
        }
    }

    /// <param name="maximum">Capacity for an input; 0 for the product of a recipe, which is shown alone.</param>
    private void ShowAmount(CurrencyData currency, long amount, long maximum)
    {
        if (_currencies.TryGetValue(currency.Id, out var shown) && (shown.View.Amount, shown.Maximum) == (amount, maximum))
            return;
        var view = shown.View ?? AddItem(currency, isRecipe: maximum == 0);
        view.SetAmount(amount);
        view.Redraw(amount);
        view.textMaximum?.Text = maximum > 0 ? "/" + maximum.ToFormatNumber() : "";
        _currencies[currency.Id] = (view, maximum);
    }

    /// <inheritdoc cref="textCurrencyInCount"/>
    private void ShowPile(long units)
    {
        if (_pile == units)
            return;
        _pile = units;
        textCurrencyInCount?.Text = units.ToFormatNumber();
    }

    private void ShowProduct(Picture? icon, bool works, bool isFull, float progress)
    {
        rootIsFull.IsActive = isFull;
        imageCurrencyOutIcon.Picture = icon;
        imageCurrencyOutIcon.Tint = works ? Colour.White : IdleTint;
        imageCurrencyOutProgress.FillAmount = IMachineSign.InStages(progress);
    }

    private UiCurrencyView AddItem(CurrencyData currency, bool isRecipe)
    {
        // A recipe shows only its product, so the entry of the previous recipe is removed.
        if (isRecipe)
        {
            _currencies.Clear();
            collectionCurrencyView.Clear();
        }
        var view = collectionCurrencyView.AddItem();
        view.icon.Picture = currency.icon;
        return view;
    }
}
