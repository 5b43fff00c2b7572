using Keepshore.Game.Ecs;

namespace Keepshore.Game.Shell.Scenes;

/// <summary>
/// Stops and resumes the systems and the game time on <see cref="SignalGamePause"/>. Loss of focus does not use it: then the window runs no steps.
/// </summary>
public sealed class GamePause(SignalBus signals, IBootstrap bootstrap, Clock clock, Lifetime lifetime) : IInitializable
{
    public void Initialize() => signals.GetStream<SignalGamePause>().Subscribe(signal => Pause(signal.Pause)).TiedTo(lifetime);

    private void Pause(bool value)
    {
        bootstrap.Pause(value);
        clock.Scale = value ? 0 : 1;
    }
}
