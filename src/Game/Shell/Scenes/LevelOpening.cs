using Keepshore.Engine.Composition;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Tweens;
using Keepshore.Game.Characters.Hero;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Ecs;
using Keepshore.Game.Shell.Sounds;
using R3;

namespace Keepshore.Game.Shell.Scenes;

/// <summary>Opens the view on a level that has started, and lets the player act in it.</summary>
public sealed class LevelOpening(
    SignalBus signals,
    ISceneController scenes,
    GameConfig config,
    UiLoadingView loadingView,
    UiLoadingClouds clouds,
    IInputProvider input,
    IBootstrap bootstrap,
    TweenSystem tweens,
    Clock clock,
    Lifetime lifetime) : IInitializable
{
    public void Initialize()
    {
        signals.GetStream<SignalLevelStart>().Subscribe(_ => StartLevel()).TiedTo(lifetime);
        signals.GetStream<SignalGamePause>().Subscribe(signal => GamePause(signal.Pause)).TiedTo(lifetime);
    }

    private void StartLevel()
    {
        if (scenes.IsFirstGameInit)
            tweens.RealDelay(0, () => scenes.IsFirstGameInit = false);
        if (loadingView.Object.IsActive)
        {
            loadingView.Show(false);
        }
        else if (clouds.Object.IsActive)
        {
            signals.Fire(new SignalPlaySoundFx(config.GetSoundData().soundLevelTransitionEnd));
            clouds.Open();
        }
        input.ShowInput(true);
        signals.Fire(new SignalLevelPrepareComplete());
    }

    private void GamePause(bool value)
    {
        bootstrap.Pause(value);
        clock.Scale = value ? 0 : 1;
    }
}
