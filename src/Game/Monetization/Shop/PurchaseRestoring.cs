using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Platform;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Game.Monetization.Shop;

/// <summary>Restores earlier purchases at the press of a button. The button is hidden on Android, whose store doesn't expect one.</summary>
public sealed class PurchaseRestoring(IPurchaseController purchases, IModalWindowController modals, ILocalizationProvider words, PlatformFacts facts)
{
    public void Initialize(Button button)
    {
        button.Object.IsActive = facts.Platform != EPlatform.Android;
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
