/*
 * Assembles the controller of modal windows from the canvas and the notification held by the
 * shared ProjectObjects, which ProjectContextInstaller binds.
 */
using Keepshore.Game.Services;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Game.Composition;

/// <summary>Binds the notices that cover everything else, in every scene.</summary>
public sealed class ProjectModalUiInstaller : IInstaller
{
    public void Install(Bindings bind)
    {
        bind.Single(static services => new ModalWindowController(
            services.Get<ProjectObjects>().canvasModalUi, services.Get<UiNotificationOk.Factory>(), services.Get<ILocalizationSetter>(),
                services.Get<TweenSystem>(), services.Get<SignalBus>())).Eager();
        // The controller above requests this factory, which may be bound after it because the
        // lambda runs only on creation.
        bind.Single(static services => new UiNotificationOk.Factory(services, services.Get<ProjectObjects>().uiNotificationOk));
        bind.Single<PlayerNotices>();
    }
}
