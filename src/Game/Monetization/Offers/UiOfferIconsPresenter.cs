using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Ecs;
using Keepshore.Game.Shell.Scenes;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Collections;

namespace Keepshore.Game.Monetization.Offers;

/// <summary>The buttons at the edge of the screen that open the offers again, at home only. Several offers are collapsed behind one button.</summary>
public sealed class UiOfferIconsPresenter(OfferContext offers, ISceneController scenes, TweenSystem tweens, CanvasSystem canvases)
    : UiPresenter<UiOfferIconsView>
{
    /// <summary>Time until several buttons are collapsed again, in seconds.</summary>
    private const float OpenSeconds = 8;

    private readonly Dictionary<OfferEntity, UiButtonOfferView> _shown = [];
    private Tween _collapse;

    public override void Initialize()
    {
        base.Initialize();
        Open(false);
        if (scenes.IsTravelLevel)
            return;
        View.buttonMore.Clicked.Subscribe(_ => Open(!View.icons.IsActive)).TiedTo(Disposables);
        var all = offers.GetStaticEntity();
        all.SubscribeAnyActive(Add).TiedTo(Disposables);
        all.SubscribeAnyActiveRemoved(Remove).TiedTo(Disposables);
    }

    private void Add(OfferEntity offer)
    {
        if (!offer.IsShownAt(EOfferShowElements.Button) || _shown.ContainsKey(offer))
            return;
        var view = View.collection.AddItem();
        view.OnArrive.Subscribe(_ => Open(true)).TiedTo(view);
        view.Link(offer);
        _shown.Add(offer, view);
        // Several buttons unfold only when the player asks for them, or when a new one arrives.
        Open(View.buttonMore.Object.IsActive && View.icons.IsActive);
    }

    private void Remove(OfferEntity offer)
    {
        if (!_shown.Remove(offer, out var view))
            return;
        View.collection.RemoveItem(view);
        Open(View.icons.IsActive);
    }

    private void Open(bool isOpen)
    {
        bool hasSeveral = _shown.Count > 1;
        View.buttonMore.Object.IsActive = hasSeveral;
        View.textCount.Text = $"{_shown.Count}";
        View.icons.IsActive = isOpen || !hasSeveral;
        _collapse.Kill();
        if (isOpen && hasSeveral)
            _collapse = tweens.RealDelay(OpenSeconds, () => Open(HasFocus())).TiedTo(View);
    }

    /// <summary>Whether the player is choosing one of the buttons by keys.</summary>
    private bool HasFocus() => canvases.Presses.Focus.Widget?.Object.IsWithin(View.Object) == true;
}

public sealed class UiOfferIconsView : UiView
{
    public required UiCollection<UiButtonOfferView> collection { get; init; }

    /// <summary>Contains the buttons of the offers.</summary>
    public required SceneObject icons { get; init; }

    public required Button buttonMore { get; init; }
    public required Label textCount { get; init; }
}

/// <summary>Opens one offer. The button of a new offer appears when its popup is closed, and flies to its place.</summary>
public sealed class UiButtonOfferView : LinkableUiView<OfferEntity>
{
    private const float FlightSeconds = 1;

    private readonly Lifetime _link = new();
    private readonly Subject<Unit> _onArrive = new();
    private GameConfig _config = null!;
    private TweenSystem _tweens = null!;

    public required Button button { get; init; }
    public required SceneObject face { get; init; }
    public required Image icon { get; init; }
    public required SceneObject rootSaleMark { get; init; }
    public required SceneObject rootTimer { get; init; }

    /// <summary>Remaining time of the offer, also of one without a discount.</summary>
    public required Label textDiscountCountdown { get; init; }

    /// <summary>Emits when the button of a new offer appears, before it flies to its place.</summary>
    public Observable<Unit> OnArrive => _onArrive;

    public void Construct(GameConfig config, TweenSystem tweens) => (_config, _tweens) = (config, tweens);

    protected override void OnCreated() => _link.TiedTo(this);

    protected override void Subscribe(OfferEntity offer)
    {
        icon.Picture = _config.GetIcon(offer.Settings.Value.Info.ButtonIcon);
        rootSaleMark.IsActive = offer.Settings.Value.HasDiscount;
        rootTimer.IsActive = false;
        button.Clicked.Subscribe(_ => offer.IsWaitShow = true).TiedTo(_link);
        offer.SubscribeTimeReminder(ShowTime, invokeOnSubscribe: true).TiedTo(_link);
        button.Object.IsActive = !offer.IsNew;
        if (offer.IsNew)
            offer.SubscribeOpenRemoved(_ => Arrive()).TiedTo(_link);
    }

    protected override void OnClear() => _link.Clear();

    private void ShowTime(OfferEntity offer, long seconds)
    {
        rootTimer.IsActive = true;
        textDiscountCountdown.Text = TimeUtils.ToHmsString(seconds);
    }

    private void Arrive()
    {
        if (button.Object.IsActive)
            return;
        button.Object.IsActive = true;
        _onArrive.OnNext(Unit.Default);
        // Reading the centre also updates the layout of the canvas, so it has to come before reading the position of the face, which was hidden until now.
        var start = button.Rect.Root!.Rect.Centre;
        var place = face.Transform.LocalPosition;
        face.Transform.Position = start;
        _tweens.MoveLocal(face, place, FlightSeconds).Ease(Eases.InOutSine).InRealTime().TiedTo(face);
    }
}
