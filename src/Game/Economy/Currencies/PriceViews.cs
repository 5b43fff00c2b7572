using Keepshore.Engine.Solids;
using Keepshore.Game.Data;
using Keepshore.Game.Ui.Collections;

namespace Keepshore.Game.Economy.Currencies;

/// <summary>Shows a price as a row of amounts.</summary>
public static class PriceViews
{
    extension(UiCollection<UiCurrencyView> views)
    {
        public void Show(IEnumerable<CurrencyAmount> price)
        {
            views.Clear();
            foreach (var amount in price)
                views.AddItem().SetCurrencyAmount(amount);
        }

        /// <summary>Colours each amount by whether the player has it.</summary>
        public void Tint(ICurrencyController purse, Colour enough, Colour notEnough)
        {
            foreach (var view in views.GetItems())
                view.textAmount.Tint = purse.HasCurrency(view.CurrencyId, view.Amount) ? enough : notEnough;
        }
    }
}
