/*
 * Flattens the offers and orders of the config into the row classes of the tables, each row paired
 * with a text that says where it came from. Both public methods only describe a lazy query; Make
 * runs it, checks for negative numbers and reports to the shared faults. The places begin with
 * names such as "offers_data" that don't end in ".csv", so Rows.AreComplete is false and the
 * Covers rules stay silent for these rows.
 */
using Keepshore.Game.Data.Config;
using Keepshore.Game.Goods.Orders;
using Keepshore.Game.Monetization.Offers;

namespace Keepshore.Content.Tables;

/// <summary>External offers and orders, which have another form than the tables, as rows of these, so that the same rules hold.</summary>
internal sealed class ExternalRows(GameConfig config, Faults faults)
{
    /// <summary>Returns a row for each product of each offer, or null if the offers are those of the table.</summary>
    public Rows<OffersScheme>? Offers() => Make(config.RowsRead<OfferVo>().SelectMany(static offer => offer.Categories
        .SelectMany(static category => category.Products.Select(product => (category.Type, product))).Index()
        .Select(each => (ReadOffer(offer, each.Index == 0, each.Item.Type.ToString(), each.Item.product), "offers_data, " + offer.Id))));

    /// <summary>Returns a row for each entry of the lists of orders, or null if the orders are those of the table.</summary>
    public Rows<OrderScheme>? Orders() => Make(config.RowsRead<MarketOrdersConfigVo>().SelectMany(static orders => (IEnumerable<(OrderScheme, string)>)
    [
        .. orders.orderCurrencies.Keys.Select(static id => (new OrderScheme { OrderCurrency = id }, "market_orders_data, orderCurrencies")),
        .. orders.buildingsAddOrdersCount.Select(static building => (new OrderScheme { BuildingId = building.Key, AddOrdersCount = building.Value },
            "market_orders_data, buildingsAddOrdersCount")),
        .. orders.rewardTiers.Index().Select(static tier => (new OrderScheme
        {
            RewardTier = $"{tier.Index + 1}",
            MonetaryId = tier.Item.CoinsReward.currencyId, MonetaryMutMin = tier.Item.CoinsReward.minMult, MonetaryMutMax = tier.Item.CoinsReward.maxMult,
            XpId = tier.Item.XpReward.currencyId, XPMultMin = tier.Item.XpReward.minMult, XPMultMax = tier.Item.XpReward.maxMult,
        }, $"market_orders_data, rewardTiers {tier.Index + 1}")),
        .. orders.queuedOrders.Index().SelectMany(static order => order.Item.required.Select(static line => (IsReward: false, Line: line))
            .Concat(order.Item.reward.Select(static line => (IsReward: true, Line: line))).Select(line => (line.IsReward
                ? new OrderScheme { QueueReward = line.Line.Id ?? "", QueueRewardAmount = line.Line.Amount }
                : new OrderScheme { QueueRequired = line.Line.Id ?? "", QueueRequiredAmount = line.Line.Amount },
                $"market_orders_data, queuedOrders {order.Index + 1}"))),
    ]));

    /// <summary>
    /// Only the first product of an offer carries the offer's own columns. The index runs across
    /// all categories: with two products in one category and one in the next, the first row is full
    /// and the other two have just Type, Content and Value.
    /// </summary>
    private static OffersScheme ReadOffer(OfferVo offer, bool isFirst, string type, OfferProductVo product)
    {
        var row = new OffersScheme { Type = type, Content = product.Content, Value = product.Value };
        // An empty Offer_ID marks a row as belonging to the offer above it, the layout that
        // Rows.Below accepts.
        if (!isFirst)
            return row;
        (row.Offer_ID, row.Product_ID, row.Discount) = (offer.Id, offer.ProductId, offer.Info.Discount);
        (row.Title, row.Description, row.Style) = (offer.Info.Title, offer.Info.Description, offer.Info.Style);
        (row.ButtonIcon, row.ShopIcon, row.PopupIcon) = (offer.Info.ButtonIcon, offer.Info.ShopIcon, offer.Info.PopupIcon);
        (row.TriggerType, row.Value1, row.Value2) = (offer.Trigger.Type, offer.Trigger.Value1, offer.Trigger.Value2);
        (row.DurationType, row.Duration, row.ShowElements) = (offer.DurationType, offer.Duration, offer.Info.ShowElements);
        return row;
    }

    /// <summary>
    /// Each row must be distinct as a dictionary key, since ToDictionary throws on a duplicate.
    /// </summary>
    private Rows<T>? Make<T>(IEnumerable<(T Row, string Place)> rows) where T : class
    {
        // Runs the query once, so the same objects serve as rows and as keys for their places.
        var places = rows.ToDictionary(static row => row.Row, static row => row.Place);
        // NotNegative runs at once, so an amount of -3 is already among the faults when the caller
        // gets the rows.
        return places.Count == 0 ? null : new Rows<T>([.. places.Keys], row => places[row], faults).NotNegative();
    }
}
