using Keepshore.Game.Progression.Hints;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Game.Battle.Islands;

/// <summary>
/// Leads the player after a victory on an island: first to the raiders' chest, unless he has opened it on an earlier journey, then to the mark where he
/// raises his flag.
/// </summary>
public sealed class VictoryGuide(
    Scene scene, IBattleController battle, ITargetIndicatorsController arrows, CanvasSystem canvases, ILocalizationProvider words,
    UiHintsViewPresenter? hints = null) : ITickable
{
    /// <summary>Time for which the player is told what to do, in seconds.</summary>
    private const float HintTime = 5;

    private readonly LiveSet<RaidersChest> _chests = scene.Live<RaidersChest>();
    private readonly LiveSet<CompleteLevelTriggerZone> _courts = scene.Live<CompleteLevelTriggerZone>();
    private Link<TargetIndicatorUnlockView> _arrow;

    public void Tick()
    {
        // A hint would be gone before the player has closed the window with the contents of the chest.
        if (!battle.IsBattleWinInTravel || canvases.FocusHolder is not null)
            return;
        var chest = _chests.FirstOrDefault()?.Object;
        var mark = _courts.FirstOrDefault(static court => court.TriggerZone.IsLive)?.TriggerZone;
        var target = chest ?? mark?.Object;
        if (target == _arrow.Value?.Object.Parent)
            return;
        _arrow.Value?.Object.Destroy();
        _arrow = target is null ? default : arrows.CreateIndicatorCommon(target);
        if (target is not null)
            hints?.ShowSimpleHint(words.Get(chest is null ? "battle_capture" : "battle_chest"), HintTime, complete: null, target.Transform.Position);
    }
}
