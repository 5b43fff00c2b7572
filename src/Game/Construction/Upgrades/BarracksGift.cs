using Keepshore.Game.Buildings;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ecs;
using Keepshore.Game.Services.Analytics;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Game.Construction.Upgrades;

/// <summary>What a ticket or an advert gives in the window of a barracks: its next level or, if so configured, coins.</summary>
public sealed class BarracksGift(GameConfig config, Claims claims, CoinTickets tickets, ILocalizationProvider words)
{
    private UiBarracksUpgradeView _view = null!;
    private RewardedOffer _offer = null!;

    /// <summary>Null if the gift is a level.</summary>
    private CurrencyAmount? _coins;

    private AdConfig Settings => config.GetAdConfigData();

    /// <param name="levelUp">Gives the next level.</param>
    /// <param name="refresh">Called when the player has got coins.</param>
    public void Initialize(UiBarracksUpgradeView view, Action levelUp, Action refresh)
    {
        _view = view;
        _offer = new RewardedOffer(claims, view.buttonUpgradeFree, view.buttonTickets, () => _coins is { } coins ? () => Give(coins) : levelUp);

        void Give(CurrencyAmount coins)
        {
            tickets.Give(coins, view.buttonTickets.Rect);
            refresh();
        }
    }

    /// <summary>Shows the gift, which ends at a configured level. The window is reported once, however many levels the player buys in it.</summary>
    public void Offer(GameEntity barracks, bool canUpgrade, bool isOpening)
    {
        int level = barracks.Building.Level;
        _coins = Settings.RwUnitUpgradeShowCurrency ? tickets.GetCoins(Settings.RwBuildingCoinsMultiplier) : null;
        Show(_view.gift);
        Show(_view.ticketGift);
        _view.buttonUpgradeFree.Button.IsInteractable = _view.buttonTickets.IsInteractable = canUpgrade || _coins is not null;
        string place = Settings.RwUnitUpgradeShowCurrency ? "ad_rewarded_building_getcoins" : "ad_rewarded_upgrade_building_level";
        _offer.IsAvailable = level <= Settings.UnitUpgradeRwLevelMax;
        _offer.Prepare(place);
        if (!_offer.IsForAdvert)
            return;
        if (isOpening)
            claims.ReportOpened(place);
        // Where the next level brings better soldiers, the player looks at them instead.
        if (!barracks.Building.UpgradeData!.HasDataForLevel(level, out _) || barracks.ProductionAdvancedCharacter.Data.IsNextLevelBetter)
            return;
        claims.ReportSeen(place);
        claims.Report(place, EUiOfferAction.click);
    }

    private void Show(UiCurrencyViewBase view)
    {
        view.icon.Object.IsActive = _coins is not null;
        view.icon.Picture = _coins?.Currency?.icon;
        view.textAmount.Text = _coins is null ? words.Get("general_upgrade") : words.ToGet(_coins.Amount);
    }
}
