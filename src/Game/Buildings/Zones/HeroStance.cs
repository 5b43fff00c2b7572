using Keepshore.Engine.Cameras;
using Keepshore.Engine.Input;
using Keepshore.Engine.Triggers;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Hero;
using Keepshore.Game.Progression.Missions;

namespace Keepshore.Game.Buildings.Zones;

/// <summary>Decides once per step which mark serves the hero.</summary>
/// <remarks>
/// <list type="bullet">
/// <item>A stop begins when the player lets go of the controls, and ends when he steers again.</item>
/// <item>The nearest mark within reach serves him. A price must lie under his feet, unless it is that of the current goal. All other marks
/// and their goods only have to touch the ring at his feet. Marks that give or open something also react when his body covers them on the
/// screen, unless he is walking away from them.</item>
/// <item>The mark serves him after its pause, which begins again whenever a window has closed or a camera flight has ended. The pause of a price lets
/// him read it and go on; that of the current goal is short, since he came for it.</item>
/// <item>Nothing is taken from a hero who was halted on his way, until he stops by himself. A mark that appeared after he had stopped doesn't
/// count.</item>
/// </list>
/// </remarks>
public sealed class HeroStance(
    Scene scene, IMainPlayerProvider players, IInputProvider input, InputSystem devices, Control control, CanvasSystem canvases, IMissionsController missions, Clock clock)
    : IFixedTickable
{
    /// <summary>Radius of the visible ring at the hero's feet, in metres.</summary>
    public const float RingRadius = 1.08f;

    /// <summary>Pause at the price of the current goal, in seconds.</summary>
    private const float GoalPause = .4f;

    /// <summary>Distance from the hero's feet to the ground that his head covers on the screen, in metres.</summary>
    private const float BodyReach = 2;

    /// <summary>Additional pause at a mark that only the rim of the ring touches, as a multiple of the mark's own pause. It shrinks to zero towards the hero's feet.</summary>
    private const float EdgeDelay = 2;

    /// <summary>Minimum opacity at which the player can have noticed a window.</summary>
    private const float NoticeableAlpha = .75f;

    /// <summary>Time without input after which a window opens again that the player didn't notice before he walked on, in seconds.</summary>
    private const float ReopenDelay = 1;

    private readonly LiveSet<TriggerZone> _zones = scene.Live<TriggerZone>();
    private Link<CharacterView> _hero;
    private Vector3 _place;
    private Phase _phase;
    private TriggerZone? _mark;

    /// <summary>Whether the hero's last steps led towards the viewer, away from the ground that his body covers.</summary>
    private bool _isLeaving;

    /// <summary>Step in which the hero stopped.</summary>
    private long _stoppedAt;

    /// <summary>Whether a window or a camera flight halted the hero on his way.</summary>
    private bool _wasHalted;

    /// <summary>The mark with the price of the goal for which the hero stopped, if any.</summary>
    private TriggerZone? _goal;

    /// <summary>
    /// The mark whose window was open last, until the hero has walked away, and whether the player noticed the window. One that he has
    /// closed must not open again when he pushes against a wall beside the mark.
    /// </summary>
    private (TriggerZone? Mark, Vector3 From, bool WasNoticed) _opened;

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
        if (_opened.Mark is { } opened && (_opened.WasNoticed ? Vector3.Distance(_place, _opened.From) : opened.DistanceTo(_place)) > RingRadius)
            _opened = default;
        if (isFree && input.InputVector != default)
        {
            _isLeaving = input.InputCameraVector.Z < 0;
            End(Phase.Walking);
            return;
        }
        if (_phase == Phase.Walking)
        {
            _phase = Phase.Standing;
            _stoppedAt = clock.Step;
            _wasHalted = !isFree;
            _goal = missions.CurrentMission is { IsDispose: false } mission ? mission.PaidMark : null;
        }
        if (_phase == Phase.Standing)
            Stand(hero, speed, isFree, isCovered);
    }

    /// <summary>Places the hero somewhere as if the player had walked him there.</summary>
    public void Put(Vector3 place)
    {
        players.PlayerMain?.Agent?.Warp(place);
        _opened = default;
        _isLeaving = false;
        End(Phase.Walking);
    }

    private void Stand(CharacterView hero, float speed, bool isFree, bool isCovered)
    {
        if (_mark is null)
            hero.TriggerZone = _mark = FindMark(hero, speed);
        if (_mark is null)
            return;
        // The mark may have closed and opened again since the last step.
        if (!_mark.IsLive || IsLate(_mark) || !IsInReach(_mark, hero, _mark.DistanceTo(_place)))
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
        if (!isFree || !mark.CanActivate || _wasHalted && mark.IsTaking)
        {
            _restTime = 0;
            mark.CanvasTriggerZone?.ShowPause(0);
            return;
        }
        _restTime += Clock.StepLength;
        float pause = PauseOf(mark);
        bool isReady = _restTime >= pause;
        mark.CanvasTriggerZone?.ShowPause(isReady ? 0 : _restTime / pause);
        if (!isReady)
            return;
        _restTime = 0;
        mark.Activate(hero.Object.Require<Body>());
    }

    /// <summary>Returns how long the hero has to stand before the mark serves him, in seconds.</summary>
    private float PauseOf(TriggerZone mark)
    {
        if (mark == _opened.Mark)
            return _opened.WasNoticed ? float.PositiveInfinity : ReopenDelay;
        return (mark == _goal ? GoalPause : mark.Pause) * (1 + EdgeDelay * Math.Clamp(mark.DistanceTo(_place) / RingRadius, 0, 1));
    }

    /// <summary>Closes the mark's window if the player walks on while it fades in: he has not come for it.</summary>
    private void WatchWindow(TriggerZone mark)
    {
        var window = canvases.FocusHolder?.Object.Get<Group>();
        bool wasNoticed = window is not { Alpha: < NoticeableAlpha } || _opened.Mark == mark && _opened.WasNoticed;
        _opened = (mark, _place, wasNoticed);
        if (!wasNoticed && window is { IsInteractable: true } && devices.UnblockedStick != default)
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

    /// <summary>Whether a mark appeared only after the hero had stopped.</summary>
    private bool IsLate(TriggerZone mark) => mark.ShownAt >= _stoppedAt;

    /// <summary>Whether the hero stands near enough to a mark. While he gathers, only a mark under his feet counts.</summary>
    /// <param name="distance">Distance from his feet to the mark, in metres.</param>
    private bool IsInReach(TriggerZone mark, CharacterView hero, float distance)
    {
        if (distance <= 0)
            return true;
        if (hero.Blackboard.ResourceObject.Present is not null || mark.Use == ZoneUse.Costs && mark != _goal)
            return false;
        return distance <= RingRadius || !_isLeaving && mark.Use is ZoneUse.Gives or ZoneUse.Opens && mark.IsCovered(_place, BodyReach);
    }

    private TriggerZone? FindMark(CharacterView hero, float speed)
    {
        var (nearest, least) = ((TriggerZone?)null, float.PositiveInfinity);
        foreach (var zone in _zones)
        {
            if (!zone.stopToActivate || IsLate(zone) || speed > zone.stopToActivateSpeedTolerance || !zone.Accepts(hero.Object.Tag))
                continue;
            float distance = zone.DistanceTo(_place);
            if (distance < least && IsInReach(zone, hero, distance))
                (nearest, least) = (zone, distance);
        }
        return nearest;
    }
}
