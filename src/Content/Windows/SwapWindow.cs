/*
 * Builds a window with a list of exchanges, one row for each currency on offer. Make creates the
 * list, and its collection makes the rows from MakeRow. A row shows one source and two results:
 * the plain exchange above and the larger one, paid with an advert or a ticket, below.
 */
using Keepshore.Content.Symbols;
using Keepshore.Content.Windows.Kit;
using Keepshore.Game.Goods.Exchange;
using Keepshore.Game.Ui.Collections;

namespace Keepshore.Content.Windows;

/// <summary>The look of the window that exchanges the whole stock of a currency for another one.</summary>
public static class SwapWindow
{
    public static readonly Template<UiItemSellView> Template = new(nameof(UiItemSellView), Make);

    private static readonly Template<UiItemSellItemView> Row = new(nameof(UiItemSellItemView), MakeRow);

    private static UiItemSellView Make()
    {
        var frame = new WindowFrame(960, 470, Texts.Title().Says("exchange_swap"));
        var rows = Lists.Rows();
        frame.Content.Add(Lists.Make(Rect.Filling(), rows).Object);
        return frame.Root.Add(new UiItemSellView
        {
            Body = frame.Body,
            buttonClose = frame.Close,
            buttonCloseBack = frame.Background,
            collectionUiItemSellItems = rows.Object.Add(new UiCollection<UiItemSellItemView>(rows.Object, Row)),
        });
    }

    private static UiItemSellItemView MakeRow()
    {
        // Heights of the two ways to exchange, from the middle of the row.
        const float Plain = 68, Larger = -60;
        // At a height of 280, the row reaches 140 up and down from its middle. The upper button
        // covers 20 to 116 and the lower ones -117 to -3, so the two ways stay 23 apart.
        var row = new SceneObject("Row", Rect.Sized(0, 280), new Image(Looks.Card));
        var (source, target, reward) = (new PriceTag(size: Texts.Big), new PriceTag(size: Texts.Big), new PriceTag(size: Texts.Big));
        // Stands in the middle of the height, because both ways start from the same stock.
        row.Add(new SceneObject("Source", Rect.At(0, .5f, 210, 90, new(20, 2)))).Add(source.Object);
        // Draws an arrow and a result for either way. From the left, the source ends at 230, the
        // arrow covers 240 to 310 and the result starts at 310.
        foreach (var (gain, height) in (ReadOnlySpan<(PriceTag, float)>)[(target, Plain), (reward, Larger)])
        {
            row.Add(new SceneObject("Arrow", Rect.At(0, .5f, 70, 70, new(240, height)), Icons.Of(SymbolBook.Becomes)));
            row.Add(new SceneObject("Target", Rect.At(0, .5f, 200, 90, new(310, height)))).Add(gain.Object);
        }
        var exchange = Buttons.Wide("Exchange", Rect.At(1, .5f, 310, 96, new(-14, Plain)), Looks.Green, Texts.Light().Says("exchange_swap_all"));
        exchange.IsCostly = exchange.IsMain = true;
        row.Add(exchange.Object);
        // Advert and ticket get the same place, so they are alternatives. Rect and label are
        // passed as functions, since two buttons can't share one object.
        var (advert, ticket) = GiftButtons.Add(row, static () => Rect.At(1, .5f, 310, 114, new(-14, Larger)),
            static () => Texts.Light().Says("exchange_swap_all"));
        return row.Add(new UiItemSellItemView
        {
            sourceCurrency = source.AddView(),
            targetCurrency = target.AddView(),
            targetCurrencyReward = reward.AddView(),
            buttonExchange = exchange,
            buttonExchangeReward = advert,
            buttonExchangeTicket = ticket,
        });
    }
}
