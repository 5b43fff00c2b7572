/*
 * Collects the widgets of the settings window, which inherits its fading, Escape handling and
 * closing from UiViewCanvasGroup. It doesn't pass its close buttons to StartHidden itself, so its
 * user must.
 */
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Solids;

namespace Keepshore.Game.Ui.Settings;

/// <summary>The window in which the player sets the game to his liking.</summary>
public sealed class UiSettingsView : UiViewCanvasGroup
{
    public required Button buttonClose;
    public required Button buttonCloseBack;
    public required Button buttonSupport;
    public required UiSettingsItemView hapticSettingItem;
    public required UiSettingsItemView musicSettingItem;
    public required UiSettingsItemView soundSettingItem;
    public required Label textVersion;
    public required Label textConfigVersion;
    public required Colour colorOn;
    public required Colour colorOff;
    public required Button buttonRestorePurchases;
    public required Button buttonWithdrawConsent;
    public required Button buttonSelectLanguage;
    public required Label textCurrentLanguage;
    /// <summary>
    /// A plain UiView, so Show and Hide switch it at once, without a fade or an Escape handler of
    /// its own.
    /// </summary>
    public required UiLangSelectView uiLangSelectView;
}
