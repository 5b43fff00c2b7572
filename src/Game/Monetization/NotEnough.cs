using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Progression.Hints;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Game.Monetization;

/// <summary>Helps a player who lacks what a building costs: with an advert, a ticket or gems.</summary>
public interface IUiPopupNotEnoughRwViewPresenter
{
    /// <param name="currencyAmounts">The whole price.</param>
    /// <param name="offerCurrencyAmount">The part of it that is offered.</param>
    void Open(List<CurrencyAmount> currencyAmounts, CurrencyAmount offerCurrencyAmount);

    /// <summary>What an advert would give of each, in the same order; null where nothing is given.</summary>
    List<CurrencyAmount?> GetRewardCurrencies(List<CurrencyAmount> currencyAmounts);
}

/// <summary>Says how much is needed to skip a wait, and leads to the shop.</summary>
public interface IUiOfferNotEnoughViewPresenter
{
    void Open(CurrencyAmount amount);
}

/// <summary>Offers nothing to those who lack something, and only says what it is.</summary>
public sealed class NoHelpWhenNotEnough(UiHintsViewPresenter hints, ILocalizationProvider words) : IUiPopupNotEnoughRwViewPresenter, IUiOfferNotEnoughViewPresenter
{
    public void Open(List<CurrencyAmount> currencyAmounts, CurrencyAmount offerCurrencyAmount)
    {
    }

    public List<CurrencyAmount?> GetRewardCurrencies(List<CurrencyAmount> currencyAmounts) => [.. currencyAmounts.Select(static _ => (CurrencyAmount?)null)];

    public void Open(CurrencyAmount amount)
        => hints.ShowSimpleHint($"{words.Get("general_need")}: {amount.Amount} {words.Get($"currency_caption_{amount.Id}")}", 0, complete: null);
}
