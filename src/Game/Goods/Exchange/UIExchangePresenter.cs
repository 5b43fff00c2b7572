/*
 * Opens the market's window and keeps its tabs in step with their toggles. Initialize wires the
 * tab handlers and hides the tabs, and Open hands the market to both handlers before it brings the
 * window to the front. Show then shows the selected tab, and Hide hides them all.
 */
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Widgets;

namespace Keepshore.Game.Goods.Exchange;

/// <summary>The market's window, with one tab to sell and one to buy.</summary>
public sealed class UIExchangePresenter(
    SellExchangeTabViewHandler sellTab, BuyExchangeTabViewHandler buyTab, IClosableViewHandler closable, IClosableBackgroundViewHandler closableBackground)
    : UiPresenter<UiExchangeView>
{
    public override void Initialize()
    {
        base.Initialize();
        View.Object.IsActive = false;
        View.Back = Hide;
        closable.Initialize(this, View);
        closableBackground.Initialize(this, View);
        sellTab.Initialize(View.sellExchangeTabView);
        buyTab.Initialize(View.buyExchangeTabView);
        foreach (var tab in View.toggleState)
        {
            tab.View!.Hide();
            // Toggle changes count only while the window is shown. Otherwise the tab is picked by
            // Show.
            tab.Toggle.Changed.Where(_ => IsShow()).Subscribe(tab.View.Show).TiedTo(tab);
        }
    }

    /// <param name="entity">The market's entity.</param>
    public void Open(GameEntity entity)
    {
        // The market comes first, because the sell tab sorts its goods by the market's level as
        // soon as it is shown.
        sellTab.SetEntity(entity);
        buyTab.SetEntity(entity);
        View.OpenInFront(this);
    }

    public override void Show()
    {
        base.Show();
        // Needs one toggle to be on, since First throws when none is.
        View.toggleState.First(static tab => tab.Toggle.IsOn).View!.Show(true);
    }

    public override void Hide()
    {
        base.Hide();
        foreach (var tab in View.toggleState)
            tab.View!.Hide();
    }
}

/// <summary>View of the market's window.</summary>
public sealed class UiExchangeView : UiViewCanvasGroup, IClosableView, IClosableBackgroundView
{
    /// <summary>The tabs, each with the view that it opens.</summary>
    public required IReadOnlyList<ToggleState> toggleState { get; init; }

    public required SellExchangeTabView sellExchangeTabView { get; init; }
    public required BuyExchangeTabView buyExchangeTabView { get; init; }
    public required Button CloseBtn { get; init; }
    public required Button CloseBackgroundBtn { get; init; }
}
