/*
 * Builds a page of tester controls on a debug sheet and connects them to the game's controllers.
 * The controls are created by field initializers, but they do nothing until Construct has
 * subscribed to them. The currency card works on one selected id: the chooser sets it, and the
 * amount, icon, Add and Spend read it. The card is redrawn when the chooser closes and when a
 * currency changes while the page is visible.
 */
using System.Globalization;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Objects;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Data;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Shell.Scenes;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Collections;
using R3;

namespace Keepshore.Game.Debug;

/// <summary>A currency to choose.</summary>
public sealed class UiDebugCurrencyItem : UiView
{
    public required Button buttonSelect;
    public required Image icon;
    public required Label caption;
}

/// <summary>What the player has of one currency, and how much more or less it shall be.</summary>
public sealed class UiDebugItemCurrencyView(IDebugSheet sheet) : UiView
{
    /// <summary>
    /// Initializers run in the order of declaration, so moving a field also changes when its
    /// control is requested from the sheet.
    /// </summary>
    public readonly Image icon = sheet.Icon();
    public readonly Label textAmount = sheet.Text();
    public readonly Button buttonCurrency = sheet.Button("Currency");
    public readonly Field inputField = sheet.Line().Field();
    public readonly Button buttonAdd = sheet.Button("Add");
    public readonly Button buttonSpend = sheet.Button("Spend");

    public readonly UiCollection<UiDebugCurrencyItem> collectionDebugCurrencyItem
        = sheet.List(static (button, icon, caption) => new UiDebugCurrencyItem { buttonSelect = button, icon = icon, caption = caption });
}

/// <summary>Changes what the player has, and makes short work of levels and battles.</summary>
public sealed class UiDebugResourcesView(IDebugSheet sheet) : UiView
{
    private const long Gift = 500;

    /// <summary>For a currency of which there is nothing to double.</summary>
    private const long FirstAmount = 100;

    public readonly UiDebugItemCurrencyView uiDebugItemCurrencyView = sheet.Part(static part => new UiDebugItemCurrencyView(part));
    public readonly Button buttonAdd500 = sheet.Button($"Add {Gift} of each");
    public readonly Button clearAllResourcesBtn = sheet.Button("Take everything");
    public readonly Button buttonBuildAllBuildings = sheet.Line().Button("Build all");
    public readonly Button buttonRestartLevel = sheet.Button("Restart home");
    public readonly Button buttonResetProfile = sheet.Button("New game");
    public readonly Button buttonKillAllEnemies = sheet.Line().Button("Kill enemies");
    public readonly Button buttonDestroyAllEnemyBuildings = sheet.Button("Destroy buildings");
    public readonly Button buttonKillMainPlayer = sheet.Button("Kill the hero");

    /// <summary>
    /// Set at the start of Construct; the selection, the card and the currency buttons depend on
    /// it.
    /// </summary>
    private ICurrencyController _currencyController = null!;
    /// <summary>
    /// Construct already draws the card with this id, so it must be a key of CurrencyData before
    /// anything is chosen.
    /// </summary>
    private string _lastSelectedCurrencyId = "RegularCoins";
    /// <summary>
    /// Filled when the chooser first opens and then reused, so currencies added later don't appear
    /// in it.
    /// </summary>
    private CurrencyData[]? _sortedCurrenciesList;

    private UiDebugItemCurrencyView Card => uiDebugItemCurrencyView;

    private SceneObject Chooser => Card.collectionDebugCurrencyItem.CollectionRoot;

    private CurrencyData Selected => _currencyController.CurrencyData[_lastSelectedCurrencyId];

    /// <summary>None when it is no number above 0.</summary>
    private int? TypedAmount => int.TryParse(Card.inputField.Text, CultureInfo.InvariantCulture, out int amount) && amount > 0 ? amount : null;

    public void Construct(
        ICurrencyController currencyController, ISceneController sceneController, IBuildingsController buildingsController, ICharactersController charactersController,
        IGameDataController gameDataController)
    {
        _currencyController = currencyController;
        On(Card.buttonCurrency, OpenChooser);
        On(Card.buttonAdd, Add);
        On(Card.buttonSpend, Spend);
        On(buttonAdd500, AddToEach);
        On(clearAllResourcesBtn, ClearAll);
        On(buttonBuildAllBuildings, buildingsController.BuildAllBuildings);
        On(buttonRestartLevel, sceneController.Restart);
        On(buttonResetProfile, gameDataController.Reset);
        OnTravel(buttonKillAllEnemies, charactersController.KillAllEnemies);
        OnTravel(buttonDestroyAllEnemyBuildings, buildingsController.DestroyAllEnemyBuildings);
        // The damage equals the hero's health at the moment of the press. Without a hero the press
        // does nothing.
        OnTravel(buttonKillMainPlayer, () => charactersController.PlayerMain?.ApplyDamage(new DamageData(charactersController.PlayerMain.Health.Value, null), isBaseTarget: true));
        // Currency changes are ignored while the page is inactive, so each showing redraws the
        // card through CloseChooser.
        OnShow.Subscribe(_ => CloseChooser()).TiedTo(this);
        currencyController.OnCurrencyChange.Where(_ => Object.IsActiveInScene).Subscribe(_ => Refresh()).TiedTo(this);
        // Zero doesn't count as a typed amount, so Add doubles and Spend halves until a number
        // above 0 is entered.
        Card.inputField.Text = "0";
        CloseChooser();

        void On(Button button, Action action) => button.Clicked.Subscribe(_ => action()).TiedTo(this);

        // Visibility is decided once, during Construct, and isn't updated here if IsTravelLevel
        // changes later.
        void OnTravel(Button button, Action action)
        {
            On(button, action);
            button.Object.IsActive = sceneController.IsTravelLevel;
        }
    }

    private void Refresh()
    {
        Card.textAmount.Text = _currencyController.GetAmount(_lastSelectedCurrencyId).ToString(CultureInfo.InvariantCulture);
        Card.icon.Picture = Selected.icon;
    }

    private void OpenChooser()
    {
        var items = Card.collectionDebugCurrencyItem;
        items.Clear();
        // OfType drops ids for which no data is found. The highest sortOrderForDebug comes first.
        _sortedCurrenciesList ??= [.. _currencyController.Currencies.Keys
            .Select(id => _currencyController.GetCurrencyDataById(id)).OfType<CurrencyData>().OrderByDescending(static currency => currency.sortOrderForDebug)];
        foreach (var currency in _sortedCurrenciesList)
        {
            var item = items.AddItem();
            (item.icon.Picture, item.caption.Text) = (currency.icon, currency.Id);
            item.buttonSelect.Clicked.Subscribe(_ => Choose(currency)).TiedTo(items.ItemsCompositeDisposable);
        }
        Chooser.IsActive = true;
    }

    /// <summary>
    /// The id must be stored before the chooser closes, because closing redraws the card from it.
    /// </summary>
    private void Choose(CurrencyData currency)
    {
        _lastSelectedCurrencyId = currency.Id;
        CloseChooser();
    }

    private void CloseChooser()
    {
        Chooser.IsActive = false;
        Refresh();
    }

    /// <summary>
    /// A typed 30 adds 30. Without a typed amount the balance doubles, so 40 becomes 80, while 0
    /// becomes 100 because doubling would leave it at 0.
    /// </summary>
    private void Add()
    {
        long now = _currencyController.GetAmount(_lastSelectedCurrencyId);
        if (TypedAmount is { } amount)
            _currencyController.AddCurrency(new CurrencyAmount(Selected, amount));
        else
            _currencyController.SetCurrency(new CurrencyAmount(Selected, now == 0 ? FirstAmount : CurrencyAmount.Sum(now, now)));
    }

    /// <summary>
    /// A typed amount goes to SpendCurrency without being compared with the balance here. Otherwise
    /// the balance is halved, rounding down: 5 becomes 2, then 1, then 0, where further presses do
    /// nothing.
    /// </summary>
    private void Spend()
    {
        long now = _currencyController.GetAmount(_lastSelectedCurrencyId);
        if (TypedAmount is { } amount)
            _currencyController.SpendCurrency(new CurrencyAmount(Selected, amount));
        else if (now > 0)
            _currencyController.SetCurrency(new CurrencyAmount(Selected, now / 2));
    }

    private void AddToEach()
    {
        // Loops over a copy of the keys, so that adding currency can't disturb the enumeration.
        foreach (string id in _currencyController.Currencies.Keys.ToArray())
        {
            // The pattern also fails for null, so an id without data is skipped like experience
            // and tickets.
            if (_currencyController.GetCurrencyDataById(id) is { HasXp: false, isTicket: false } currency)
                _currencyController.AddCurrency(new CurrencyAmount(currency, Gift));
        }
    }

    /// <summary>
    /// Experience is kept, but tickets are set to 0 although AddToEach doesn't give them.
    /// </summary>
    private void ClearAll()
    {
        foreach (var currency in _currencyController.CurrencyData.Values)
        {
            if (!currency.HasXp)
                _currencyController.SetCurrency(new CurrencyAmount(currency, 0));
        }
    }
}
