using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Platform;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Game.Monetization.Shop;

/// <summary>Restores earlier purchases at the press of a button. The button is hidden on Android, whose store doesn't expect one.</summary>
public sealed class PurchaseRestoring(
    IPurchaseController purchases, IModalWindowController modals, ILocalizationProvider words, PlatformFacts facts, TweenSystem tweens)
{
    /// <summary>Seconds for which the button is locked at least, so that the player sees that something happens.</summary>
    private const float LockTime = .6f;

    /// <param name="done">Shown after a success. It hides itself.</param>
    public void Initialize(Button button, SceneObject done)
    {
        button.Object.IsActive = facts.Platform != EPlatform.Android;
        button.Clicked.Subscribe(_ =>
        {
            button.IsInteractable = false;
            tweens.RealDelay(LockTime, purchases.RestoreAppleTransactions).TiedTo(button);
        }).TiedTo(button);
        purchases.OnRestoreAppleTransactions.Subscribe(result =>
        {
            button.IsInteractable = true;
            done.IsActive = result.Success;
            if (!result.Success)
                modals.UiNotificationOk(words.Get("ui_message_restore_purchase_failed", result.Error));
        }).TiedTo(button);
    }
}
