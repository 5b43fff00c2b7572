/*
 * Connects the top buttons to their targets: settings open directly, while shop presses are only
 * passed on through an observable for others to handle. Initialize sets the starting state and
 * makes the subscriptions, which end with Disposables.
 */
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Loop;
using Keepshore.Game.Monetization;
using R3;

namespace Keepshore.Game.Ui.Settings;

/// <inheritdoc cref="IUiSettingsOpenViewPresenter"/>
public sealed class UiSettingsOpenViewPresenter(UiSettingsViewPresenter settings, CanvasSystem canvases, Clock clock, IShopChestController? shopChestController = null)
    : UiPresenter<UiSettingsOpenView>, IUiSettingsOpenViewPresenter
{
    private readonly Subject<Unit> _onButtonShopPressed = new();

    public Observable<Unit> OnButtonShopPressed => _onButtonShopPressed;

    public Button ShopButton => View.buttonShop;

    public override void Initialize()
    {
        base.Initialize();
        ShowShopButton(false);
        View.buttonSettings.Clicked.Subscribe(_ => ButtonSettings()).AddTo(Disposables);
        // The menu key counts only while the settings button itself is available, so it can't open
        // settings when the button couldn't.
        canvases.Presses.MenuAsked.Where(_ => View.buttonSettings.IsAvailable).Subscribe(_ => ButtonSettings()).AddTo(Disposables);
        View.buttonShop.Clicked.Subscribe(_onButtonShopPressed.OnNext).AddTo(Disposables);
        View.SetShowAttention(false);
        if (shopChestController is not null)
        {
            // The first check comes after one second, so the badge is off until then.
            Observable.Interval(TimeSpan.FromSeconds(1), clock.RealTime)
                .Subscribe(_ => View.SetShowAttention(shopChestController.HasAttention())).AddTo(Disposables);
        }
    }

    public void ButtonSettings() => settings.Open();

    /// <summary>
    /// Goes to the view directly, so the presenter's own OnShow, show signal and feedback don't
    /// fire.
    /// </summary>
    public void ShowPanel() => View.Show(true);

    public void HidePanel() => View.Hide();

    public void ShowShopButton(bool value)
    {
        View.buttonShop.Object.IsActive = value;
        // Showing also makes the button pressable again; hiding leaves that flag as it was.
        if (value)
            View.buttonShop.IsInteractable = true;
    }
}
