using Keepshore.Engine.Canvases;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Monetization.Adverts;

namespace Keepshore.Game.Buildings.Upgrades;

/// <summary>What a ticket or an advert gives in the window of a building: coins or a whole level, as configured.</summary>
public sealed class UpgradeGift(GameConfig config, Claims claims, CoinTickets tickets)
{
    public string AdPlacement => Settings.RwUnitUpgradeShowCurrency ? "ad_rewarded_building_getcoins" : "ad_rewarded_upgrade_building_level";

    /// <summary>Null if the gift is a level.</summary>
    public CurrencyAmount? Coins => Settings.RwUnitUpgradeShowCurrency ? tickets.GetCoins(Settings.RwBuildingCoinsMultiplier) : null;

    private AdConfig Settings => config.GetAdConfigData();

    public RewardedOffer MakeOffer(UpgradeWindowView view, Action give) => new(claims, view.buttonUpgradeFree, view.buttonTickets, give) { Limit = tickets };

    public void Give(CurrencyAmount coins, Rect from) => tickets.Give(coins, from);
}
