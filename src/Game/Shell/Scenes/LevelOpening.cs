using Keepshore.Engine.Input;
using Keepshore.Game.Services.Scenes;

namespace Keepshore.Game.Shell.Scenes;

/// <summary>Opens the view of a level that has started: first the castle, then the hero. After that the player can act.</summary>
public sealed class LevelOpening(
    SignalBus signals, ISceneController scenes, LevelTransition transition, FirstView view, Control control, TweenSystem tweens, Lifetime lifetime)
    : IInitializable
{
    private IDisposable? _token;

    public void Initialize()
    {
        _token = control.Take(Controls.Stick).TiedTo(lifetime);
        signals.GetStream<SignalLevelStart>().Subscribe(_ => StartLevel()).TiedTo(lifetime);
    }

    private void StartLevel()
    {
        // Other subscribers of the signal still read the flag in this step.
        if (scenes.IsFirstGameInit)
            tweens.RealDelay(0, () => scenes.IsFirstGameInit = false);
        view.Show(isThroughClouds: transition.Open(), GiveControl);
    }

    private void GiveControl()
    {
        _token?.Dispose();
        signals.Fire(new SignalLevelPrepareComplete());
    }
}
