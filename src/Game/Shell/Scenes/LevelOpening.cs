using Keepshore.Engine.Composition;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Tweens;
using Keepshore.Game.Characters.Hero;
using R3;

namespace Keepshore.Game.Shell.Scenes;

/// <summary>Opens the view of a level that has started: first the enemy's castle on an island, then the hero. After that the player can act.</summary>
public sealed class LevelOpening(
    SignalBus signals, ISceneController scenes, LevelTransition transition, FirstView view, IInputProvider input, TweenSystem tweens, Lifetime lifetime) : IInitializable
{
    public void Initialize() => signals.GetStream<SignalLevelStart>().Subscribe(_ => StartLevel()).TiedTo(lifetime);

    private void StartLevel()
    {
        // The other subscribers of the signal still need the value in this step.
        if (scenes.IsFirstGameInit)
            tweens.RealDelay(0, () => scenes.IsFirstGameInit = false);
        view.Show(isThroughClouds: transition.Open(), GiveControl);
    }

    private void GiveControl()
    {
        input.ShowInput(true);
        signals.Fire(new SignalLevelPrepareComplete());
    }
}
