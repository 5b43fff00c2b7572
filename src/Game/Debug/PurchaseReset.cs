using Keepshore.Game.Data;
using Keepshore.Game.Data.States;
using Keepshore.Game.Monetization.Shop;
using Keepshore.Game.Shell.Remote;

namespace Keepshore.Game.Debug;

/// <summary>
/// Lets a tester buy everything again on the same day, including offers. Goods that were already delivered are kept, but removed adverts come back.
/// </summary>
public sealed class PurchaseReset(TestStore store, IOffersState offers, IGameDataController data, IPelorin pelorin)
{
    public void Forget()
    {
        store.ForgetReceipts();
        foreach (var bought in offers.PurchasedOffers.ToArray())
            offers.RemovePurchase(bought.Id!);
        data.CurrentGameData.PurchasesProductId!.Clear();
        pelorin.IsPremium = false;
        data.Save();
    }
}
