using Keepshore.Engine.Cameras;
using Keepshore.Engine.Input;

namespace Keepshore.Game.Shell.Cameras;

/// <summary>Lets camera flights wait for a player who is walking, and shortens them for one who begins to steer: he wants to go on.</summary>
public sealed class FlightHurry(CameraDirector director, InputSystem devices) : ITickable
{
    /// <summary>Time for which he has to steer, in seconds. A tap isn't enough.</summary>
    private const float SteeringTime = .1f;

    private float _steeringTime;

    /// <summary>Whether he has let go since the flight began. Before that, he may only be walking on.</summary>
    private bool _hasLetGo;

    public void Tick()
    {
        bool isSteering = director.IsSteered = devices.UnblockedStick != default;
        _hasLetGo = !director.IsIdle && (_hasLetGo || !isSteering);
        _steeringTime = _hasLetGo && isSteering ? _steeringTime + Clock.StepLength : 0;
        if (_steeringTime >= SteeringTime)
            director.Hurry();
    }
}
