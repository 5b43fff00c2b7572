/*
 * Gives access to the settings and shop buttons and switches the shop's attention badge.
 */
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Objects;

namespace Keepshore.Game.Ui.Settings;

/// <summary>Settings and shop at the top of the screen.</summary>
public sealed class UiSettingsOpenView : UiView
{
    public required Button debugBtn;
    public required Button buttonSettings;
    public required Button buttonShop;
    public required SceneObject attentionRootButtonShop;

    public void SetShowAttention(bool isShow) => attentionRootButtonShop.IsActive = isShow;

    /// <summary>
    /// The debug button starts hidden and stays so unless other code activates its object.
    /// </summary>
    protected override void OnCreated() => debugBtn.Object.IsActive = false;
}
