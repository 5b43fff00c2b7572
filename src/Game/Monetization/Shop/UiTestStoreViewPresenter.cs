using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Monetization.Offers;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Monetization.Shop;

/// <summary>Asks testers how a purchase in the test store ends. Players aren't asked, because its products are gifts.</summary>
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
    /// <param name="answer">Called once: with null when the product is taken, otherwise with the reason why the purchase failed.</param>
    public void Ask(OfferProductLook? product, Action<EPurchaseFailure?> answer)
    {
        if (config.BuildType != EBuildType.Debug)
        {
            answer(null);
            return;
        }
        _answer = answer;
        View.product.Object.IsActive = product is not null;
        if (product is { } look)
            View.product.Draw(look, Translate(look.CaptionKey));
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

    /// <summary>Simulates a failed purchase.</summary>
    public required Button buttonFail { get; init; }

    public required Button buttonCancel { get; init; }
    public required Button buttonCloseBack { get; init; }
}
