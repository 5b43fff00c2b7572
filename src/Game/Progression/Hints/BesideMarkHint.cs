using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Hero;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Game.Progression.Hints;

/// <summary>
/// Tells a player who waits at a mark in vain what it needs: one that he hasn't reached, that he comes nearer; one that has appeared under his feet, that
/// he takes a step. The hint disappears as soon as a mark serves him. He gets it at most six times until he leaves the island.
/// </summary>
public sealed class BesideMarkHint(
    Scene scene, IMainPlayerProvider players, IInputProvider input, HeroStance stance, ILocalizationProvider words, Clock clock,
    UiHintsViewPresenter? hints = null) : ITickable
{
    /// <summary>Time without input after which the player waits for something to happen, in seconds.</summary>
    private const float StopTime = 2;

    /// <summary>The same on a mark that has appeared under his feet, which he may only be reading, in seconds.</summary>
    private const float ReadTime = 5;

    private const float HintDuration = 4;

    /// <summary>Maximum distance to the mark, in metres. The player often stops near one that opens a window without wanting that.</summary>
    private const float Reach = 3, WindowReach = 1.5f;

    /// <summary>Minimum time between two hints, in seconds.</summary>
    private const double Pause = 45;

    private readonly LiveSet<TriggerZone> _zones = scene.Live<TriggerZone>();
    private int _hintsLeft = 6;

    /// <summary>Whether the player has steered the hero at all, rather than only begun to play beside a mark.</summary>
    private bool _hasCome;

    /// <summary>Whether a mark has served the hero where he stands, so that he isn't waiting for one beside it.</summary>
    private bool _wasServed;

    private double _nextHintTime;

    /// <summary>The hint that he got last, until a mark serves him.</summary>
    private string? _told;

    public void Tick()
    {
        _hasCome |= input.InputVector != default;
        _wasServed = players.PlayerMain is { TriggerZone.IsActive: true } || _wasServed && input.InactivityDelayS > 0;
        if (_told is not null && players.PlayerMain is { WillBeServed: true } or { TriggerZone.IsActive: true })
        {
            hints!.HideSimpleHint(_told);
            _told = null;
        }
        if (_hintsLeft == 0 || !_hasCome || !clock.Every(15) || clock.Realtime < _nextHintTime || input.InactivityDelayS < StopTime
            || hints is not { IsFree: true })
            return;
        // A hero who is served, or who gathers, already does what the player wants.
        if (players.PlayerMain is not { IsDeath: false, WillBeServed: false, TriggerZone: not { IsActive: true },
            Blackboard.ResourceObject.Present: null } hero)
            return;
        bool canServe = stance.Mark is { Use: not ZoneUse.Decides } mark && mark.CanServe();
        // The mark under his feet says itself what he lacks.
        bool isBeside = !_wasServed && !canServe && !(stance.Mark?.DistanceTo(hero.Transform.Position) <= 0) && IsBesideMark(hero.Transform.Position);
        if (!isBeside && !(canServe && input.InactivityDelayS >= ReadTime))
            return;
        _hintsLeft--;
        _nextHintTime = clock.Realtime + Pause;
        _told = words.Get(isBeside ? "hint_beside_mark" : "hint_step_again");
        hints.ShowSimpleHint(_told, HintDuration, complete: null);
    }

    /// <summary>Whether the mark nearest to the hero would take or give something. If it can't, the player may be reading why.</summary>
    private bool IsBesideMark(Vector3 place)
    {
        var (nearest, least) = ((TriggerZone?)null, float.PositiveInfinity);
        foreach (var zone in _zones)
        {
            float distance = zone.DistanceTo(place);
            if (zone is { Use: not ZoneUse.Decides, stopToActivate: true } && distance <= (zone.Use == ZoneUse.Opens ? WindowReach : Reach)
                && distance < least)
                (nearest, least) = (zone, distance);
        }
        return least > 0 && nearest?.CanServe() == true;
    }
}
