using Keepshore.Game.Platform;
using Keepshore.Game.Services.Logging;
using Keepshore.Game.Services.Remote;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Game.Shell.Settings;

/// <summary>When the player asks for support, explains how the game is played, and where the reasons of faults are written.</summary>
public sealed class SupportPage(
    IModalWindowController windows, ILocalizationProvider localization, IPelorin pelorin, PlatformFacts facts, UiLoadingView loadingView, Log log)
    : IInitializable
{
    public void Initialize() => loadingView.buttonSupport.Clicked.Subscribe(_ => Open()).TiedTo(loadingView);

    public void Open()
    {
        log.Info("[UiSettingsViewPresenter] call Pelorin.OpenSupportPage()");
        pelorin.OpenSupportPage("");
        string help = localization.Get("support_text");
        windows.UiNotificationOk(facts.Folder.Length == 0 ? help
            : $"{help}\n{localization.Get("support_log", facts.ApplicationVersion, Path.Combine(facts.Folder, LogTarget.FileName))}");
    }
}
