using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Tweens;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Ecs;
using Keepshore.Game.Shell.Scenes;
using Keepshore.Game.Shell.Utilities;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Collections;
using R3;

namespace Keepshore.Game.Monetization.Offers;

/// <summary>The buttons at the edge of the home island's screen that open the offers again. Several stand behind one of their own.</summary>
public sealed class UiOfferIconsPresenter(OfferContext offers, ISceneController scenes, TweenSystem tweens) : UiPresenter<UiOfferIconsView>
{
    /// <summary>Seconds for which several offers stay out.</summary>
    private const float OpenSeconds = 8;

    private readonly Dictionary<OfferEntity, UiButtonOfferView> _shown = [];
    private Tween _folding;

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
        if (!offer.StandsAt(EOfferShowElements.Button) || _shown.ContainsKey(offer))
            return;
        var view = View.collection.AddItem();
        view.Link(offer);
        _shown.Add(offer, view);
        Open(true);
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
        bool areMany = _shown.Count > 1;
        View.buttonMore.Object.IsActive = areMany;
        View.textCount.Text = $"{_shown.Count}";
        View.icons.IsActive = isOpen || !areMany;
        _folding.Kill();
        if (isOpen && areMany)
            _folding = tweens.RealDelay(OpenSeconds, () => Open(false)).TiedTo(View);
    }
}

public sealed class UiOfferIconsView : UiView
{
    public required UiCollection<UiButtonOfferView> collection { get; init; }

    /// <summary>Bears the buttons of the offers.</summary>
    public required SceneObject icons { get; init; }

    public required Button buttonMore { get; init; }

    public required Label textCount { get; init; }
}

/// <summary>Opens one offer. That of a new one comes flying when its popup has been closed.</summary>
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

    public required Label textDiscountCountdown { get; init; }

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
        // Asking for the centre lays out the canvas. The place of a face that was hidden is known only after that.
        var start = button.Rect.Root!.Rect.Centre;
        var place = face.Transform.LocalPosition;
        face.Transform.Position = start;
        _tweens.MoveLocal(face, place, FlightSeconds).Ease(Eases.InOutSine).InRealTime().TiedTo(face);
    }
}
