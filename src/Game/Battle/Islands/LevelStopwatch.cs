using Keepshore.Game.Platform;

namespace Keepshore.Game.Battle.Islands;

/// <summary>Counts the seconds that the player spends in a level, without those in which the program is paused.</summary>
public sealed class LevelStopwatch(IApplicationState state, TweenSystem tweens, Lifetime lifetime) : IInitializable
{
    private Tween _counting;

    public int Seconds { get; private set; }

    public void Initialize() => state.OnPause.Subscribe(Pause).TiedTo(lifetime);

    public void Start() => _counting = tweens.Sequence().InRealTime().TiedTo(lifetime).Wait(1).Call(() => Seconds++).Loop();

    public void Stop() => _counting.Kill();

    private void Pause(bool isPaused)
    {
        if (isPaused)
            _counting.Pause();
        else
            _counting.Resume();
    }
}
