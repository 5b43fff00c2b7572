using System.Numerics;
using Keepshore.Engine.Input;
using Keepshore.Engine.Logging;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Timing;

namespace Keepshore.Engine.Cameras;

/// <summary>
/// Moves the point that the cameras follow. It stays at the hero, and flies to everything that other code wants to show, one
/// target after another. Meanwhile, the director holds the camera and the hero's movement. Other code that takes the camera
/// interrupts the flight; the next ones wait until the camera is free again.
/// </summary>
public sealed class CameraDirector(Scene scene, Clock clock, Control control, Log log)
{
    private readonly List<CameraFlight> _waiting = [];

    /// <summary>The flights that have begun, until their last callback runs.</summary>
    private readonly List<CameraFlight> _started = [];

    private List<Action> _idleCallbacks = [];
    private IDisposable? _token;
    private CameraFlight? _flight;
    private Phase _phase;
    private Tie _level = new(scene.Level);

    /// <summary>Real time in the current phase, in seconds.</summary>
    private float _time;

    /// <summary>What the focus does. <see cref="Taken"/> means that other code holds the camera.</summary>
    private enum Phase { AtHero, Delay, Out, Stay, Back, Taken }

    /// <summary>The object that the cameras follow. Code that holds the camera may move it.</summary>
    public SceneObject Focus { get; } = new("camera focus");

    /// <summary>The hero, to whom the focus returns.</summary>
    public Link<SceneObject> Hero { get; set; }

    /// <summary>Metres per second of game time, unless a flight has its own speed.</summary>
    public float Speed { get; set; } = 25;

    /// <summary>Whether no flight is active or waiting and the camera is free.</summary>
    public bool IsIdle => _phase == Phase.AtHero && _waiting.Count == 0 && control.IsFree(Controls.Camera);

    /// <summary>Adds a flight, which begins when its turn comes, and returns it.</summary>
    public CameraFlight Fly(CameraFlight flight)
    {
        ForgetOldLevel();
        _waiting.Add(flight);
        return flight;
    }

    /// <summary>
    /// Calls back once, at the end of the next <see cref="Step"/> that leaves it idle. If one callback ends that state, the others keep waiting.
    /// </summary>
    public void WhenIdle(Action callback)
    {
        ForgetOldLevel();
        _idleCallbacks.Add(callback);
    }

    public void Step()
    {
        ForgetOldLevel();
        _waiting.RemoveAll(static flight => !flight.IsActive);
        if (control.IsTakenByOthers(Controls.Camera, _token))
            Interrupt();
        else
            Advance();
        if (!IsIdle || _idleCallbacks.Count == 0)
            return;
        // A callback may call WhenIdle again.
        var callbacks = _idleCallbacks;
        _idleCallbacks = [];
        foreach (var callback in callbacks)
        {
            if (IsIdle)
                log.Guard(callback);
            else
                _idleCallbacks.Add(callback);
        }
    }

    /// <summary>Drops the flights and callbacks of a level that has ended.</summary>
    private void ForgetOldLevel()
    {
        if (!_level.IsOver)
            return;
        _level = new Tie(scene.Level);
        _waiting.Clear();
        _started.Clear();
        _idleCallbacks.Clear();
        _flight = null;
        StayAtHero();
    }

    private void Advance()
    {
        _time += clock.UnscaledDelta;
        switch (_phase)
        {
            case Phase.AtHero:
                FollowHero();
                if (_waiting.Count == 0)
                    break;
                Enter(Phase.Delay);
                LeaveIfDue();
                break;
            case Phase.Delay:
                FollowHero();
                LeaveIfDue();
                break;
            case Phase.Out:
                if (_flight!.IsActive && _flight.Target.Value is { } target && !Approach(target, _flight.Speed ?? Speed))
                    break;
                Enter(Phase.Stay);
                _flight.RunCallbacks(CameraMoment.Arrived, log);
                break;
            case Phase.Stay:
                Stay(_flight!);
                break;
            case Phase.Back:
                if (Hero.Value is { } destination && !Approach(destination, Speed))
                    break;
                StayAtHero();
                RunReturned();
                break;
            case Phase.Taken:
                // Near the hero, the focus needs no flight back, which would block his movement for a moment.
                if (_waiting.Count > 0 || (Hero.Value is { } hero && !IsNear(hero)))
                    StartNextOrReturn();
                else
                    StayAtHero();
                break;
        }
    }

    private void LeaveIfDue()
    {
        if (_waiting.Count == 0)
            StayAtHero();
        else if (_waiting.Exists(flight => flight.Delay <= _time))
            StartNextOrReturn();
    }

    private void Stay(CameraFlight flight)
    {
        bool isOver = !flight.IsActive || flight.Target.Value is null || _time >= flight.Stay;
        if (isOver || _time >= flight.Stay / 2)
            flight.RunCallbacks(CameraMoment.Shown, log);
        if (isOver)
            StartNextOrReturn();
    }

    /// <summary>Leaves the camera to other code. The flights that have begun end with all their callbacks.</summary>
    private void Interrupt()
    {
        _flight?.RunCallbacks(CameraMoment.Shown, log);
        _flight = null;
        Release(Phase.Taken);
        RunReturned();
    }

    private void StartNextOrReturn()
    {
        _token ??= control.Take(Controls.Movement | Controls.Camera);
        _flight = null;
        if (_waiting is [var next, ..])
        {
            _flight = next;
            _waiting.RemoveAt(0);
            _started.Add(next);
        }
        Enter(_flight is null ? Phase.Back : Phase.Out);
    }

    private void RunReturned()
    {
        var returned = _started.ToArray();
        _started.Clear();
        foreach (var flight in returned)
            flight.RunCallbacks(CameraMoment.Returned, log);
    }

    private void StayAtHero() => Release(Phase.AtHero);

    private void Release(Phase phase)
    {
        Enter(phase);
        _token?.Dispose();
        _token = null;
    }

    private void Enter(Phase phase) => (_phase, _time) = (phase, 0);

    private void FollowHero()
    {
        if (Hero.Value is { } hero)
            Focus.Transform.Position = hero.Transform.Position;
    }

    private bool IsNear(SceneObject target) => Vector3.Distance(target.Transform.Position, Focus.Transform.Position) < 1;

    /// <summary>Moves the focus towards the target and returns whether it has arrived.</summary>
    private bool Approach(SceneObject target, float speed)
    {
        var offset = target.Transform.Position - Focus.Transform.Position;
        float step = speed * clock.Delta, left = offset.Length();
        bool isThere = left <= step || left < 1e-3f;
        Focus.Transform.Position = isThere ? target.Transform.Position : Focus.Transform.Position + offset * (step / left);
        return isThere;
    }
}
