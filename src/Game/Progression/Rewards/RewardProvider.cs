using Keepshore.Engine.Logging;
using Keepshore.Game.Characters.Hero;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;

namespace Keepshore.Game.Progression.Rewards;

/// <summary>Works out rewards that grow with the player's level.</summary>
public interface IRewardProvider
{
    /// <summary>A value at the first level as it is now, in a round number.</summary>
    int GetSmartRewardAmountByPlayerLevel(float value, string currencyId, float addMult);

    /// <summary>For offers without a reward of their own; it does not grow.</summary>
    CurrencyAmount? GetDefaultReward();

    /// <summary>Turns an amount into so many measures of its currency. The same object comes back.</summary>
    CurrencyAmount ConvertToSmartReward(CurrencyAmount currencyAmount, float addMult, long countMultiplier);

    /// <summary>The multiplier of a column at the player's level.</summary>
    float GetMult(string sRMult);
}

/// <inheritdoc cref="IRewardProvider"/>
public sealed class RewardProvider(GameConfig gameConfig, IPlayerService players, Log log) : IRewardProvider
{
    private CurrenciesData Currencies => gameConfig.GetCurrenciesData();

    private int Level => players.Player.Level.CurrentValue;

    public int GetSmartRewardAmountByPlayerLevel(float value, string currencyId, float addMult)
        => Round(value * GetMult(Currencies.GetDataById(currencyId)?.SRMult ?? "") * addMult);

    public CurrencyAmount? GetDefaultReward()
    {
        if (Currencies.GetDataByLevel(Level) is null)
        {
            log.Error($"[RwUiOfferProvider] GetDefaultUiOfferReward data not found playerLevel = {Level}");
            return null;
        }
        string id = gameConfig.GetAdConfigData().RwUiOfferSmartModeDefaultCurrency;
        int amount = Round(Currencies.GetDefaultCurrencyAmountForSmartMode(id));
        var reward = gameConfig.DeserializeCurrencyAmount(id, amount);
        if (reward is null)
            log.Error($"[RwUiOfferProvider] GetDefaultUiOfferReward defaultReward parse error currencyId = {id}; amount = {amount}");
        return reward;
    }

    public CurrencyAmount ConvertToSmartReward(CurrencyAmount currencyAmount, float addMult, long countMultiplier)
    {
        if (Currencies.GetDataById(currencyAmount.Id) is { } row)
            currencyAmount.SetAmount(countMultiplier * GetSmartRewardAmountByPlayerLevel(row.SRValue, currencyAmount.Id, addMult));
        return currencyAmount;
    }

    public float GetMult(string sRMult) => Currencies.GetDataByLevel(Level)?.GetMult(sRMult) ?? 1;

    /// <summary>Small numbers up to a whole one, others to the nearest five.</summary>
    private static int Round(float amount) => (int)(amount > 10 ? MathF.Round(amount / 5) * 5 : MathF.Ceiling(amount));
}

public static class RewardProviderExtensions
{
    /// <summary>So many measures of a currency at the player's level.</summary>
    public static int GetMeasures(this IRewardProvider rewards, GameConfig config, string currencyId, float count)
        => rewards.GetSmartRewardAmountByPlayerLevel(config.GetCurrenciesData().GetDefaultCurrencyAmountForSmartMode(currencyId), currencyId, count);
}
