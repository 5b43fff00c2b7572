using Keepshore.Engine.Cameras;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Shell.Cameras;

namespace Keepshore.Game.Shell.Scenes;

/// <summary>Moves the camera when a level opens: at home from a wide view, on an island from the enemy's keep, to the hero.</summary>
public sealed class FirstView(
    ISceneController scenes,
    IBuildingsProvider buildings,
    ICharactersController characters,
    ITargetCameraController cameras,
    CameraDirector director,
    Control control,
    TweenSystem tweens,
    Lifetime lifetime)
{
    /// <summary>Time before the camera moves, in seconds of real time.</summary>
    private const float Pause = 1;

    /// <param name="isThroughClouds">Whether clouds covered the change of levels. The first level of a run opens without them, and without a wide view.</param>
    /// <param name="complete">Called when the player may act.</param>
    public void Show(bool isThroughClouds, Action complete)
    {
        if (isThroughClouds && !scenes.IsTravelLevel)
            ComeNear();
        if (scenes.IsTravelLevel && (buildings.GetActiveOpenIsland()?.OpenIslandCameraTargetPoint ?? buildings.GetBuildingViewById("Castle")?.Object) is { } keep)
            ShowKeep(keep.Transform.Position, complete);
        else
            complete();
    }

    /// <summary>Begins with a wide view and then narrows it.</summary>
    private void ComeNear()
    {
        cameras.SetCameraInFov();
        tweens.RealDelay(Pause, () => cameras.CameraIn()).TiedTo(lifetime);
    }

    /// <summary>Shows the keep. The camera returns to the hero by itself when the token is disposed.</summary>
    private void ShowKeep(Vector3 keep, Action complete)
    {
        var token = control.Take(Controls.Movement | Controls.Camera).TiedTo(lifetime);
        cameras.SetPositionTo(keep);
        tweens.RealDelay(Pause, () =>
        {
            token.Dispose();
            tweens.RealDelay(Vector3.Distance(keep, characters.GetPlayerMainSpawnPoint()) / director.Speed, complete).TiedTo(lifetime);
        }).TiedTo(lifetime);
    }
}
