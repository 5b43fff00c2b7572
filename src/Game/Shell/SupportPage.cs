using Keepshore.Engine.Composition;
using Keepshore.Engine.Objects;
using Keepshore.Game.Shell.Scenes;
using Keepshore.Game.Ui;
using R3;

namespace Keepshore.Game.Shell;

/// <summary>Tells the player what to send along when he asks for help.</summary>
public sealed class SupportPage(IModalWindowController windows, UiLoadingView loadingView, PlatformFacts facts) : IInitializable
{
    public void Initialize() => loadingView.buttonSupport.Clicked.Subscribe(_ => Open()).TiedTo(loadingView);

    public void Open() => windows.UiNotificationOk($"Keepshore {facts.ApplicationVersion}\nYour save: {facts.DataFolder}");
}
