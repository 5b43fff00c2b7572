using Keepshore.Game.Characters;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Battle.Islands;

/// <summary>
/// Pauses a battle on an island while a window is open, since the player can't lead the hero then. At home, work goes on behind windows. The console for
/// testers doesn't count: what it changes shows at once.
/// </summary>
public sealed class BattlePause(SignalBus signals, IBattleController battle, CanvasSystem canvases) : ITickable
{
    private bool _isPaused;

    public void Tick()
    {
        bool isPaused = battle.IsInBattle && canvases.FocusHolder?.Object.FindAbove<UiViewCanvasGroup>() is not null;
        if (isPaused == _isPaused)
            return;
        _isPaused = isPaused;
        signals.Fire(new SignalGamePause(isPaused));
    }
}
