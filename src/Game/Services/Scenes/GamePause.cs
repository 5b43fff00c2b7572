using Keepshore.Game.Ecs;

namespace Keepshore.Game.Services.Scenes;

/// <summary>
/// Stops and resumes the systems and the game time on <see cref="SignalGamePause"/>. Loss of focus does not use it: then the window runs no steps.
/// </summary>
public sealed class GamePause(SignalBus signals, IBootstrap bootstrap, Clock clock, Lifetime lifetime) : IInitializable, IDisposable
{
    /// <summary>The speed before the pause, which testers may have changed; null while the game runs.</summary>
    private float? _speed;

    public void Initialize() => signals.GetStream<SignalGamePause>().Subscribe(signal => Pause(signal.Pause)).TiedTo(lifetime);

    /// <summary>The next level runs at the same speed.</summary>
    public void Dispose() => Pause(false);

    private void Pause(bool value)
    {
        if (value == _speed is not null)
            return;
        bootstrap.Pause(value);
        if (value)
        {
            _speed = clock.Scale;
            clock.Scale = 0;
            return;
        }
        clock.Scale = _speed!.Value;
        _speed = null;
    }
}
