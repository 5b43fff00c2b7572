using Keepshore.Engine.Cameras;
using Keepshore.Engine.Input;
using Keepshore.Engine.Triggers;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Hero;

namespace Keepshore.Game.Buildings.Zones;

/// <summary>
/// Decides which mark the hero stands on, once per step. A stop begins when the player lets go of the controls, and ends when he steers again.
/// It belongs to the nearest mark whose ground or goods touch the ring at the hero's feet. Goods beside him count before a price that he
/// doesn't stand on. A mark that appears after he stopped doesn't count, unless it has a <see cref="TriggerZone.PauseIfLate"/>.
/// </summary>
public sealed class HeroStance(
    Scene scene, IMainPlayerProvider players, IInputProvider input, InputSystem devices, Control control, CanvasSystem canvases, Clock clock) : IFixedTickable
{
    /// <summary>Radius of the visible ring at the hero's feet, in metres.</summary>
    public const float RingRadius = 1.08f;

    /// <summary>
    /// Distance beyond the ring at which a mark still gives something, in metres: the hero's body covers it there, so the player believes
    /// that he stands on it.
    /// </summary>
    private const float BodyReach = .5f;

    /// <summary>
    /// Additional pause where only the rim of the ring touches a mark, as a multiple of the mark's own pause. It shrinks to zero towards the
    /// hero's feet.
    /// </summary>
    private const float EdgeDelay = 2;

    /// <summary>
    /// Like <see cref="EdgeDelay"/>, where the hero pays. The mark fills meanwhile, so that a player who only stopped on his way sees it and goes on.
    /// </summary>
    private const float PaidEdgeDelay = 8;

    /// <summary>Minimum opacity at which the player can have noticed a window.</summary>
    private const float NoticeableAlpha = .75f;

    private readonly LiveSet<TriggerZone> _zones = scene.Live<TriggerZone>();
    private Link<CharacterView> _hero;
    private Vector3 _place;
    private Phase _phase;
    private TriggerZone? _mark;

    /// <summary>Step in which the hero stopped.</summary>
    private long _stoppedAt;

    /// <summary>
    /// Whether something else halted the hero, or a window has opened since he stopped. Marks then take nothing from him until he walks again.
    /// </summary>
    private bool _isInterrupted;

    /// <summary>
    /// The mark whose window the player saw last, until the hero has walked away from there: pushing against a wall beside the mark
    /// must not open the window again.
    /// </summary>
    private TriggerZone? _opened;
    private Vector3 _openedFrom;

    /// <summary>Seconds for which the hero has been waiting for the mark to serve him.</summary>
    private float _restTime;

    private enum Phase
    {
        /// <summary>The hero has not moved since he appeared, or has lost his mark.</summary>
        Idle,
        Walking,
        Standing,
    }

    public void FixedTick()
    {
        var hero = players.PlayerMain is { IsDeath: false } living ? living : null;
        if (hero != _hero.Target)
            End(Phase.Idle);
        _hero = hero;
        if (hero is null)
            return;
        float speed = Vector3.Distance(hero.Transform.Position, _place) / Clock.StepLength;
        _place = hero.Transform.Position;
        bool isCovered = canvases.FocusHolder is not null, isFree = !isCovered && !input.IsMoveBlocked && control.IsFree(Controls.Camera | Controls.Input);
        if (Vector3.DistanceSquared(_place, _openedFrom) > RingRadius * RingRadius)
            _opened = null;
        if (isFree && input.InputVector != default)
        {
            End(Phase.Walking);
            return;
        }
        if (_phase == Phase.Walking)
        {
            _phase = Phase.Standing;
            _stoppedAt = clock.Step;
            _isInterrupted = !isFree;
        }
        // Only a window counts, not a camera flight: what a window has just given him must not be taken at once.
        _isInterrupted |= isCovered;
        if (_phase == Phase.Standing)
            Stand(hero, speed, isFree, isCovered);
    }

    /// <summary>Places the hero somewhere as if the player had walked him there.</summary>
    public void Put(Vector3 place)
    {
        players.PlayerMain?.Agent?.Warp(place);
        _opened = null;
        End(Phase.Walking);
    }

    private void Stand(CharacterView hero, float speed, bool isFree, bool isCovered)
    {
        if (_mark is null)
            hero.TriggerZone = _mark = FindMark(hero, speed);
        if (_mark is null)
            return;
        // The mark may have closed and opened again since the last step.
        if (!_mark.IsLive || IsTooLate(_mark) || _mark.DistanceTo(_place) > ReachOf(_mark, hero))
            End(Phase.Idle);
        else
            Serve(_mark, hero, isFree, isCovered);
    }

    /// <param name="isCovered">Whether a window is open.</param>
    private void Serve(TriggerZone mark, CharacterView hero, bool isFree, bool isCovered)
    {
        if (mark.IsActive)
        {
            // The window may have been opened by the mark itself.
            if (!isFree && mark.Use != ZoneUse.Opens)
                mark.Deactivate(hero.Object.Require<Body>());
            else if (isCovered)
                WatchWindow(mark);
            return;
        }
        bool mayServe = isFree && mark.CanActivate && mark != _opened && !(_isInterrupted && mark.Use == ZoneUse.Takes);
        _restTime = mayServe ? _restTime + Clock.StepLength : 0;
        float edgeDelay = mark.Use == ZoneUse.Takes ? PaidEdgeDelay : EdgeDelay;
        float pause = IsLate(mark) ? mark.PauseIfLate ?? 0 : mark.Pause * (1 + edgeDelay * Math.Max(0, mark.DistanceTo(_place)) / RingRadius);
        bool isReady = mayServe && _restTime >= pause;
        mark.CanvasTriggerZone?.ShowPause(isReady || pause <= 0 ? 0 : _restTime / pause);
        if (!isReady)
            return;
        _restTime = 0;
        mark.Activate(hero.Object.Require<Body>());
    }

    /// <summary>Closes the mark's window if the player walks on while it fades in: he has not come for it.</summary>
    private void WatchWindow(TriggerZone mark)
    {
        (_opened, _openedFrom) = (mark, _place);
        if (devices.UnblockedStick != default && canvases.FocusHolder?.Object.Get<Group>() is { IsInteractable: true, Alpha: < NoticeableAlpha })
            canvases.Presses.Back.Go();
    }

    private void End(Phase next)
    {
        _phase = next;
        _restTime = 0;
        if (_mark is not { } mark)
            return;
        _mark = null;
        mark.CanvasTriggerZone?.ShowPause(0);
        var hero = _hero.Value;
        hero?.TriggerZone = null;
        if (mark.IsActive)
            mark.Deactivate(hero?.Object.Require<Body>());
    }

    /// <summary>
    /// Returns the distance at which the hero reaches a mark, in metres. While he gathers, only a mark under his feet counts.
    /// </summary>
    private static float ReachOf(TriggerZone mark, CharacterView hero)
        => hero.Blackboard.ResourceObject.Present is not null ? 0 : mark.Use == ZoneUse.Gives ? RingRadius + BodyReach : RingRadius;

    /// <summary>Whether a mark appeared only after the hero had stopped.</summary>
    private bool IsLate(TriggerZone mark) => mark.ShownAt >= _stoppedAt;

    private bool IsTooLate(TriggerZone mark) => IsLate(mark) && mark.PauseIfLate is null;

    private TriggerZone? FindMark(CharacterView hero, float speed)
    {
        var (nearest, least) = ((TriggerZone?)null, float.PositiveInfinity);
        var (goods, leastToGoods) = (nearest, least);
        foreach (var zone in _zones)
        {
            if (!zone.stopToActivate || IsTooLate(zone) || speed > zone.stopToActivateSpeedTolerance || !zone.Accepts(hero.Object.Tag))
                continue;
            float distance = zone.DistanceTo(_place);
            if (distance > ReachOf(zone, hero))
                continue;
            if (distance < least)
                (nearest, least) = (zone, distance);
            if (zone.HasGoods && distance < leastToGoods)
                (goods, leastToGoods) = (zone, distance);
        }
        // Between goods and a price that he doesn't stand on, he came for the goods.
        return goods is not null && least > 0 && nearest!.Use == ZoneUse.Takes ? goods : nearest;
    }
}
