/*
 * Turns the rows of the offer table into one OfferVo per offer. ImportDataComplete groups
 * TableData by offer and type, IsComplete drops and reports an offer with an unknown type, and
 * Read builds the others. TableData therefore has to be filled before ImportDataComplete runs,
 * which leaves its result in Offers.
 */
using Keepshore.Game.Characters.Indicators;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Config.Sheets;

namespace Keepshore.Game.Monetization.Offers;

/// <summary>The table of special offers.</summary>
public sealed class OffersData(GameConfig config) : DataContainerBase
{
    [PageName("OffersData")]
    public List<OffersScheme> TableData = [];

    [RemoteKey("offers_data")]
    public List<OfferVo> Offers = [];

    /// <summary>
    /// The check has to come before Read, whose Enum.Parse throws on a type it doesn't know. Offers
    /// is replaced rather than extended, so a second import leaves no duplicates.
    /// </summary>
    public override void ImportDataComplete()
        => Offers = [.. GameConfig.GetParseGroups(TableData, static row => row.Offer_ID, static row => row.Type).Values.Where(IsComplete).Select(Read)];

    /// <summary>Names the kinds that don't exist. Their offers are left out as a whole, since a part of one would be sold for the price of all.</summary>
    private bool IsComplete(List<OffersScheme> rows)
    {
        // Collects the bad rows instead of stopping at the first, so that one import reports them
        // together. The comparison is case-sensitive.
        var unknown = rows.FindAll(static row => !Enum.TryParse<EItemCategoryType>(row.Type, out _));
        foreach (var row in unknown)
        {
            string[] kinds = Enum.GetNames<EItemCategoryType>();
            config.Report(row, nameof(row.Type), $"the offer {rows[0].Offer_ID} is left out, since '{row.Type}' is none of {string.Join(", ", kinds)}"
                + Suggestion.For(row.Type, kinds));
        }
        return unknown.Count == 0;
    }

    /// <summary>
    /// Takes the settings of the offer from its first row, and just Type, Content and Value from
    /// the rows below. Rows of the types A, B, A give two categories in order of first appearance:
    /// A with two products, then B with one.
    /// </summary>
    private static OfferVo Read(List<OffersScheme> rows)
    {
        var first = rows[0];
        return new OfferVo
        {
            Enabled = first.Enabled,
            Id = first.Offer_ID,
            CategoryId = first.CategoryId,
            Priority = first.Priority,
            DurationType = first.DurationType,
            Duration = first.Duration,
            ProductId = first.Product_ID,
            Categories =
            [
                .. rows.GroupBy(static row => row.Type).Select(static category => new OfferProductCategoryVo
                {
                    Type = Enum.Parse<EItemCategoryType>(category.Key),
                    Products = [.. category.Select(static row => new OfferProductVo { Content = row.Content, Value = row.Value })],
                }),
            ],
            Info = new OfferInfoVo
            {
                Title = first.Title,
                Description = first.Description,
                Discount = first.Discount,
                ShowDelayS = first.ShowDelayS,
                ShowElements = first.ShowElements,
                Style = first.Style,
                ButtonIcon = first.ButtonIcon,
                ShopIcon = first.ShopIcon,
                PopupIcon = first.PopupIcon,
            },
            Trigger = new OfferTriggerVo { Type = first.TriggerType, Value1 = first.Value1, Value2 = first.Value2 },
        };
    }
}

/// <summary>Finds the table.</summary>
public static class OffersDataExtensions
{
    public static OffersData GetConfigOffersData(this GameConfig config) => config.Table<OffersData>();
}

/// <summary>A row of the table. The first row of an offer has its id; rows below without an id add products to it.</summary>
public sealed class OffersScheme
{
    public bool Enabled;
    public string Offer_ID = "", Product_ID = "";
    public int Discount;

    public string Type = "";
    public string Content = "";
    public int Value;

    /// <summary>
    /// Both are localization keys, translated when the offer is shown.
    /// </summary>
    public string Title = "", Description = "";
    /// <summary>
    /// Delays the popup of a new offer only; a negative value counts as 0.
    /// </summary>
    public float ShowDelayS;
    public EOfferShowElements ShowElements;
    public string Style = "";
    public string ButtonIcon = "", ShopIcon = "", PopupIcon = "";

    public EOfferTriggerType TriggerType;
    public string Value1 = "", Value2 = "";

    public EOfferDurationType DurationType;
    public int Duration;
    public string CategoryId = "";
    public int Priority;
}
