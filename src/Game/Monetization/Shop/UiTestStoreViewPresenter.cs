using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Monetization.Offers;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Monetization.Shop;

/// <summary>Shows the player a product of the test store, which is a gift, and asks whether he takes it.</summary>
public sealed class UiTestStoreViewPresenter(GameConfig config) : UiPresenter<UiTestStoreView>
{
    private Action<EPurchaseFailure?>? _answer;

    public override void Initialize()
    {
        base.Initialize();
        View.StartHidden(() => Answer(EPurchaseFailure.UserCancelled), View.buttonCancel, View.buttonCloseBack);
        View.buttonBuy.Clicked.Subscribe(_ => Answer(null)).TiedTo(Disposables);
        View.buttonFail.Clicked.Subscribe(_ => Answer(EPurchaseFailure.Unknown)).TiedTo(Disposables);
    }

    /// <param name="product">Null when nobody knows what it contains.</param>
    /// <param name="answer">Called once: with null when the player takes it, otherwise with the reason why the purchase failed.</param>
    public void Ask(OfferProductLook? product, Action<EPurchaseFailure?> answer)
    {
        _answer = answer;
        View.product.Object.IsActive = product is not null;
        if (product is { } look)
            View.product.Draw(look, Translate(look.CaptionKey));
        View.buttonFail.Object.IsActive = config.BuildType == EBuildType.Debug;
        View.OpenInFront(this);
    }

    private void Answer(EPurchaseFailure? failure)
    {
        var answer = _answer;
        _answer = null;
        View.HideAnimation(this);
        answer?.Invoke(failure);
    }
}

public sealed class UiTestStoreView : UiViewCanvasGroup
{
    public required UiProductItemView product { get; init; }
    public required Button buttonBuy { get; init; }

    /// <summary>Simulates a failed purchase. Only testers see it.</summary>
    public required Button buttonFail { get; init; }

    public required Button buttonCancel { get; init; }
    public required Button buttonCloseBack { get; init; }
}
