using System.Globalization;
using Keepshore.Engine.Storage;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Config.Sheets;

namespace Keepshore.Game.Monetization.Shop;

/// <summary>
/// The store of the game, which takes no money. Since it is free, it sells each product only once a day; otherwise the player could get
/// unlimited gems. Its receipts are kept outside the save, like those of a real store.
/// </summary>
public sealed class TestStore(GameConfig config, Preferences preferences, Clock clock)
{
    private const string KeyPrefix = "Store.", DayFormat = "yyyy-MM-dd", Paid = "paid", Confirmed = "confirmed";

    private List<StoreProduct> Catalogue => config.GetStoreData().Products;
    private DateOnly Today => DateOnly.FromDateTime(clock.UtcNow);

    public int ProductCount => Catalogue.Count;

    /// <summary>The latest receipt of each product.</summary>
    public IEnumerable<StoreReceipt> Receipts => Catalogue.Select(product => Read(product.ProductId)).OfType<StoreReceipt>();

    /// <summary>Time until products that were sold today are for sale again.</summary>
    public TimeSpan LeftOfDay => TimeSpan.FromDays(1) - clock.UtcNow.TimeOfDay;

    /// <summary>Returns null when the product is unknown, was sold today, or was paid for and isn't delivered yet.</summary>
    public StoreProduct? Find(string productId)
    {
        var last = Read(productId);
        // A player who has set his clock back waits once more from today on, but not until the old date.
        if (last?.Day > Today)
            last = Write(last with { Day = Today });
        return last is null || last.IsConfirmed && last.Day < Today ? Catalogue.Find(product => product.ProductId == productId) : null;
    }

    /// <summary>Writes a receipt, which entitles the player to the goods.</summary>
    public StoreReceipt Pay(StoreProduct product) => Write(new StoreReceipt(product.ProductId, Guid.NewGuid().ToString(), Today, false));

    /// <summary>Marks the goods as delivered.</summary>
    public void Confirm(StoreReceipt receipt) => Write(receipt with { IsConfirmed = true });

    private StoreReceipt? Read(string productId)
        => preferences.GetString(KeyPrefix + productId).Split(' ') is [var day, var transaction, var state]
            && DateOnly.TryParseExact(day, DayFormat, CultureInfo.InvariantCulture, DateTimeStyles.None, out var date)
            ? new StoreReceipt(productId, transaction, date, state != Paid) : null;

    private StoreReceipt Write(StoreReceipt receipt)
    {
        preferences.Set(KeyPrefix + receipt.ProductId,
            $"{receipt.Day.ToString(DayFormat, CultureInfo.InvariantCulture)} {receipt.TransactionId} {(receipt.IsConfirmed ? Confirmed : Paid)}");
        preferences.Save();
        return receipt;
    }
}

public sealed record StoreReceipt(string ProductId, string TransactionId, DateOnly Day, bool IsConfirmed);

/// <summary>The table of products in the store.</summary>
public sealed class StoreData : DataContainerBase
{
    [PageName("StoreData")]
    public List<StoreProduct> Products = [];
}

/// <summary>Finds the table.</summary>
public static class StoreDataExtensions
{
    public static StoreData GetStoreData(this GameConfig config) => config.Table<StoreData>();
}

public sealed class StoreProduct
{
    /// <summary>Localization key of the price, which is the same for all products.</summary>
    public const string Price = "general_free";

    public string ProductId = "";
}
