using Keepshore.Engine.Cameras;
using Keepshore.Engine.Storage;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters.Soldiers;
using Keepshore.Game.Progression.Hints;
using Keepshore.Game.Shell.Scenes;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Game.Battle.Ballista;

/// <summary>
/// Shows the player at the landing that his ballista has come along, since it reaches only the first camp. The first time, the camera stops there on its
/// way to the hero. Until he has used it once, an arrow leads to it at each landing.
/// </summary>
public sealed class BallistaGuide(
    ISceneController scenes, IBattleController battle, SquadsController squads, IBuildingsProvider buildings, BallistaCooldowns cooldowns,
    CameraDirector director, ITargetIndicatorsController arrows, ILocalizationProvider words, Preferences preferences, Clock clock,
    UiHintsViewPresenter? hints = null) : ITickable
{
    /// <summary>Time for which the camera shows the ballista, and duration of the message, in seconds.</summary>
    private const float Stay = 1.6f, HintDuration = 5;

    /// <summary>Remembers on this computer that the player has seen it.</summary>
    private const string SeenKey = "Hints.Ballista";

    private OcBallista? _ballista;
    private Link<TargetIndicatorView> _arrow;

    /// <summary>Whether nothing is left to show before the next landing.</summary>
    private bool _isDone;

    /// <summary>Whether the arrow leads to the ballista. No other one should lead elsewhere meanwhile.</summary>
    public bool IsPointing => _arrow.Value is not null;

    public void Tick()
    {
        if (!scenes.IsTravelLevel || squads.HasBattleBegun)
        {
            HideArrow();
            return;
        }
        if (_isDone || !clock.Every(5))
            return;
        // The camera is still at the keep when the ballista is found, and stops there on its way back.
        if (_ballista is null && (_ballista = FindBallista()) is not null && !preferences.Has(SeenKey))
            Visit(_ballista.ActivateTriggerZone);
        if (!battle.IsLevelPrepareComplete)
            return;
        _isDone = true;
        if (_ballista is not null && !cooldowns.HasBeenUsed(_ballista))
            PointAt(_ballista.ActivateTriggerZone);
    }

    private void Visit(TriggerZone mark)
    {
        preferences.Set(SeenKey, 1);
        director.Fly(new CameraFlight(mark)
        {
            Stay = Stay, Arrived = () => hints?.ShowSimpleHint(words.Get("battle_ballista"), HintDuration, complete: null),
        });
    }

    private void PointAt(TriggerZone mark)
    {
        var arrow = arrows.CreateIndicator(mark.Object, 0);
        _arrow = arrow;
        mark.OnActivate.Take(1).Subscribe(_ => HideArrow()).TiedTo(arrow);
    }

    /// <summary>Returns the player's ballista, or null if he hasn't built one.</summary>
    private OcBallista? FindBallista()
    {
        foreach (var ballista in buildings.GetBallista())
        {
            if (ballista.Building is { Level: > 0, IsEnemy: false })
                return ballista.Ballista.Data;
        }
        return null;
    }

    private void HideArrow()
    {
        _arrow.Value?.Object.Destroy();
        _arrow = default;
    }
}
