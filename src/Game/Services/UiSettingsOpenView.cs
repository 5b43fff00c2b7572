using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Services;

/// <summary>The buttons at the top of the screen that open the settings and the shop.</summary>
public interface IUiSettingsOpenViewPresenter
{
    Observable<Unit> OnButtonShopPressed { get; }

    /// <summary>The place of the shop's button, even before it appears.</summary>
    Rect ShopPlace { get; }

    void ShowPanel();

    void HidePanel();

    void ShowShopButton(bool value);
}

/// <summary>The view of the buttons for settings and shop.</summary>
public sealed class UiSettingsOpenView : UiView
{
    public required Button debugBtn { get; init; }
    public required Button buttonSettings { get; init; }
    public required Button buttonShop { get; init; }
    public required Rect placeShop { get; init; }
    public required SceneObject attentionRootButtonShop { get; init; }

    public void SetShowAttention(bool isShow) => attentionRootButtonShop.IsActive = isShow;

    protected override void OnCreated() => debugBtn.Object.IsActive = false;
}
