using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ecs;
using Keepshore.Game.Monetization.Adverts;
using Keepshore.Game.Progression.Rewards;

namespace Keepshore.Game.Buildings.Upgrades;

/// <summary>What a ticket or an advert gives in the window of a building: a part of the price or a whole level, as configured.</summary>
public sealed class UpgradeGift(GameConfig config, Claims claims, CoinTickets tickets, ICurrencyController purse, IRewardProvider rewards)
{
    public string AdPlacement => Settings.RwUnitUpgradeShowCurrency ? "ad_rewarded_building_getcoins" : "ad_rewarded_upgrade_building_level";
    private AdConfig Settings => config.GetAdConfigData();

    /// <summary>Whether there is a gift at the building's level. For squads it ends at a configured level.</summary>
    public bool IsOffered(GameEntity building) => !building.HasProductionAdvancedCharacter || building.Building.Level <= Settings.UnitUpgradeRwLevelMax;

    /// <summary>
    /// Whether the player counts as looking at the gift: only at squads, and not where the next level brings better soldiers, which he looks at instead.
    /// </summary>
    public static bool IsNoticed(GameEntity building)
        => building.HasProductionAdvancedCharacter && building.Building.UpgradeData!.HasDataForLevel(building.Building.Level, out _)
            && !building.ProductionAdvancedCharacter.Data.IsNextLevelBetter;

    /// <summary>Returns some of the first currency of a price that the player lacks, or coins if he lacks none; null if the gift is a level.</summary>
    public CurrencyAmount? GetGoods(IReadOnlyList<CurrencyAmount> price)
    {
        if (!Settings.RwUnitUpgradeShowCurrency)
            return null;
        float minutes = Settings.RwBuildingCoinsMultiplier;
        return price.FirstOrDefault(part => !purse.HasCurrency(part) && config.GetCurrenciesData().GetDataById(part.Id) is not null) is { } missing
            ? new CurrencyAmount(missing.Currency, rewards.GetForTicket(config, missing.Id, minutes))
            : tickets.GetCoins(minutes);
    }

    /// <param name="prepare">Returns the action that gives what is offered now. Called at the press.</param>
    public RewardedOffer MakeOffer(UpgradeWindowView view, Func<Action?> prepare)
        => new(claims, view.buttonUpgradeFree, view.buttonTickets, prepare) { Limit = tickets };

    public void Give(CurrencyAmount goods, Rect from) => tickets.Give(goods, from);
}
