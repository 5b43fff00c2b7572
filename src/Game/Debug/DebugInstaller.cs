/*
 * Binds the debug views, the save tools and the mission tools for a scene, all of them depending
 * on whether that scene has a debug canvas.
 */
using Keepshore.Engine.Assets;
using Keepshore.Game.Debug.Saves;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Debug;

/// <summary>Binds the debug tools. A normal run doesn't have this installer.</summary>
public sealed class DebugInstaller(LevelSwitch levels, Scene scene, AssetStore assets, Log log) : ASkipGameLogicSceneInstaller(levels)
{
    protected override void Install(Bindings bind)
    {
        // Without this canvas nothing below is bound, not even the services that take no canvas,
        // so code that runs in such a scene must not require them.
        if (scene.GetCanvas(CanvasName.CanvasDebug, log) is not { } canvas)
            return;
        // Views that are bound first are drawn behind the others.
        bind.BindView<UiBannerDebug>(assets, canvas).Eager();
        bind.BindView<UiFrameRateView>(assets, canvas).Eager();
        bind.BindView<UiDebugAdIndicationView>(assets, canvas).Eager();
        bind.Single<SaveFolder>();
        bind.Single<SharedSaveStore>();
        bind.Single<SaveCopyFormat>();
        bind.Single<SaveCopies>();
        bind.Single<SavesHistory>();
        // Bound after the other views, so that the console is drawn over the banner area and the
        // indicators.
        bind.BindViewPresenter<UiDebugConsoleView, UiDebugConsoleViewPresenter>(assets, canvas);
        bind.Single<MissionSupplies>();
        bind.Single<MissionShortcuts>();
        bind.Single<MissionCompleteService>();
    }
}
