using Keepshore.Game.Buildings;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Flying;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views.Handlers;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Effects;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Game.Goods.Orders;

/// <summary>Opens the orders when the hero stops in front of the board, and closes them when he leaves. He can walk on at any time.</summary>
public sealed class UiTradeOffersEntityViewHandler(
    IMarketOrdersService orders, ICurrencyController purse, Claims claims, UiFxViewPresenter effects, BoardCamera camera,
    ILocalizationSetter localization, SignalBus signals, Clock clock) : AGameEntityViewHandler<UiTradeOffersView>
{
    private const string AdPlacement = "ad_rewarded_order_skip";

    private OcMarketOrders _board = null!;
    private OrderFromBoard? _currentOrder;

    private Canvas Canvas => View.Object.Require<Canvas>();

    public override void Initialize(GameEntity entity, UiTradeOffersView view)
    {
        var building = entity.Building;
        _board = building.Object.Require<OcMarketOrders>();
        localization.InitLocalizable(view);
        view.AddSignalClick(signals);
        view.Object.IsActive = false;
        // First among its siblings, so that keys reach its buttons before those at the edges of the screen.
        view.Object.SiblingIndex = 0;
        view.Back = Hide;
        view.CloseBtn.Clicked.Subscribe(_ => Hide()).TiedTo(view);
        view.claimRewardBtn.Clicked.Subscribe(_ => Claim()).TiedTo(view);
        view.removeOrderBtn.Clicked.Subscribe(_ => Skip()).TiedTo(view);
        view.removeOrderByAdsBtn.SetAdPlacement(AdPlacement);
        view.removeOrderByAdsBtn.Activated.Subscribe(_ => SkipForAdvert()).TiedTo(view);
        orders.OnChange.Where(_ => view.IsShow()).Subscribe(_ => RefreshOrders()).TiedTo(view);
        purse.OnCurrencyChange.Where(_ => view.IsShow()).Subscribe(_ => ShowHeld()).TiedTo(view);

        building.OnLevelChange.AsUnitObservable().Merge(orders.OnChange).Prepend(Unit.Default).Subscribe(_ => ShowMark(building)).TiedTo(view);
        _board.ActivateTriggerZone.OnActivate.Subscribe(_ => Show(building)).TiedTo(view);
        _board.ActivateTriggerZone.OnDeactivate.Subscribe(_ => Hide()).TiedTo(view);
        camera.OnTaken.Subscribe(isTaken => YieldToCamera(isTaken, building)).TiedTo(view);
        Observable.Interval(TimeSpan.FromSeconds(1), clock.GameTimers)
            .Subscribe(_ => _board.HasResourcesSign.IsActive = building.Level > 0 && orders.HasResourcesOrders()).TiedTo(view);
    }

    /// <summary>Shows the mark as soon as there is a place for an order, which comes by boat.</summary>
    private void ShowMark(BuildingView building) => _board.ActivateTriggerZone.Show(building.Level > 0 && orders.GetMaxOrdersCount() > 0);

    private void Show(BuildingView building)
    {
        if (building.IsLocked)
            return;
        Canvas.IsVisible = true;
        View.ShowAnimation(null);
        // Closes hints, which would cover the orders.
        signals.Fire(new SignalShowView(View));
        camera.Open(_board, building);
        _currentOrder = null;
        RefreshOrders();
    }

    private void Hide()
    {
        if (!View.IsOpen)
            return;
        View.HideAnimation(null);
        camera.Close(_board);
    }

    /// <summary>
    /// Hides the orders while the camera shows something else: a filled order may bring a new level, and the camera then flies to what it unlocks. They stay
    /// open, so that the player goes on where he was.
    /// </summary>
    private void YieldToCamera(bool isCameraTaken, BuildingView building)
    {
        if (!View.IsOpen || Canvas.IsVisible != isCameraTaken)
            return;
        Canvas.IsVisible = !isCameraTaken;
        if (isCameraTaken)
            camera.Close(_board);
        else
            camera.Open(_board, building);
    }

    /// <summary>
    /// Lists the orders: first those that the player can fill, and last those that wait for a new one. The selected one stays selected while it is open, since
    /// otherwise a press could fill another one.
    /// </summary>
    private void RefreshOrders()
    {
        var sorted = orders.ActiveOrders.OrderBy(static order => order.IsClaim).ThenByDescending(orders.HasResources).ToList();
        View.portraitCollectionView.Clear();
        foreach (var order in sorted)
        {
            var portrait = View.portraitCollectionView.AddItem();
            portrait.Order = order;
            portrait.imagePortrait.Picture = View.Portraits[order.Id % View.Portraits.Count];
            portrait.SetHasResources(orders.HasResources(order));
            portrait.selectBtn.Clicked.Subscribe(_ => SelectOrder(order)).TiedTo(portrait);
            if (orders.IsClaim(order, out int left, out int total) && left > 0)
                portrait.StartTimer(left, total);
        }
        SelectOrder(_currentOrder is { IsClaim: false } && sorted.Contains(_currentOrder) ? _currentOrder : sorted.FirstOrDefault());
    }

    private void SelectOrder(OrderFromBoard? order)
    {
        // A countdown that went on would skip this order instead of the one for which the player has pressed the button.
        if (order != _currentOrder)
            View.removeOrderByAdsBtn.ResetState();
        _currentOrder = order;
        bool isOpen = order is { IsClaim: false };
        foreach (var portrait in View.portraitCollectionView.GetItems())
            portrait.SetSelected(portrait.Order == order);
        View.rootStateRegular.IsActive = View.claimRewardBtn.Object.IsActive = isOpen;
        View.rootsStateNoOrders.IsActive = !isOpen;
        View.requiredCollectionView.Clear();
        View.rewardCollectionView.Clear();
        if (isOpen)
        {
            foreach (var line in order!.Requires)
                View.requiredCollectionView.AddItem();
            foreach (var line in order.Rewards)
                View.rewardCollectionView.AddItem().Set(line.Id!, orders.GetMultAmount(line), purse.GetCurrencyDataById(line.Id)?.icon);
        }
        ShowHeld();
        ShowSkip(isOpen && !order!.IsManual);
    }

    /// <summary>Updates what depends on the purse. Goods may still fly into it while the orders are open.</summary>
    private void ShowHeld()
    {
        foreach (var portrait in View.portraitCollectionView.GetItems())
        {
            if (portrait.Order is { IsClaim: false } order)
                portrait.SetHasResources(orders.HasResources(order));
        }
        View.claimRewardBtn.IsInteractable = _currentOrder is { IsClaim: false } current && orders.HasResources(current);
        foreach (var (item, line) in View.requiredCollectionView.GetItems().Zip(_currentOrder?.Requires ?? []))
            item.Set(line.Id!, purse.GetAmount(line.Id!), line.Amount, purse.GetCurrencyDataById(line.Id)?.icon);
    }

    private void ShowSkip(bool isOffered)
    {
        View.removeOrderBtn.Object.IsActive = isOffered && orders.HasFreeRemoves;
        bool needsAdvert = isOffered && !orders.HasFreeRemoves;
        var advert = View.removeOrderByAdsBtn.Object;
        if (needsAdvert && !advert.IsActive)
            claims.ReportOffered(AdPlacement, "none");
        advert.IsActive = needsAdvert;
    }

    private void Claim()
    {
        if (_currentOrder is { } order)
            claims.ForTrade(() => orders.Claim(order, isSkipped: false), ShowReward);
    }

    private void ShowReward()
    {
        foreach (var reward in View.rewardCollectionView.GetItems())
        {
            if (purse.GetCurrencyDataById(reward.CurrencyId) is { } currency)
                effects.ShowCollectAdvanceAnimation(reward.Amount, currency, reward.rewardImage.Rect);
        }
        RefreshOrders();
    }

    private void Skip()
    {
        if (_currentOrder is { } order)
            claims.ForTrade(() => orders.Remove(order, ERemoveOrderType.Free), RefreshOrders);
    }

    /// <summary>Skips the order that is selected now, whatever is selected when the advert ends.</summary>
    private void SkipForAdvert()
    {
        if (_currentOrder is { } order)
            claims.ForAdvert(AdPlacement, () => orders.Remove(order, ERemoveOrderType.Ads), RefreshOrders);
    }
}
