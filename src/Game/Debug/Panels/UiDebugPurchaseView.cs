/*
 * Sends the product chosen in the dropdown to the purchase controller and shows the outcome.
 * Purchase starts it, and the controller's complete and fail signals both end in Finish, which
 * writes the result and updates the controls afterwards. Refresh runs when the panel is shown or
 * another product is chosen; it also resets the status text, which UpdateControls leaves alone.
 */
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Monetization.Shop;
using Keepshore.Game.Services.Remote;

namespace Keepshore.Game.Debug.Panels;

/// <summary>Buys any product in the same way as the shop, and shows what is recorded about purchases.</summary>
public sealed class UiDebugPurchaseView(IDebugSheet sheet) : UiDebugPanel
{
    public readonly Dropdown dropdownSelectItem = sheet.Dropdown();
    public readonly Button buttonPurchase = sheet.Button("Take");
    public readonly Label textPurchaseStatus = sheet.Line().Text();
    public readonly Toggle toggleHasAcquired = sheet.Line().Toggle("Was taken");
    public readonly Label textIsPremium = sheet.Text();
    public readonly Label textIsGdprApplicable = sheet.Text();
    public readonly Button buttonDisableGdpr = sheet.Line().Button("Take back the consent to adverts");

    private IPurchaseController _purchases = null!;
    private IGameDataController _data = null!;
    private IPelorin _pelorin = null!;
    private Log _log = null!;

    /// <summary>
    /// Empty if the dropdown has no option at its current index, for example when the store lists
    /// no products.
    /// </summary>
    private string Chosen => dropdownSelectItem.Options.ElementAtOrDefault(dropdownSelectItem.Value) ?? "";

    public void Construct(
        IPurchaseController purchases, GameConfig config, IGameDataController data, IPelorin pelorin, TweenSystem tweens, Log log)
    {
        (_purchases, _data, _pelorin, _log) = (purchases, data, pelorin, log);
        // The toggle only displays whether the save contains the product, so the tester can't
        // change it.
        toggleHasAcquired.IsInteractable = false;
        dropdownSelectItem.Options = [.. config.GetStoreData().Products.Select(static product => product.ProductId)];
        dropdownSelectItem.Changed.Subscribe(_ => Refresh()).TiedTo(this);
        OnShow.Subscribe(_ => Refresh()).TiedTo(this);
        On(buttonPurchase, Purchase);
        On(buttonDisableGdpr, pelorin.RevokeGdprConsent);
        // Neither signal is filtered by the chosen product, so purchases started elsewhere are
        // shown here too.
        purchases.OnPurchaseComplete.Subscribe(bought => Finish($"PurchaseComplete : {bought.ProductId}")).TiedTo(this);
        purchases.OnPurchaseFail.Subscribe(failure => Finish($"PurchaseFailure : {failure.PurchaseFailureReason}")).TiedTo(this);

        void Finish(string result)
        {
            WriteLog(result);
            // Waits until all other subscribers have handled the purchase, one of which may remove the adverts.
            tweens.RealDelay(0, UpdateControls).TiedTo(this);
        }
    }

    private void Purchase()
    {
        WriteLog($"StartPurchase : {Chosen}");
        // Disabled before the call, so that an answer during the call finds it so. UpdateControls
        // enables it again after success and failure alike.
        buttonPurchase.IsInteractable = false;
        _purchases.Purchase(Chosen);
    }

    private void Refresh()
    {
        // The game's own store needs no start.
        textPurchaseStatus.Text = "IsInitialized : True";
        UpdateControls();
    }

    private void UpdateControls()
    {
        buttonPurchase.IsInteractable = true;
        toggleHasAcquired.IsOn = _data.CurrentGameData.PurchasesProductId.Contains(Chosen);
        textIsPremium.Text = $"is premium : {_pelorin.IsPremium}";
        // The value can be null. That counts as false here, so the button to take back the consent
        // is then hidden.
        bool isGdprApplicable = _pelorin.IsGdprApplicable == true;
        textIsGdprApplicable.Text = $"is Gdpr : {isGdprApplicable}";
        buttonDisableGdpr.Object.IsActive = isGdprApplicable;
    }

    private void WriteLog(string text)
    {
        _log.Info($"[{nameof(UiDebugPurchaseView)}] {text}");
        textPurchaseStatus.Text = text;
    }
}
