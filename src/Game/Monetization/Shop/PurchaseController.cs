using Keepshore.Game.Data;
using Keepshore.Game.Monetization.Offers;
using Keepshore.Game.Services.Scenes;

namespace Keepshore.Game.Monetization.Shop;

/// <summary>Sells products through the store. Purchased goods are given exactly once, even if the game is interrupted.</summary>
public interface IPurchaseController
{
    /// <summary>Emits each purchase once its goods are on disk. It may have been paid for in an earlier run that was interrupted.</summary>
    Observable<PurchaseStatus> OnPurchaseComplete { get; }

    Observable<PurchaseFailureStatus> OnPurchaseFail { get; }

    Observable<RestoreStatusData> OnRestoreAppleTransactions { get; }

    /// <summary>Returns null while the store doesn't sell the product.</summary>
    StoreProduct? GetProductById(string id);

    /// <summary>Time until products that were sold today are for sale again.</summary>
    TimeSpan TimeToNextSale { get; }

    /// <summary>Starts a purchase. A second one at the same time fails at once.</summary>
    /// <param name="complete">Called when the goods are on disk. The goods are given by <see cref="IProductGoods"/>, never by this callback.</param>
    void Purchase(string productId, Action<PurchaseStatus>? complete = null, Action<PurchaseFailureStatus>? fail = null);

    /// <summary>Restores the removal of adverts if this game lacks it. <see cref="OnRestoreAppleTransactions"/> emits the result.</summary>
    void RestoreAppleTransactions();
}

/// <summary>Gives the contents of the products of one kind.</summary>
public interface IProductGoods
{
    /// <summary>Books all goods before it returns, since the save is then written and the purchase confirmed.</summary>
    /// <returns>False when it can't give the product.</returns>
    bool Give(string productId);

    /// <summary>Returns what the player sees before he takes the product; null for one that it can't give.</summary>
    OfferProductLook? GetLook(string productId);
}

/// <inheritdoc cref="IPurchaseController"/>
/// <remarks>Each purchase is given, recorded and written to disk before it is confirmed to the store. Until then, the store
/// delivers it again.</remarks>
public sealed class PurchaseController(
    TestStore store, UiTestStoreViewPresenter checkout, IGameDataController data, IPurchasesState purchases, Lazy<IReadOnlyList<IProductGoods>> goods,
    ISceneController scenes, SignalBus signals, TweenSystem tweens, Lifetime lifetime, Log log) : IPurchaseController, IInitializable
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
    private List<string> Transactions => data.CurrentGameData.PurchaseTransactionsId;

    public void Initialize()
    {
        log.Info($"{nameof(PurchaseController)} Initialize");
        log.Info($"{nameof(PurchaseController)} OnInitialized products count = {store.ProductCount}");
        if (!scenes.IsTravelLevel)
            signals.GetStream<SignalLevelPrepareComplete>().Subscribe(_ => CompleteInterrupted()).TiedTo(lifetime);
    }

    public StoreProduct? GetProductById(string id) => store.Find(id);

    public void Purchase(string productId, Action<PurchaseStatus>? complete = null, Action<PurchaseFailureStatus>? fail = null)
    {
        if (_isBuying || store.Find(productId) is not { } product)
        {
            Fail(productId, _isBuying ? EPurchaseFailure.DuplicateTransaction : EPurchaseFailure.Unavailable, fail);
            return;
        }
        log.Info($"{nameof(PurchaseController)} Purchase start id = {productId}");
        _isBuying = true;
        checkout.Ask(goods.Value.Select(each => each.GetLook(productId)).FirstOrDefault(static look => look is not null), failure =>
        {
            _isBuying = false;
            if (failure is { } reason)
                Fail(productId, reason, fail);
            else
                Complete(store.Pay(product), complete, fail);
        });
    }

    public void RestoreAppleTransactions() => checkout.Ask(null, failure =>
    {
        if (failure is null)
            Restore();
        log.Info($"[{nameof(PurchaseController)}] OnRestore success = {failure is null}; error = {failure}");
        _onRestoreAppleTransactions.OnNext(new RestoreStatusData(failure is null, $"{failure}"));
    });

    private void Restore()
    {
        foreach (var (product, transaction, _, _) in store.Receipts.Where(static receipt => receipt.IsConfirmed).ToArray())
        {
            if (!IapNoAdsController.IsNoAds(product) || purchases.PurchasedProductIds.Contains(product))
                continue;
            purchases.Add(product);
            // Goods that were given in this game are never given again.
            if (Transactions.Contains(transaction))
                continue;
            Transactions.Add(transaction);
            Give(product);
        }
        signals.Fire(new SignalSaveGame());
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
            Fail(receipt.ProductId, EPurchaseFailure.DuplicateTransaction, fail);
            return;
        }
        // Recorded first, so that the goods are never given twice, even if an error occurs while they are given.
        Transactions.Add(receipt.TransactionId);
        if (!Give(receipt.ProductId))
        {
            Transactions.Remove(receipt.TransactionId);
            log.Error($"[{nameof(PurchaseController)}] The contents of {receipt.ProductId} are unknown");
            Fail(receipt.ProductId, EPurchaseFailure.Unavailable, fail);
            return;
        }
        purchases.Add(receipt.ProductId, allowsRepeats: true);
        ConfirmOnceWritten(receipt, complete);
    }

    private bool Give(string productId) => goods.Value.Any(each => each.Give(productId));

    /// <summary>Completes the purchase as soon as the goods are on disk. If they can't be written, it keeps trying.</summary>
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

    private void Fail(string productId, EPurchaseFailure reason, Action<PurchaseFailureStatus>? fail)
    {
        log.Info($"[{nameof(PurchaseController)}] Purchase '{productId}' failed: {reason}");
        var status = new PurchaseFailureStatus(reason);
        _onPurchaseFail.OnNext(status);
        fail?.Invoke(status);
    }
}

public sealed record PurchaseStatus(string ProductId, string TransactionId);

public sealed record PurchaseFailureStatus(EPurchaseFailure PurchaseFailureReason);

/// <summary>Reasons for a failed purchase.</summary>
public enum EPurchaseFailure
{
    Unavailable = 0,
    UserCancelled = 4,

    /// <summary>The goods of this purchase were given before, or another purchase is in progress. No message is needed.</summary>
    DuplicateTransaction = 6,
    Unknown = 7,
}

/// <summary>Result of restoring purchases.</summary>
public sealed record RestoreStatusData(bool Success, string Error = "");
