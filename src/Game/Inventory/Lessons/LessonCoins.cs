using Keepshore.Game.Buildings;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Game.Inventory.Lessons;

/// <summary>Offers coins for an advert or a ticket to a player who is looking at the prices of lessons.</summary>
public sealed class LessonCoins(CoinTickets tickets, Claims claims, IFeatureUnlockController features, GameConfig config, ILocalizationProvider words)
{
    private const string AdPlacement = "ad_rewarded_upgrades_addgold";

    private RewardedOffer? _offer;

    /// <summary>Connects the buttons of a view. Called once for each view.</summary>
    public void Initialize(UiCharUpgradeView view) => _offer = new RewardedOffer(claims, view.buttonReward, view.buttonTickets, () =>
    {
        if (GetCoins() is { } coins)
            tickets.Give(coins, view.buttonTickets.Rect);
    });

    /// <summary>Shows the offer with the current amount, or hides it when there is none.</summary>
    public void Present(UiCharUpgradeView view)
    {
        view.buttonReward.Object.IsActive = view.buttonTickets.Object.IsActive = false;
        if (!features.IsFeatureActive(EFeatureUnlockType.CharacterUpgradeGetCoins) || GetCoins() is not { } coins)
            return;
        foreach (var amount in (UiCurrencyViewBase[])[view.currencyView, view.currencyViewTickets])
        {
            amount.icon.Picture = coins.Currency!.icon;
            amount.textAmount.Text = words.ToGet(coins.Amount);
        }
        _offer!.Present(AdPlacement, coins.Currency!.Id);
    }

    private CurrencyAmount? GetCoins() => tickets.GetCoins(config.GetAdConfigData().RwGetCoinsMultiplier);
}
