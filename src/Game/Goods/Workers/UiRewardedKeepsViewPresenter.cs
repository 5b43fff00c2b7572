/*
 * Offers the player the goods of several piles at once, through a window and a button that leads
 * to it. The button's presenter checks once a second, and whenever a pile fills up, whether to
 * show itself, and a click opens the window. Opening rebuilds the list of piles; from then on a
 * timer redraws it, and the reward offer gets the collecting action only while something can be
 * collected. The window's items and its list of piles run in parallel, so they must change
 * together.
 */
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Buildings;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Goods.Piles;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Collections;

namespace Keepshore.Game.Goods.Workers;

/// <summary>Lists the piles of the island whose goods go into the purse. For a ticket or an advert, all of their goods fly to the hero.</summary>
public sealed class UiRewardedKeepsViewPresenter(
    Claims claims, IBuildingsProvider buildings, ICollectionZoneExecuteSystem collecting, GameConfig config, Clock clock)
    : UiPresenter<UiRewardedKeepsView>
{
    /// <summary>
    /// Shared with the button's presenter, so that an offer is reported as seen under the same
    /// placement that the window presents.
    /// </summary>
    internal const string AdPlacement = "ad_rewarded_get_res_from_keeps";

    private readonly List<OcCollectionZone> _piles = [];
    private RewardedOffer _offer = null!;

    public bool HasCollectProcess => collecting.IsSending;
    /// <summary>
    /// False while goods are being sent, and also for an empty list, since Exists then finds
    /// nothing.
    /// </summary>
    private bool CanCollect => !HasCollectProcess && _piles.Exists(collecting.CanCollect);

    public override void Initialize()
    {
        base.Initialize();
        View.StartHidden(Close);
        // The offer gets a function, not the action itself, so each call looks at the piles as
        // they are then; null means that there is nothing to collect.
        _offer = new RewardedOffer(claims, View.buttonReward, View.buttonTickets, () => CanCollect ? CollectAll : null, Close);
        Observable.Interval(TimeSpan.FromSeconds(1), clock.RealTimers).Where(_ => IsShow()).Subscribe(_ => Draw()).TiedTo(Disposables);
    }

    public void Open() => Open(wasSeen: false);

    /// <param name="wasSeen">Whether the button that opens the window has already shown the offer.</param>
    public void Open(bool wasSeen)
    {
        // A second call while the window is shown must not present the offer again or rebuild the
        // list.
        if (IsShow())
            return;
        View.OpenInFront(this);
        _offer.Present(AdPlacement, wasSeen: wasSeen);
        View.collectionRewardedKeepsItem.Clear();
        _piles.Clear();
        foreach (var entity in buildings.GetCollectionZones())
        {
            if (entity is { Building.Level: > 0, BuildingCollectionZone.Data.HoldsCarriedGood: false })
                Add(entity.BuildingCollectionZone.Data);
        }
        Draw();
    }

    public void Close()
    {
        if (IsShow())
            View.HideAnimation(this);
    }

    /// <summary>
    /// Adds one item and one pile, in that order of the list: Draw pairs them by position.
    /// </summary>
    private void Add(OcCollectionZone pile)
    {
        var item = View.collectionRewardedKeepsItem.AddItem();
        item.textCaption.Text = pile.Entity.Building.GetCaptionLocalize();
        item.iconResource.Picture = config.GetCurrencyData(pile.Good)?.icon;
        _piles.Add(pile);
    }

    private void Draw()
    {
        foreach (var (item, pile) in View.collectionRewardedKeepsItem.GetItems().Zip(_piles))
            item.Draw(pile);
        // Both ways of paying depend on the same condition, so neither can be chosen when there is
        // nothing to collect.
        View.buttonTickets.IsInteractable = View.buttonReward.Button.IsInteractable = CanCollect;
    }

    private void CollectAll()
    {
        // The filter is lazy: each pile is tested just before its own turn, after the earlier ones
        // were sent.
        foreach (var pile in _piles.Where(collecting.CanCollect))
            collecting.Send(pile);
    }
}

public sealed class UiRewardedKeepsView : UiWindowView
{
    public required ButtonRewardSmart buttonReward { get; init; }
    public required Button buttonTickets { get; init; }
    public required UiCollection<UiRewardedKeepsItemView> collectionRewardedKeepsItem { get; init; }
}

/// <summary>One pile, and how full it is.</summary>
public sealed class UiRewardedKeepsItemView : UiView
{
    public required Image iconResource { get; init; }
    public required Label textCaption { get; init; }
    public required Slider sliderResFullness { get; init; }
    public required Label textProgress { get; init; }
    public required SceneObject rootIsFull { get; init; }

    public void Draw(OcCollectionZone pile)
    {
        // Caps the units at the limit: 130 of 100 reads "100/100" with a full slider. A limit of 0
        // gives "0/0" and an empty slider instead of a division by zero.
        long capacity = pile.Stock.Limit, units = Math.Min(pile.Stock.Total, capacity);
        sliderResFullness.Value = capacity > 0 ? (float)units / capacity : 0;
        textProgress.Text = $"{units}/{capacity}";
        rootIsFull.IsActive = pile.IsFull;
    }
}

/// <summary>A button that opens the list of piles from anywhere at home while one of them is full. It needs a warehouse.</summary>
public sealed class UiRewardedKeepsButtonViewPresenter(
    UiRewardedKeepsViewPresenter window, ICollectionZoneExecuteSystem piles, IBuildingsProvider buildings, ISceneController scenes, Claims claims,
    GameConfig config, Clock clock) : UiPresenter<UiRewardedKeepsButtonView>
{
    /// <summary>Whether the button was reported as a new offer when it appeared. Otherwise its window is.</summary>
    private bool _wasSeen;

    public override void Initialize()
    {
        base.Initialize();
        // Comes before the early return, so that the button stays hidden where nothing is
        // subscribed.
        View.root.IsActive = false;
        if (scenes.IsTravelLevel || !config.GetAdConfigData().RwWarehouseButtonEnabled)
            return;
        View.buttonSelect.Clicked.Subscribe(_ => window.Open(_wasSeen)).TiedTo(Disposables);
        // A pile that was full before the level started is no news.
        SignalBus.GetStream<SignalLevelStart>().SelectMany(_ => piles.OnStockZoneFull).Subscribe(_ => Update(isNew: true)).TiedTo(Disposables);
        Observable.Interval(TimeSpan.FromSeconds(1), clock.RealTimers).Subscribe(_ => Update(isNew: false)).TiedTo(Disposables);
    }

    /// <param name="isNew">Whether a pile has just become full.</param>
    private void Update(bool isNew)
    {
        bool isShown = !window.IsShow() && HasFullPile();
        // Only the change from hidden to shown sets the flag and reports. If a second pile fills
        // up while the button is visible, nothing is reported again.
        if (isShown && !View.root.IsActive)
        {
            _wasSeen = isNew;
            if (isNew)
                claims.ReportSeen(UiRewardedKeepsViewPresenter.AdPlacement);
        }
        View.root.IsActive = isShown;
    }

    /// <summary>
    /// Asks the warehouse, because the window's own list is filled only when it opens.
    /// </summary>
    private bool HasFullPile()
        => buildings.GetWarehouseEntity() is { Building.Level: > 0 } warehouse && !window.HasCollectProcess
            && warehouse.Warehouse.Data.HasFullInCollectionZones();
}

public sealed class UiRewardedKeepsButtonView : UiView
{
    public required SceneObject root { get; init; }
    public required Button buttonSelect { get; init; }
}
