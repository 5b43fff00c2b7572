using System.Globalization;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Storage;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Config.Sheets;

namespace Keepshore.Game.Monetization.Shop;

/// <summary>
/// The store of this computer. It asks no real money, so it sells each product once a day: without that it would print gems.
/// Its receipts stand apart from the save, as those of a real store do.
/// </summary>
public sealed class TestStore(GameConfig config, Preferences preferences, Clock clock)
{
    private const string Key = "Store.", Day = "yyyy-MM-dd", Open = "paid", Confirmed = "confirmed";

    private List<StoreProduct> Catalogue => config.GetStoreData().Products;

    private DateOnly Today => DateOnly.FromDateTime(clock.UtcNow);

    /// <summary>The last one of each product.</summary>
    public IEnumerable<StoreReceipt> Receipts => Catalogue.Select(product => Read(product.ProductId)).OfType<StoreReceipt>();

    /// <summary>Until what was sold today is sold again.</summary>
    public TimeSpan LeftOfDay => TimeSpan.FromDays(1) - clock.UtcNow.TimeOfDay;

    /// <summary>None when it was sold today, or was paid and not delivered yet.</summary>
    public StoreProduct? Find(string productId)
        => Read(productId) is { } last && (!last.IsConfirmed || last.Day == Today) ? null : Catalogue.Find(product => product.ProductId == productId);

    /// <summary>From now on the player has a right to the goods.</summary>
    public StoreReceipt Pay(StoreProduct product) => Write(new StoreReceipt(product.ProductId, Guid.NewGuid().ToString(), Today, false));

    /// <summary>The player has the goods.</summary>
    public void Confirm(StoreReceipt receipt) => Write(receipt with { IsConfirmed = true });

    /// <summary>For testers: everything is for sale again.</summary>
    public void ForgetReceipts()
    {
        foreach (var product in Catalogue)
            preferences.Set(Key + product.ProductId, "");
        preferences.Save();
    }

    private StoreReceipt? Read(string productId)
        => preferences.GetString(Key + productId).Split(' ') is [var day, var transaction, var state]
            && DateOnly.TryParseExact(day, Day, CultureInfo.InvariantCulture, DateTimeStyles.None, out var date)
            ? new StoreReceipt(productId, transaction, date, state != Open) : null;

    private StoreReceipt Write(StoreReceipt receipt)
    {
        preferences.Set(Key + receipt.ProductId, $"{receipt.Day.ToString(Day, CultureInfo.InvariantCulture)} {receipt.TransactionId} {(receipt.IsConfirmed ? Confirmed : Open)}");
        preferences.Save();
        return receipt;
    }
}

public sealed record StoreReceipt(string ProductId, string TransactionId, DateOnly Day, bool IsConfirmed);

/// <summary>All that the store sells.</summary>
public sealed class StoreData : DataContainerBase
{
    [PageName("StoreData")]
    public List<StoreProduct> Products = [];
}

public sealed class StoreProduct
{
    public string ProductId = "";
    public float Price;

    /// <summary>As the player reads it.</summary>
    public string PriceText => Write(Price);

    /// <summary>What it costs without a discount.</summary>
    /// <param name="discount">In percent.</param>
    public string GetFullPriceText(int discount) => Write(Price / (1 - discount / 100f));

    private static string Write(float price) => "$" + price.ToString("0.00", CultureInfo.CurrentCulture);
}
