using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Config.Sheets;

namespace Keepshore.Game.Progression.Rewards;

/// <summary>
/// Limits for the currencies in free gifts, and for those that tickets, adverts and gems buy. The unit is a minute of work, which
/// is worth one base amount of coins or goods in <see cref="Economy.Currencies.CurrenciesData"/> and grows with the player's
/// level. Other tables say how many minutes a gift or an offer brings, and these limits reduce it. They don't apply to what a
/// ticket or an advert adds to the reward for a new level or an island, since it can do so only once for each.
/// </summary>
public sealed class WorthData(GameConfig config) : DataContainerBase
{
    [PageName("WorthData"), RemoteKey("worth_data")]
    public List<ConfigScheme> Settings = [];

    /// <summary>Maximum value of each currency in a free gift, in minutes of work.</summary>
    [SettingKey("gift_minutes")] public float GiftMinutes = 3;

    /// <summary>Maximum value of a ticket or an advert, in minutes of work.</summary>
    [SettingKey("ticket_minutes")] public float TicketMinutes = 1;

    /// <summary>Maximum value of a gem, in minutes of work.</summary>
    [SettingKey("gem_minutes")] public float GemMinutes = .5f;

    /// <summary>Maximum value of all money that the shop gives for nothing on one day, in minutes of work.</summary>
    [SettingKey("pack_minutes")] public float PackMinutes = 5;

    /// <summary>Number of tickets or adverts that can be exchanged for coins in a row.</summary>
    [SettingKey("ticket_coins_in_row")] public int TicketCoinsInRow = 3;

    /// <summary>Playing time at home until another exchange is possible, in seconds.</summary>
    [SettingKey("ticket_coins_rest")] public int TicketCoinsRest = 360;

    /// <summary>Returns the maximum amount of a currency in a free gift, as a multiple of its base amount.</summary>
    public float GetGiftLimit(string currencyId) => GiftMinutes / GetMinutes(currencyId);

    /// <summary>Returns the value of a currency's base amount, in minutes of work.</summary>
    public float GetMinutes(string currencyId) => currencyId switch
    {
        "Gem" => GemMinutes,
        "Tickets" => TicketMinutes,
        _ => 1,
    };

    public override void ApplyData() => config.ConfigSchemeApplyData(this, Settings);
}

/// <summary>Calculates amounts at the player's level, depending on what is paid for them.</summary>
public static class WorthExtensions
{
    /// <param name="count">Number of base amounts in the table of the gift.</param>
    public static int GetFreeAmount(this IRewardProvider rewards, GameConfig config, string currencyId, float count)
        => rewards.GetMultiple(config, currencyId, MathF.Min(count, config.GetWorthData().GetGiftLimit(currencyId)));

    /// <summary>Returns the amount for a ticket or an advert.</summary>
    /// <param name="minutes">Value in the table of the offer, in minutes of work.</param>
    public static int GetForTicket(this IRewardProvider rewards, GameConfig config, string currencyId, float minutes)
        => rewards.GetMultiple(config, currencyId, MathF.Min(minutes, config.GetWorthData().TicketMinutes) / config.GetWorthData().GetMinutes(currencyId));

    /// <param name="minutes">Value in the table of the pack, in minutes of work.</param>
    public static int GetForGems(this IRewardProvider rewards, GameConfig config, string currencyId, float minutes, int gems)
        => rewards.GetMultiple(config, currencyId, MathF.Min(minutes, gems * config.GetWorthData().GemMinutes));
}
