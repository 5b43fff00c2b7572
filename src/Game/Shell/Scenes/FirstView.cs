using Keepshore.Engine.Cameras;
using Keepshore.Engine.Input;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Cameras;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Services.Scenes;

namespace Keepshore.Game.Shell.Scenes;

/// <summary>Shows the castle of a level when it opens, the player's own or the enemy's, and then moves the camera to the hero.</summary>
public sealed class FirstView(
    ISceneController scenes, IBuildingsProvider buildings, ICharactersController characters, ITargetCameraController cameras, CameraDirector director,
    Control control, GameConfig config, TweenSystem tweens, Lifetime lifetime)
{
    /// <summary>Time before the camera moves, in seconds of real time.</summary>
    private const float Pause = 1;

    /// <param name="isThroughClouds">Whether clouds covered the change of levels. The first level of a run opens without them, and without a wide view.</param>
    /// <param name="complete">Called when the player may act.</param>
    public void Show(bool isThroughClouds, Action complete)
    {
        if (isThroughClouds && !scenes.IsTravelLevel)
            ComeNear();
        var castle = buildings.GetActiveOpenIsland()?.OpenIslandCameraTargetPoint ?? buildings.GetBuildingViewById("Castle")?.Object;
        if (castle is null)
            complete();
        else
            ShowCastle(castle.Transform.Position, complete);
    }

    /// <summary>Begins with a wide view and then narrows it.</summary>
    private void ComeNear()
    {
        cameras.SetCameraInFov();
        tweens.RealDelay(Pause, () => cameras.CameraIn()).TiedTo(lifetime);
    }

    /// <summary>Shows the castle, and then moves the camera to the place where the hero begins.</summary>
    private void ShowCastle(Vector3 castle, Action complete)
    {
        var token = control.Take(Controls.Movement | Controls.Camera).TiedTo(lifetime);
        cameras.SetPositionTo(castle);
        var start = characters.GetPlayerMainSpawnPoint();
        float seconds = Vector3.Distance(castle, start) / config.speedMoveToRespawn;
        tweens.RealDelay(Pause, Leave).TiedTo(lifetime);

        void Leave() => tweens.Value(0, 1, seconds, share => director.Focus.Transform.Position = Vector3.Lerp(castle, start, share))
            .Ease(Eases.Linear).TiedTo(lifetime).Then(Arrive);

        void Arrive()
        {
            token.Dispose();
            complete();
        }
    }
}
