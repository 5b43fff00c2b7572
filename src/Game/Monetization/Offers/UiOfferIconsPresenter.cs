using Keepshore.Engine.Assets;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Ecs;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Collections;

namespace Keepshore.Game.Monetization.Offers;

/// <summary>The buttons at the edge of the screen that open the offers again, at home only.</summary>
public sealed class UiOfferIconsPresenter(OfferContext offers, ISceneController scenes, AssetStore assets) : UiPresenter<UiOfferIconsView>
{
    private readonly Dictionary<OfferEntity, UiButtonOfferView> _shown = [];

    public override void Initialize()
    {
        base.Initialize();
        if (scenes.IsTravelLevel)
            return;
        var all = offers.GetStaticEntity();
        all.SubscribeAnyActive(Add).TiedTo(Disposables);
        all.SubscribeAnyActiveRemoved(Remove).TiedTo(Disposables);
    }

    private void Add(OfferEntity offer)
    {
        if (!offer.IsShownAt(EOfferShowElements.Button) || _shown.ContainsKey(offer))
            return;
        var view = View.collection.AddItem(OfferStyle.Of(offer, assets, static style => style.Button));
        view.Link(offer);
        _shown.Add(offer, view);
    }

    private void Remove(OfferEntity offer)
    {
        if (_shown.Remove(offer, out var view))
            View.collection.RemoveItem(view);
    }
}

public sealed class UiOfferIconsView : UiView
{
    public required UiCollectionCustomView<UiButtonOfferView> collection { get; init; }
}

/// <summary>
/// Opens one offer. The button of a new offer appears when its popup is closed, and flies to its place. Only there does it show its discount and its time.
/// </summary>
public sealed class UiButtonOfferView : LinkableUiView<OfferEntity>
{
    private const float FlightSeconds = 1;

    private readonly Lifetime _link = new();
    private GameConfig _config = null!;
    private TweenSystem _tweens = null!;

    public required Button button { get; init; }
    public required SceneObject face { get; init; }
    public required Image icon { get; init; }
    public required SceneObject rootSaleMark { get; init; }
    public required SceneObject rootTimer { get; init; }

    /// <summary>Remaining time of the offer, even of one without a discount.</summary>
    public required Label textDiscountCountdown { get; init; }

    public ETimeFormat timeFormat { get; init; } = ETimeFormat.DH_HM_MS;

    public void Construct(GameConfig config, TweenSystem tweens) => (_config, _tweens) = (config, tweens);

    protected override void OnCreated() => _link.TiedTo(this);

    protected override void Subscribe(OfferEntity offer)
    {
        icon.Picture = _config.GetIcon(offer.Settings.Value.Info.ButtonIcon);
        rootSaleMark.IsActive = rootTimer.IsActive = false;
        button.Clicked.Subscribe(_ => offer.IsWaitShow = true).TiedTo(_link);
        button.Object.IsActive = !offer.IsNew;
        if (offer.IsNew)
            offer.SubscribeOpenRemoved(Arrive).TiedTo(_link);
        else
            ShowMarks(offer);
    }

    protected override void OnClear() => _link.Clear();

    private void ShowMarks(OfferEntity offer)
    {
        rootSaleMark.IsActive = offer.Settings.Value.HasDiscount;
        offer.SubscribeTimeReminder(ShowTime, invokeOnSubscribe: true).TiedTo(_link);
    }

    private void ShowTime(OfferEntity offer, long seconds)
    {
        rootTimer.IsActive = true;
        textDiscountCountdown.Text = TimeSpan.FromSeconds(seconds).ToTimeFormat(timeFormat);
    }

    private void Arrive(OfferEntity offer)
    {
        if (button.Object.IsActive)
            return;
        button.Object.IsActive = true;
        // Reading the centre also updates the layout of the canvas, so it has to come before reading the position of the face, which was hidden until now.
        var start = button.Rect.Root!.Rect.Centre;
        var place = face.Transform.LocalPosition;
        face.Transform.Position = start;
        _tweens.MoveLocal(face, place, FlightSeconds).Ease(Eases.InOutSine).InRealTime().TiedTo(_link).Then(() => ShowMarks(offer));
    }
}
