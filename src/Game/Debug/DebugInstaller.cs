using Keepshore.Engine.Assets;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Logging;
using Keepshore.Engine.Objects;
using Keepshore.Game.Debug.Saves;
using Keepshore.Game.Shell.Composition;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Debug;

/// <summary>Binds the tools for testing. A run without them has no such installer.</summary>
public sealed class DebugInstaller(Levels levels, Scene scene, AssetStore assets, Log log) : ASkipGameLogicSceneInstaller(levels)
{
    protected override void Install(Bindings bind)
    {
        if (scene.GetCanvas(CanvasName.CanvasDebug, log) is not { } canvas)
            return;
        // Whatever comes first lies behind.
        bind.BindView<UiBannerDebug>(assets, canvas).Eager();
        bind.BindView<UiFrameRateView>(assets, canvas).Eager();
        bind.BindView<UiDebugAdIndicationView>(assets, canvas).Eager();
        bind.Single<SaveFolder>();
        bind.Single<SaveCopies>();
        bind.Single<SavesHistory>();
        bind.Single<PurchaseReset>();
        bind.BindViewPresenter<UiDebugConsoleView, UiDebugConsoleViewPresenter>(assets, canvas);
        bind.Single<MissionCompleteService>();
    }
}
