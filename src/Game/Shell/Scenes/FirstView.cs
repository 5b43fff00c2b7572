using System.Numerics;
using Keepshore.Engine.Cameras;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Tweens;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Shell.Cameras;

namespace Keepshore.Game.Shell.Scenes;

/// <summary>Moves the camera when a level opens: from the whole home island, or from the enemy's castle, to the hero.</summary>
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
    /// <summary>Duration of the first view of a level, in seconds of real time.</summary>
    private const float Duration = 1;

    /// <param name="isThroughClouds">Whether the player comes from another level.</param>
    /// <param name="complete">Called when the player may act.</param>
    public void Show(bool isThroughClouds, Action complete)
    {
        if (isThroughClouds && !scenes.IsTravelLevel)
            ComeNear();
        if (scenes.IsTravelLevel && (buildings.GetActiveOpenIsland()?.OpenIslandCameraTargetPoint ?? buildings.GetBuildingViewById("Castle")?.Object) is { } castle)
            ShowCastle(castle.Transform.Position, complete);
        else
            complete();
    }

    /// <summary>Shows the whole home island first, then moves to the hero.</summary>
    private void ComeNear()
    {
        cameras.SetCameraInFov();
        tweens.RealDelay(Duration, () => cameras.CameraIn()).TiedTo(lifetime);
    }

    /// <summary>When this releases the camera, it returns to the hero by itself.</summary>
    private void ShowCastle(Vector3 castle, Action complete)
    {
        var token = control.Take(Controls.Movement | Controls.Camera).TiedTo(lifetime);
        cameras.SetPositionTo(castle);
        tweens.RealDelay(Duration, () =>
        {
            token.Dispose();
            tweens.RealDelay(Vector3.Distance(castle, characters.GetPlayerMainSpawnPoint()) / director.Speed, complete).TiedTo(lifetime);
        }).TiedTo(lifetime);
    }
}
