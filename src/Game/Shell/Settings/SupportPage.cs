using Keepshore.Game.Shell.Scenes;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Game.Shell.Settings;

/// <summary>Explains how the game is played when the player asks for support.</summary>
public sealed class SupportPage(IModalWindowController windows, ILocalizationProvider localization, UiLoadingView loadingView) : IInitializable
{
    public void Initialize() => loadingView.buttonSupport.Clicked.Subscribe(_ => Open()).TiedTo(loadingView);

    public void Open() => windows.UiNotificationOk(localization.Get("support_text"));
}
