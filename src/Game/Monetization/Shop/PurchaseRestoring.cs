using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Platform;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Game.Monetization.Shop;

/// <summary>
/// Restores earlier purchases at the press of a button. The button is hidden on Android, whose store doesn't expect one, and while the shop doesn't sell
/// the removal of adverts: a new game offers everything else again.
/// </summary>
public sealed class PurchaseRestoring(
    IPurchaseController purchases, IModalWindowController modals, ILocalizationProvider words, PlatformFacts facts, GameConfig config)
{
    public void Initialize(Button button)
    {
        button.Object.IsActive = facts.Platform != EPlatform.Android && config.GetConfigIAPData().NoAdsEnabled;
        button.Clicked.Subscribe(_ =>
        {
            button.IsInteractable = false;
            purchases.RestoreAppleTransactions();
        }).TiedTo(button);
        purchases.OnRestoreAppleTransactions.Subscribe(result =>
        {
            button.IsInteractable = true;
            if (!result.Success)
                modals.UiNotificationOk(words.Get("ui_message_restore_purchase_failed", result.Error));
        }).TiedTo(button);
    }
}
