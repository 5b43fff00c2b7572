using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ecs;
using Keepshore.Game.Monetization.Adverts;

namespace Keepshore.Game.Buildings.Upgrades;

/// <summary>What a ticket or an advert gives in the window of a building: the next level, or coins at squads, if so configured.</summary>
public sealed class UpgradeGift(GameConfig config, Claims claims, CoinTickets tickets)
{
    private AdConfig Settings => config.GetAdConfigData();

    public string GetAdPlacement(GameEntity building)
        => GivesCoins(building) ? "ad_rewarded_building_getcoins" : "ad_rewarded_upgrade_building_level";

    /// <summary>Whether there is a gift at the building's level. For squads it ends at a configured level.</summary>
    public bool IsOffered(GameEntity building) => !building.HasProductionAdvancedCharacter || building.Building.Level <= Settings.UnitUpgradeRwLevelMax;

    /// <summary>
    /// Whether the player counts as looking at the gift: only at squads, and not where the next level brings better soldiers, which he looks at instead.
    /// </summary>
    public static bool IsNoticed(GameEntity building)
        => building.HasProductionAdvancedCharacter && building.Building.UpgradeData!.HasDataForLevel(building.Building.Level, out _)
            && !building.ProductionAdvancedCharacter.Data.IsNextLevelBetter;

    /// <summary>Returns the coins; null if the gift is a level.</summary>
    public CurrencyAmount? GetCoins(GameEntity building) => GivesCoins(building) ? tickets.GetCoins(Settings.RwBuildingCoinsMultiplier) : null;

    /// <param name="prepare">Returns the action that gives what is offered now. Called at the press.</param>
    public RewardedOffer MakeOffer(UpgradeWindowView view, Func<Action?> prepare)
        => new(claims, view.buttonUpgradeFree, view.buttonTickets, prepare);

    public void Give(CurrencyAmount coins, Rect from) => tickets.Give(coins, from);

    private bool GivesCoins(GameEntity building) => building.HasProductionAdvancedCharacter && Settings.RwUnitUpgradeShowCurrency;
}
