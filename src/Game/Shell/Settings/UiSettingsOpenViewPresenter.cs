/*
 * Runs the panel with the buttons for the settings and the shop. The settings open directly, by
 * button or by menu request, while a press on the shop button only goes out through
 * OnButtonShopPressed for a subscriber to act on.
 */
using Keepshore.Game.Monetization.Shop;
using Keepshore.Game.Services;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Shell.Settings;

/// <inheritdoc cref="IUiSettingsOpenViewPresenter"/>
public sealed class UiSettingsOpenViewPresenter(UiSettingsViewPresenter settings, CanvasSystem canvases, Clock clock, IShopChestController shopChestController)
    : UiPresenter<UiSettingsOpenView>, IUiSettingsOpenViewPresenter
{
    private readonly Subject<Unit> _onButtonShopPressed = new();

    public Observable<Unit> OnButtonShopPressed => _onButtonShopPressed;
    public Rect ShopPlace => View.placeShop;

    public override void Initialize()
    {
        base.Initialize();
        // The shop button stays hidden until ShowShopButton(true) is called.
        ShowShopButton(false);
        View.buttonSettings.Clicked.Subscribe(_ => ButtonSettings()).TiedTo(Disposables);
        // A menu request counts only while the button itself is available.
        canvases.Presses.MenuRequested.Where(_ => View.buttonSettings.IsAvailable).Subscribe(_ => ButtonSettings()).TiedTo(Disposables);
        View.buttonShop.Clicked.Subscribe(_onButtonShopPressed.OnNext).TiedTo(Disposables);
        View.SetShowAttention(false);
        // Asked once a second on real timers, so the mark can lag behind the shop by about a
        // second.
        Observable.Interval(TimeSpan.FromSeconds(1), clock.RealTimers).Subscribe(_ => View.SetShowAttention(shopChestController.HasAttention()))
            .TiedTo(Disposables);
    }

    public void ButtonSettings() => settings.Open();

    public void ShowPanel() => View.Show(true);

    public void HidePanel() => View.Hide();

    public void ShowShopButton(bool value)
    {
        View.buttonShop.Object.IsActive = value;
        // Showing the button also makes it pressable; hiding it leaves that state alone.
        if (value)
            View.buttonShop.IsInteractable = true;
    }
}
