/*
 * Edits the purse and the buildings, and offers shortcuts through battles that are visible only on
 * travel levels. Construct keeps the controllers and binds the buttons, and the nested currency
 * view holds the chosen id that Add and Spend work on. What these two do depends on the amount
 * field: a number above 0 is used as typed, anything else makes them double or halve the current
 * amount. The displayed amount follows the purse's change signal while the panel is visible, and
 * is reread when the panel is shown.
 */
using System.Globalization;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Battle.Ballista;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Attacks;
using Keepshore.Game.Construction;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Services.Scenes;

namespace Keepshore.Game.Debug.Panels;

/// <summary>Changes currencies and buildings, decides battles, and starts a new game.</summary>
public sealed class UiDebugResourcesView(IDebugSheet sheet) : UiDebugPanel
{
    /// <summary>
    /// Used for the button's caption as well as for the gift, so the two stay in step.
    /// </summary>
    private const long GiftAmount = 500;

    /// <summary>Amount given instead of doubling when the player has none of the currency.</summary>
    private const long FirstAmount = 100;

    private static readonly TimeSpan CaptureDelay = TimeSpan.FromSeconds(1);

    public readonly UiDebugItemView currency = sheet.Part(static part => new UiDebugItemView(part));
    public readonly Field inputField = sheet.Field("Amount");
    public readonly Button buttonAdd = sheet.Button("Add");
    public readonly Button buttonSpend = sheet.Button("Spend");
    public readonly Button buttonShowInfo = sheet.Button("Row to the log");
    public readonly Button buttonAdd500 = sheet.Line().Button($"Add {GiftAmount} of each");
    public readonly Button clearAllResourcesBtn = sheet.Button("Take everything");
    public readonly Button buttonBuildAllBuildings = sheet.Line().Button("Build all");
    public readonly Button buttonRestartLevel = sheet.Button("Restart home");
    public readonly Button buttonResetProfile = sheet.Button("New game");
    public readonly Button buttonKillAllEnemies = sheet.Line().Button("Kill enemies");
    public readonly Button buttonDestroyAllEnemyBuildings = sheet.Button("Destroy buildings");
    public readonly Button buttonKillMainPlayer = sheet.Button("Kill the hero");
    public readonly Button buttonWinNow = sheet.Line().Button("Win now");
    public readonly Button buttonBallistaResetLevel = sheet.Button("New ballista");

    private ICurrencyController _purse = null!;
    private ICharactersController _characters = null!;
    private IBuildingsController _buildings = null!;
    private Clock _clock = null!;

    /// <summary>
    /// The chosen id must be a key of CurrencyData, which holds for the ids in the list, since they
    /// come from there.
    /// </summary>
    private CurrencyData Selected => _purse.CurrencyData[currency.Chosen];
    private long Amount => _purse.GetAmount(currency.Chosen);

    /// <summary>The typed amount; null unless it is a number above 0.</summary>
    private int? TypedAmount => int.TryParse(inputField.Text, CultureInfo.InvariantCulture, out int amount) && amount > 0 ? amount : null;

    public void Construct(
        ICurrencyController purse, ISceneController scenes, IBuildingsController buildings, IBuildingsProvider buildingsProvider,
        ICharactersController characters, IBallistaService ballista, IGameDataController data, GameConfig config, Clock clock, Log log)
    {
        _purse = purse;
        _characters = characters;
        _buildings = buildings;
        _clock = clock;
        // The list shows currencies with the highest sortOrderForDebug first. "RegularCoins" must
        // exist in CurrencyData, because its icon is looked up there at once.
        currency.Begin("RegularCoins", purse.CurrencyData.Values.OrderByDescending(static currency => currency.sortOrderForDebug)
            .Select(static currency => currency.Id),
            id => purse.CurrencyData[id].icon, purse.GetAmount);
        On(buttonAdd, Add);
        On(buttonSpend, Spend);
        On(buttonShowInfo, () => config.GetCurrenciesData().ShowInfo(currency.Chosen, log));
        On(buttonAdd500, AddToEach);
        On(clearAllResourcesBtn, ClearAll);
        On(buttonBuildAllBuildings, buildings.BuildAllBuildings);
        On(buttonRestartLevel, scenes.Restart);
        On(buttonResetProfile, data.Reset);
        OnTravel(buttonKillAllEnemies, characters.KillAllEnemies);
        OnTravel(buttonDestroyAllEnemyBuildings, buildings.DestroyAllEnemyBuildings);
        // The damage equals the hero's present health. Without a hero the arguments aren't
        // evaluated either, so nothing happens.
        OnTravel(buttonKillMainPlayer, () => characters.PlayerMain?.ApplyDamage(new DamageData(characters.PlayerMain.Health.Value, null), isBaseTarget: true));
        // The castle is looked up at the click. If there is none, Win gets null and only clears
        // the island.
        OnTravel(buttonWinNow, () => Win(buildingsProvider.GetCastles().GetSingleEntity()?.Castle.Data.CompleteLevelTriggerZone));
        OnTravel(buttonBallistaResetLevel, ballista.Reset);
        OnShow.Subscribe(_ => currency.Choose(currency.Chosen)).TiedTo(this);
        purse.OnCurrencyChange.Where(_ => Object.IsActiveInScene).Subscribe(_ => currency.Refresh()).TiedTo(this);

        // Visibility is decided once, when the panel is constructed, and not again when it is
        // shown.
        void OnTravel(Button button, Action action)
        {
            On(button, action);
            button.Object.IsActive = scenes.IsTravelLevel;
        }
    }

    /// <summary>Kills all enemies and destroys their buildings. Then moves the hero into the court, where he captures the island.</summary>
    private void Win(CompleteLevelTriggerZone? court)
    {
        // Subscribes before the enemies fall, because the zone may appear during the calls below
        // and a later subscription would miss it. Only its first appearance counts, and the hero
        // is moved one second of game time after it. The subscription ends with the court.
        court?.TriggerZone.OnShow.Where(static isShown => isShown).Take(1).Delay(CaptureDelay, _clock.GameTimers)
            .Subscribe(_ => _characters.PlayerMain?.Agent?.Warp(court.TriggerZone.Transform.Position)).TiedTo(court);
        _characters.KillAllEnemies();
        _buildings.DestroyAllEnemyBuildings();
    }

    private void Add()
    {
        // With 50 typed, 50 is added. With an empty or invalid field, 30 becomes 60, and 0 becomes
        // 100, because doubling nothing would change nothing.
        if (TypedAmount is { } amount)
            _purse.AddCurrency(new CurrencyAmount(Selected, amount));
        else
            _purse.SetCurrency(new CurrencyAmount(Selected, Amount == 0 ? FirstAmount : CurrencyAmount.Sum(Amount, Amount)));
    }

    private void Spend()
    {
        // Without a typed amount the division drops the remainder: 7 becomes 3 and 1 becomes 0. At
        // 0 nothing is set.
        if (TypedAmount is { } amount)
            _purse.SpendCurrency(new CurrencyAmount(Selected, amount));
        else if (Amount > 0)
            _purse.SetCurrency(new CurrencyAmount(Selected, Amount / 2));
    }

    private void AddToEach()
    {
        // Works on a copy of the keys, so that adding a currency can't disturb the loop over the
        // purse.
        foreach (string id in _purse.Currencies.Keys.ToArray())
        {
            // Also skips an id without a definition. Experience, tickets and currencies that are
            // converted on pickup get no gift.
            if (_purse.GetCurrencyDataById(id) is { HasXp: false, isTicket: false, convertOnPickup: false } definition)
                _purse.AddCurrency(new CurrencyAmount(definition, GiftAmount));
        }
    }

    private void ClearAll()
    {
        // Goes through all definitions rather than the purse's own entries. Currencies with
        // experience keep their amount.
        foreach (var definition in _purse.CurrencyData.Values)
        {
            if (!definition.HasXp)
                _purse.SetCurrency(new CurrencyAmount(definition, 0));
        }
    }
}
