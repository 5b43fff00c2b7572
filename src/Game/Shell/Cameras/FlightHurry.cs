using Keepshore.Engine.Cameras;
using Keepshore.Engine.Input;

namespace Keepshore.Game.Shell.Cameras;

/// <summary>Shortens camera flights for a player who begins to steer during one: he wants to go on.</summary>
public sealed class FlightHurry(CameraDirector director, InputSystem devices) : ITickable
{
    /// <summary>Time for which he has to steer, in seconds. A tap isn't enough.</summary>
    private const float SteeringTime = .3f;

    private float _steeringTime;

    /// <summary>Whether he has let go since the flight began. Before that, he may only be walking on.</summary>
    private bool _hasLetGo;

    public void Tick()
    {
        bool isSteering = devices.UnblockedStick != default;
        _hasLetGo = !director.IsIdle && (_hasLetGo || !isSteering);
        _steeringTime = _hasLetGo && isSteering ? _steeringTime + Clock.StepLength : 0;
        if (_steeringTime >= SteeringTime)
            director.Hurry();
    }
}
