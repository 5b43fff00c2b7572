using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Levels;

namespace Keepshore.Game.Economy.Rewards;

/// <summary>Calculates rewards that grow with the player's level.</summary>
public interface IRewardProvider
{
    /// <summary>Converts a value at the first level to the player's level, and rounds it.</summary>
    /// <param name="addMult">Additional factor.</param>
    int GetSmartRewardAmountByPlayerLevel(float value, string currencyId, float addMult);

    /// <summary>Returns a multiple of the currency's base amount at the player's level.</summary>
    int GetMultiple(string currencyId, float count);

    /// <summary>
    /// Returns the currency that tickets and adverts bring by default, with its base amount at the first level; null if the tables are incomplete.
    /// </summary>
    CurrencyAmount? GetDefaultReward();

    /// <summary>Replaces the amount with a multiple of the currency's base amount at the player's level. Returns the same object.</summary>
    /// <param name="addMult">Additional factor.</param>
    /// <param name="countMultiplier">Number of base amounts.</param>
    CurrencyAmount ConvertToSmartReward(CurrencyAmount currencyAmount, float addMult, long countMultiplier);

    /// <summary>Returns the multiplier at the player's level from a column of <see cref="CurrenciesData"/>.</summary>
    float GetMult(string sRMult);
}

/// <inheritdoc cref="IRewardProvider"/>
public sealed class RewardProvider(GameConfig gameConfig, IPlayerService players, Log log) : IRewardProvider
{
    private CurrenciesData Currencies => gameConfig.GetCurrenciesData();
    private int Level => players.Player.Level.CurrentValue;

    public int GetSmartRewardAmountByPlayerLevel(float value, string currencyId, float addMult)
        => Round(value * GetMult(Currencies.GetDataById(currencyId)?.SRMult ?? "") * addMult);

    public int GetMultiple(string currencyId, float count)
        => GetSmartRewardAmountByPlayerLevel(Currencies.GetDefaultCurrencyAmountForSmartMode(currencyId), currencyId, count);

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
        if (Currencies.GetDataById(currencyAmount.Id) is not null)
            currencyAmount.SetAmount(countMultiplier * GetMultiple(currencyAmount.Id, addMult));
        return currencyAmount;
    }

    public float GetMult(string sRMult) => Currencies.GetDataByLevel(Level)?.GetMult(sRMult) ?? 1;

    /// <summary>Rounds small numbers up, and others to the nearest multiple of five.</summary>
    private static int Round(float amount) => (int)(amount > 10 ? MathF.Round(amount / 5) * 5 : MathF.Ceiling(amount));
}
