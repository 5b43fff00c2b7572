using Keepshore.Engine.Composition;
using Keepshore.Engine.Logging;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Tweens;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Progression.Hints;
using Keepshore.Game.Shell.Scenes;
using R3;

namespace Keepshore.Game.Monetization.Shop;

/// <summary>The one way to the store. What was paid is given once, whatever happens on the way.</summary>
public interface IPurchaseController
{
    /// <summary>Tells each purchase, also one that was cut off in an earlier run and is completed now.</summary>
    Observable<PurchaseStatus> OnPurchaseComplete { get; }

    Observable<PurchaseFailureStatus> OnPurchaseFail { get; }

    Observable<RestoreStatusData> OnRestoreAppleTransactions { get; }

    /// <summary>None while the store does not sell it.</summary>
    StoreProduct? GetProductById(string id);

    /// <summary>Until the store sells again what it has sold today.</summary>
    TimeSpan TimeToNextSale { get; }

    /// <summary>One purchase at a time; another one fails at once.</summary>
    /// <param name="complete">Called when the disk holds the goods. They are given by the <see cref="IProductGoods"/>, never here.</param>
    void Purchase(string productId, Action<PurchaseStatus>? complete = null, Action<PurchaseFailureStatus>? fail = null);

    /// <summary>Asks the store for what the player bought before; the stream tells the end.</summary>
    void RestoreAppleTransactions();
}

/// <summary>Knows what is in products that are no packs of the shop.</summary>
public interface IProductGoods
{
    /// <summary>Books all of it before it returns, since the save is written then and the purchase confirmed.</summary>
    /// <returns>False when it does not know the product.</returns>
    bool Give(string productId);

    /// <summary>Books once more what lasts of a product, such as gear, for a player who has begun a new game.</summary>
    /// <returns>False when nothing of it lasts.</returns>
    bool Restore(string productId);
}

/// <inheritdoc cref="IPurchaseController"/>
/// <remarks>Each purchase is given, recorded and written to the disk before the store hears that it is done. Until then the store delivers it again.</remarks>
public sealed class PurchaseController(
    TestStore store, UiTestStoreViewPresenter counter, GameConfig config, IGameDataController data, ICurrencyController purse, UiHintsViewPresenter hints,
    Lazy<IReadOnlyList<IProductGoods>> goods, ISceneController scenes, SignalBus signals, TweenSystem tweens, Lifetime lifetime, Log log) : IPurchaseController, IInitializable
{
    private const float SecondsToNextWrite = 2;

    private readonly Subject<PurchaseStatus> _onPurchaseComplete = new();
    private readonly Subject<PurchaseFailureStatus> _onPurchaseFail = new();
    private readonly Subject<RestoreStatusData> _onRestoreAppleTransactions = new();
    private bool _isBuying;

    public Observable<PurchaseStatus> OnPurchaseComplete => _onPurchaseComplete;

    public Observable<PurchaseFailureStatus> OnPurchaseFail => _onPurchaseFail;

    public Observable<RestoreStatusData> OnRestoreAppleTransactions => _onRestoreAppleTransactions;

    public TimeSpan TimeToNextSale => store.LeftOfDay;

    private List<string> Transactions => data.CurrentGameData.PurchaseTransactionsId!;

    private List<string> Products => data.CurrentGameData.PurchasesProductId!;

    public void Initialize()
    {
        if (!scenes.IsTravelLevel)
            signals.GetStream<SignalLevelPrepareComplete>().Subscribe(_ => CompleteInterrupted()).TiedTo(lifetime);
    }

    public StoreProduct? GetProductById(string id) => store.Find(id);

    public void Purchase(string productId, Action<PurchaseStatus>? complete = null, Action<PurchaseFailureStatus>? fail = null)
    {
        if (_isBuying || store.Find(productId) is not { } product)
        {
            Fail(_isBuying ? EPurchaseFailure.DuplicateTransaction : EPurchaseFailure.Unavailable, fail);
            return;
        }
        _isBuying = true;
        counter.Ask(product, failure =>
        {
            _isBuying = false;
            if (failure is { } reason)
                Fail(reason, fail);
            else
                Complete(store.Pay(product), complete, fail);
        });
    }

    public void RestoreAppleTransactions()
    {
        foreach (var (product, transaction, _, _) in store.Receipts.Where(static receipt => receipt.IsConfirmed).ToArray())
        {
            // What was given in this game is never given again.
            if (!Transactions.Contains(transaction) && goods.Value.Any(each => each.Restore(product)))
                Transactions.Add(transaction);
            if (IapNoAdsController.IsNoAds(product) && !Products.Contains(product))
                Products.Add(product);
        }
        signals.Fire(new SignalSaveGame());
        _onRestoreAppleTransactions.OnNext(new RestoreStatusData(true));
    }

    private void CompleteInterrupted()
    {
        foreach (var receipt in store.Receipts.Where(static receipt => !receipt.IsConfirmed).ToArray())
            Complete(receipt, null, null);
    }

    private void Complete(StoreReceipt receipt, Action<PurchaseStatus>? complete, Action<PurchaseFailureStatus>? fail)
    {
        if (Transactions.Contains(receipt.TransactionId))
        {
            if (data.SaveNow())
                store.Confirm(receipt);
            Fail(EPurchaseFailure.DuplicateTransaction, fail);
            return;
        }
        // Recorded first: whatever breaks while it is given, it is never given again.
        Transactions.Add(receipt.TransactionId);
        if (!Give(receipt.ProductId))
        {
            Transactions.Remove(receipt.TransactionId);
            log.Error($"[{nameof(PurchaseController)}] Nobody knows what is in {receipt.ProductId}");
            Fail(EPurchaseFailure.Unavailable, fail);
            return;
        }
        Products.Add(receipt.ProductId);
        ConfirmOnceWritten(receipt, complete);
    }

    /// <summary>Ends the purchase as soon as the disk holds what was given. A full disk is tried again and again.</summary>
    private void ConfirmOnceWritten(StoreReceipt receipt, Action<PurchaseStatus>? complete)
    {
        if (!data.SaveNow())
        {
            tweens.RealDelay(SecondsToNextWrite, () => ConfirmOnceWritten(receipt, complete)).TiedTo(lifetime);
            return;
        }
        store.Confirm(receipt);
        var status = new PurchaseStatus(receipt.ProductId, receipt.TransactionId);
        _onPurchaseComplete.OnNext(status);
        complete?.Invoke(status);
    }

    private bool Give(string productId)
    {
        if (config.GetConfigIAPData().GetShopItemByProductId(productId) is not { } pack)
            return goods.Value.Any(each => each.Give(productId));
        // Whoever buys an island without adverts has it by the record alone.
        if (pack.ShopItemCurrency.Length == 0)
            return true;
        if (purse.GetCurrencyDataById(pack.ShopItemCurrency) is not { } currency)
            return false;
        purse.AddCurrency(new CurrencyAmount(currency, pack.ShopItemAmount));
        hints.ShowPurchaseShopItem(pack.ShopItemAmount, config.GetIcon(pack.ShopItemIcon), currency.icon);
        return true;
    }

    private void Fail(EPurchaseFailure reason, Action<PurchaseFailureStatus>? fail)
    {
        var status = new PurchaseFailureStatus(reason);
        _onPurchaseFail.OnNext(status);
        fail?.Invoke(status);
    }
}

public sealed record PurchaseStatus(string ProductId, string TransactionId);

public sealed record PurchaseFailureStatus(EPurchaseFailure PurchaseFailureReason);

/// <summary>Why nothing was bought.</summary>
public enum EPurchaseFailure
{
    Unavailable = 0,
    UserCancelled = 4,

    /// <summary>The player has it already, or is about to buy. Nobody needs to be told.</summary>
    DuplicateTransaction = 6,
    Unknown = 7,
}

/// <summary>How restoring purchases went.</summary>
public sealed record RestoreStatusData(bool Success, string Error = "");
