using Keepshore.Game.Data.Config;
using Keepshore.Game.Services.Remote;
using Keepshore.Game.Services.Scenes;

namespace Keepshore.Game.Monetization.Shop;

/// <summary>Removes the adverts that open by themselves, once the player has bought their removal.</summary>
public sealed class IapNoAdsController(
    GameConfig config, IPurchaseController store, IPurchasesState purchases, ISceneController scenes, IPelorin pelorin, SignalBus signals,
    Lifetime lifetime) : IInitializable
{
    /// <summary>Whether the product removes the adverts. Its id contains "noads".</summary>
    public static bool IsNoAds(string productId) => productId.Contains("noads", StringComparison.Ordinal);

    public void Initialize()
    {
        if (!config.GetConfigIAPData().NoAdsEnabled)
            return;
        store.OnPurchaseComplete.Subscribe(_ => CheckRestoringTransactions()).TiedTo(lifetime);
        store.OnRestoreAppleTransactions.Where(static restored => restored.Success).Subscribe(_ => CheckRestoringTransactions()).TiedTo(lifetime);
        if (!scenes.IsTravelLevel)
            signals.GetStream<SignalLevelStart>().Subscribe(_ => CheckRestoringTransactions()).TiedTo(lifetime);
    }

    /// <summary>Removes the adverts if the save lists the purchase of their removal. The store isn't asked.</summary>
    private void CheckRestoringTransactions()
    {
        if (!pelorin.IsPremium && purchases.PurchasedProductIds.Any(IsNoAds))
            pelorin.IsPremium = true;
    }
}
