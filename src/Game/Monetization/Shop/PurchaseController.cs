using Keepshore.Engine.Objects;
using Keepshore.Engine.Tweens;
using R3;

namespace Keepshore.Game.Monetization.Shop;

/// <summary>The way to the store.</summary>
public interface IPurchaseController
{
    Observable<RestoreStatusData> OnRestoreAppleTransactions { get; }

    /// <summary>Asks the store for what the player bought before; the stream tells the end.</summary>
    void RestoreAppleTransactions();
}

/// <summary>The store of this computer. It keeps purchases in the save, so there never is anything else to restore.</summary>
public sealed class PurchaseController(TweenSystem tweens, Lifetime lifetime) : IPurchaseController
{
    private const float AnswerSeconds = .5f;

    private readonly Subject<RestoreStatusData> _onRestoreAppleTransactions = new();

    public Observable<RestoreStatusData> OnRestoreAppleTransactions => _onRestoreAppleTransactions;

    public void RestoreAppleTransactions()
        => tweens.RealDelay(AnswerSeconds, () => _onRestoreAppleTransactions.OnNext(new RestoreStatusData(true))).TiedTo(lifetime);
}

/// <summary>How restoring purchases went.</summary>
public sealed record RestoreStatusData(bool Success, string Error = "");
