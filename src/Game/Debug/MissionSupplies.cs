using Keepshore.Game.Buildings;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Levels;
using Keepshore.Game.Ecs;
using Keepshore.Game.Goods.Exchange;
using Keepshore.Game.Goods.Piles;

namespace Keepshore.Game.Debug;

/// <summary>Gives the player resources other than experience, but only if he could already get them by playing.</summary>
public sealed class MissionSupplies(
    GameConfig config, ICurrencyController purse, IResourceTargetProvider sources, IBuildingsProvider buildings, IPlayerService player)
{
    public CurrencyData? Find(string? id) => purse.GetCurrencyDataById(id);

    /// <exception cref="MissionCompleteException">Some of the resources aren't available yet. The message names them.</exception>
    public void Give(IReadOnlyList<CurrencyAmount> amounts)
    {
        Check(amounts);
        foreach (var amount in amounts.Where(static amount => amount.Currency is { isXp: false }))
            purse.AddCurrency(amount, playSound: true);
    }

    /// <inheritdoc cref="Give"/>
    public void Check(IReadOnlyList<CurrencyAmount> amounts)
    {
        string missing = string.Join('\n', amounts.Where(amount => !IsAvailable(amount.Id)).Select(static amount => $"Unavailable resource '{amount.Id}'"));
        MissionCompleteException.Check(missing.Length == 0, missing);
    }

    // What he has, he can get. Coins are available when something can be sold. Goods that the market buys count as available too. SellFromLevel is a level of
    // the market; the player's level only approximates it.
    private bool IsAvailable(string id)
        => purse.GetAmount(id) > 0 || sources.GetNearestMiningResourceByType(id) is not null || sources.GetProductionCurrenciesBuildings(id) is not null
            || (id == GameConfig.REGULAR_COINS ? HasStall()
                : config.GetConvertersTableData().GetConvertByCurrencyId(id) is { } row && player.Player.Level.CurrentValue >= row.SellFromLevel);

    private bool HasStall() => ((GameEntity?[])[buildings.GetTradeTent(), buildings.GetCashier(), buildings.GetMarketEntity()])
        .Any(static stall => stall is { Building.Level: > 0 });
}
