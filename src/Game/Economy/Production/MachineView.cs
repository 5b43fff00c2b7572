using Keepshore.Engine.Animation;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Solids;
using Keepshore.Game.Buildings;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Collections;

namespace Keepshore.Game.Economy.Production;

/// <summary>Moves the parts of a building while it works, and shows its inputs, its product and its progress on a sign.</summary>
public sealed class MachineView(UiCurrencyConverterView sign) : Component
{
    /// <summary>Animator flag that moves the working parts of the building.</summary>
    public const string WorkingFlag = "works";

    private readonly List<Animator> _parts = [];
    private IProductionCurrencyExecuteSystem _production = null!;
    private GameConfig _config = null!;
    private Clock _clock = null!;
    private BuildingView _building = null!;

    public void Construct(IProductionCurrencyExecuteSystem production, GameConfig config, Clock clock)
        => (_production, _config, _clock) = (production, config, clock);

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
        var recipe = entity.HasResourceRecipes ? entity.ResourceRecipes.Data.ActiveRecipe : null;
        bool isShown = level > 0 && !_building.HasUpgradeProcess && (recipe is not null || entity.HasResourceConverter);
        sign.Object.IsActive = isShown;
        if (!isShown || entity.ProductionCurrency.Data.ProduceValue(level) is not { Currency: { } product })
            return;
        if (recipe is not null)
            sign.ShowAmount(product, recipe.UnitsLeft, 0);
        else
            ShowInputs(entity.ResourceConverter.Data);
        var pile = entity.BuildingCollectionZone.Data;
        sign.ShowProduct(product.icon, works, pile.IsFull, _production.GetProgress(entity));
        sign.ShowPile(pile.Stock.Total);
    }

    private void ShowInputs(OcResourceConverter converter)
    {
        for (int i = 0; i < converter.ConvertData.Count; i++)
        {
            string good = converter.ConvertData[i].Good;
            if (_config.GetCurrencyData(good) is { } currency)
                sign.ShowAmount(currency, converter.Stock[good], converter.Stock.Capacity(good));
        }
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

/// <summary>The sign over a machine.</summary>
public sealed class UiCurrencyConverterView : UiView
{
    /// <summary>Number of stages in which the progress is shown. There are few, since each new stage redraws the sign.</summary>
    private const int Stages = 12;

    /// <summary>Darkens the product of a machine that stands still. It keeps its colours, since grey bread looks like a stone.</summary>
    private static readonly Colour IdleTint = 0x8C8C8C;

    private readonly Dictionary<string, (UiCurrencyView View, long Maximum)> _currencies = [];

    private long _pile = -1;

    /// <summary>Shown while there is no room for the product.</summary>
    public required SceneObject rootIsFull { get; init; }

    /// <summary>Stock of each input, or the remaining units of a recipe.</summary>
    public required UiCollection<UiCurrencyView> collectionCurrencyView { get; init; }

    /// <summary>How much of the product lies on the pile. A workshop has none, since its sign counts what is left of the recipe.</summary>
    public Label? textCurrencyInCount { get; init; }

    public required Image imageCurrencyOutIcon { get; init; }
    public required Image imageCurrencyOutProgress { get; init; }

    /// <param name="maximum">Capacity for an input; 0 for the product of a recipe, which is shown alone.</param>
    public void ShowAmount(CurrencyData currency, long amount, long maximum)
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
    public void ShowPile(long units)
    {
        if (_pile == units)
            return;
        _pile = units;
        textCurrencyInCount?.Text = units.ToFormatNumber();
    }

    public void ShowProduct(Picture? icon, bool works, bool isFull, float progress)
    {
        rootIsFull.IsActive = isFull;
        imageCurrencyOutIcon.Picture = icon;
        imageCurrencyOutIcon.Tint = works ? Colour.White : IdleTint;
        imageCurrencyOutProgress.FillAmount = MathF.Floor(progress * Stages) / Stages;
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
