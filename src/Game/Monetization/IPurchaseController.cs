using R3;

namespace Keepshore.Game.Monetization;

/// <summary>The way to the store.</summary>
public interface IPurchaseController
{
    Observable<RestoreStatusData> OnRestoreAppleTransactions { get; }

    /// <summary>Asks the store for what the player bought before; the stream tells the end.</summary>
    void RestoreAppleTransactions();
}
