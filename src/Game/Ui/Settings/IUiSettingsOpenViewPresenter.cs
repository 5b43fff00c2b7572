using Keepshore.Engine.Canvases.Widgets;
using R3;

namespace Keepshore.Game.Ui.Settings;

/// <summary>The buttons at the top of the screen that lead to settings and shop.</summary>
public interface IUiSettingsOpenViewPresenter
{
    Observable<Unit> OnButtonShopPressed { get; }

    /// <summary>Where things for the shop fly.</summary>
    Button ShopButton { get; }

    void ShowPanel();

    void HidePanel();

    void ShowShopButton(bool value);
}
