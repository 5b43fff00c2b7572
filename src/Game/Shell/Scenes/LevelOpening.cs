using System.Numerics;
using Keepshore.Engine.Cameras;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Timing;
using Keepshore.Engine.Tweens;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Hero;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Ecs;
using Keepshore.Game.Shell.Sounds;
using Keepshore.Game.Visuals.Cameras;
using R3;

namespace Keepshore.Game.Shell.Scenes;

/// <summary>Opens the view of a level that has started: first the enemy's castle on an island, then the hero. After that the player can act.</summary>
public sealed class LevelOpening(
    SignalBus signals,
    ISceneController scenes,
    GameConfig config,
    UiLoadingView loadingView,
    UiLoadingClouds clouds,
    IBuildingsProvider buildings,
    ICharactersController characters,
    ITargetCameraController cameras,
    CameraDirector director,
    Control control,
    IInputProvider input,
    IBootstrap bootstrap,
    TweenSystem tweens,
    Clock clock,
    Lifetime lifetime) : IInitializable
{
    /// <summary>Duration of the first view of a level, in seconds of real time.</summary>
    private const float FirstViewSeconds = 1;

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
            if (!scenes.IsTravelLevel)
                ComeNear();
        }
        if (scenes.IsTravelLevel && (buildings.GetActiveOpenIsland()?.OpenIslandCameraTargetPoint ?? buildings.GetBuildingViewById("Castle")?.Object) is { } castle)
            ShowCastle(castle.Transform.Position);
        else
            LetPlay();
    }

    /// <summary>Shows the whole home island first, then moves to the hero.</summary>
    private void ComeNear()
    {
        cameras.SetCameraInFov();
        tweens.RealDelay(FirstViewSeconds, () => cameras.CameraIn()).TiedTo(lifetime);
    }

    /// <summary>When this releases the camera, it returns to the hero by itself.</summary>
    private void ShowCastle(Vector3 castle)
    {
        var attention = control.Take(Controls.Movement | Controls.Camera).TiedTo(lifetime);
        cameras.SetPositionTo(castle);
        tweens.RealDelay(FirstViewSeconds, () =>
        {
            attention.Dispose();
            tweens.RealDelay(Vector3.Distance(castle, characters.GetPlayerMainSpawnPoint()) / director.Speed, LetPlay).TiedTo(lifetime);
        }).TiedTo(lifetime);
    }

    private void LetPlay()
    {
        input.ShowInput(true);
        signals.Fire(new SignalLevelPrepareComplete());
    }

    private void GamePause(bool value)
    {
        bootstrap.Pause(value);
        clock.Scale = value ? 0 : 1;
    }
}
