using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Config.Sheets;

namespace Keepshore.Game.Progression.Rewards;

/// <summary>
/// The rule for everything that a player gets without working for it. Its unit is a minute of work: one measure of a currency in
/// <see cref="Economy.Currencies.CurrenciesData"/>, which grows with the player's level. Other tables say how many minutes a gift or an
/// offer brings, and these limits hold whatever they say.
/// </summary>
public sealed class WorthData(GameConfig config) : DataContainerBase
{
    [PageName("WorthData"), RemoteKey("worth_data")]
    public List<ConfigScheme> Settings = [];

    /// <summary>Minutes of work that a free gift brings at most.</summary>
    [SettingKey("gift_minutes")] public float GiftMinutes = 3;

    /// <summary>Minutes of work that a ticket or an advert buys at most.</summary>
    [SettingKey("ticket_minutes")] public float TicketMinutes = 1;

    /// <summary>Minutes of work that a gem buys at most.</summary>
    [SettingKey("gem_minutes")] public float GemMinutes = .5f;

    /// <summary>Tickets that can be turned into coins one after the other.</summary>
    [SettingKey("ticket_coins_in_row")] public int TicketCoinsInRow = 3;

    /// <summary>Seconds of play at home until another one can be.</summary>
    [SettingKey("ticket_coins_rest")] public int TicketCoinsRest = 360;

    /// <summary>Measures of a currency that a free gift may hold.</summary>
    public float GetGiftLimit(string currencyId) => GiftMinutes / currencyId switch
    {
        "Gem" => GemMinutes,
        "Tickets" => TicketMinutes,
        _ => 1,
    };

    public override void ApplyData() => config.ConfigSchemeApplyData(this, Settings);
}

/// <summary>Amounts by what is paid for them, at the player's level.</summary>
public static class WorthExtensions
{
    /// <param name="minutes">Of work, as the table of the gift says.</param>
    public static int GetForNothing(this IRewardProvider rewards, GameConfig config, string currencyId, float minutes)
        => rewards.GetMeasures(config, currencyId, MathF.Min(minutes, config.GetWorthData().GetGiftLimit(currencyId)));

    /// <summary>For a ticket or an advert.</summary>
    /// <param name="minutes">Of work, as the table of the offer says.</param>
    public static int GetForTicket(this IRewardProvider rewards, GameConfig config, string currencyId, float minutes)
        => rewards.GetMeasures(config, currencyId, MathF.Min(minutes, config.GetWorthData().TicketMinutes));

    /// <param name="minutes">Of work, as the table of the pack says.</param>
    public static int GetForGems(this IRewardProvider rewards, GameConfig config, string currencyId, float minutes, int gems)
        => rewards.GetMeasures(config, currencyId, MathF.Min(minutes, gems * config.GetWorthData().GemMinutes));
}
