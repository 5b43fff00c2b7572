/*
 * Takes an offer from being marked open to its popup and back. OpenAfterDelay and OpenWhenFree
 * wait one after the other, then Open fills the window. Refuse and Close start from the window and
 * clear IsOpen, while End reacts to the cleared mark, whoever cleared it. Both ways meet in
 * FadeOut.
 */
using Keepshore.Engine.Assets;
using Keepshore.Game.Ecs;
using Keepshore.Game.Services.Analytics;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Collections;

namespace Keepshore.Game.Monetization.Offers;

/// <summary>Shows the popup of the open offer.</summary>
public sealed class UiOfferPopupContainerPresenter(OfferContext offers, AssetStore assets, FreeMoment moment, TweenSystem tweens)
    : UiPresenter<UiOfferPopupContainerView>
{
    /// <summary>
    /// The wait in progress, first for the delay and then for a free moment, so that End can cancel
    /// either.
    /// </summary>
    private Tween _delay;

    public override void Initialize()
    {
        base.Initialize();
        View.StartHidden(Refuse);
        var observer = offers.GetStaticEntity();
        observer.SubscribeAnyOpen(OpenAfterDelay).TiedTo(Disposables);
        observer.SubscribeAnyOpenRemoved(_ => End()).TiedTo(Disposables);
    }

    private static AnalyticEvents.Offers.EOpenSource SourceOf(OfferEntity offer)
        => offer.IsNew ? AnalyticEvents.Offers.EOpenSource.force : AnalyticEvents.Offers.EOpenSource.button;

    /// <summary>
    /// A new offer with a ShowDelayS of 3 waits 3 seconds, one with -2 waits 0. An offer that the
    /// player opened by its button doesn't wait.
    /// </summary>
    private void OpenAfterDelay(OfferEntity offer)
        => _delay = tweens.RealDelay(offer.IsNew ? Math.Max(0, offer.Settings.Value.Info.ShowDelayS) : 0, () => OpenWhenFree(offer)).TiedTo(View);

    private void OpenWhenFree(OfferEntity offer) => _delay = tweens.When(() => !offer.IsNew || moment.IsNow, () => Open(offer)).TiedTo(View);

    private void Open(OfferEntity offer)
    {
        // The offer may have ended during the delay.
        if (!offer.IsOpen)
            return;
        // OfferView returns the first item, so a popup left here would be the one that Refuse,
        // Close and End act on.
        View.popupRoot.Clear();
        var popup = View.popupRoot.AddItem(OfferStyle.Of(offer, assets, static style => style.Popup));
        popup.Link(offer);
        popup.OnFail.Subscribe(_ => Close()).TiedTo(popup);
        View.textTitle.Text = Translate(offer.Settings.Value.Info.Title);
        View.OpenInFront(this);
        AnalyticEvents.Offers.Show(SourceOf(offer), offer.Guid.Value, offer.Settings.Value.ProductId);
    }

    /// <summary>
    /// Reports before Close, which clears IsOpen. An offer that has ended by itself is not reported
    /// as closed by the player.
    /// </summary>
    private void Refuse()
    {
        if (View.OfferView?.Offer is { IsOpen: true } offer)
            AnalyticEvents.Offers.Close(SourceOf(offer), offer.Guid.Value, offer.Settings.Value.ProductId);
        Close();
    }

    /// <summary>Marks the offer as closed, and closes the window. In a battle, the systems don't report the mark before the window is gone.</summary>
    private void Close()
    {
        View.OfferView?.Offer?.IsOpen = false;
        FadeOut();
    }

    private void End()
    {
        // Without this, the pending wait would go on for an offer that is no longer open.
        _delay.Kill();
        View.OfferView?.Unlink();
        FadeOut();
    }

    /// <summary>
    /// End also runs for an offer whose popup never appeared, so there may be nothing to hide.
    /// </summary>
    private void FadeOut()
    {
        if (View.IsOpen)
            View.HideAnimation(this);
    }
}

public sealed class UiOfferPopupContainerView : UiWindowView
{
    public required Label textTitle { get; init; }
    public required UiCollectionCustomView<UiOfferView> popupRoot { get; init; }

    /// <summary>The view of the offer that was opened last; null before the first one.</summary>
    public UiOfferView? OfferView => popupRoot.GetItems() is [var shown, ..] ? shown : null;
}
