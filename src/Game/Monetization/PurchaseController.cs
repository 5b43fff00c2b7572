using Keepshore.Engine.Objects;
using Keepshore.Engine.Tweens;
using R3;

namespace Keepshore.Game.Monetization;

/// <summary>The store of this computer. It keeps purchases in the save, so there never is anything else to restore.</summary>
public sealed class PurchaseController(TweenSystem tweens, Lifetime lifetime) : IPurchaseController
{
    private const float AnswerSeconds = .5f;

    private readonly Subject<RestoreStatusData> _onRestoreAppleTransactions = new();

    public Observable<RestoreStatusData> OnRestoreAppleTransactions => _onRestoreAppleTransactions;

    public void RestoreAppleTransactions()
        => tweens.RealDelay(AnswerSeconds, () => _onRestoreAppleTransactions.OnNext(new RestoreStatusData(true))).TiedTo(lifetime);
}
