using Keepshore.Engine.Cameras;
using Keepshore.Engine.Input;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Shell.Cameras;

namespace Keepshore.Game.Shell.Scenes;

/// <summary>Shows the castle of a level when it opens, the player's own or the enemy's, and then moves the camera to the hero.</summary>
public sealed class FirstView(
    ISceneController scenes, IBuildingsProvider buildings, ICharactersController characters, ITargetCameraController cameras, CameraDirector director,
    Control control, InputSystem input, TweenSystem tweens, Lifetime lifetime)
{
    /// <summary>Time before the camera moves, in seconds of real time.</summary>
    private const float Pause = 1;

    /// <summary>Duration of the camera's way from the player's castle to the hero, in seconds.</summary>
    private const float ReturnTime = 1.2f;

    private Tween _return;

    /// <param name="isThroughClouds">Whether clouds covered the change of levels. The first level of a run opens without them, and without a wide view.</param>
    /// <param name="complete">Called when the player may act.</param>
    public void Show(bool isThroughClouds, Action complete)
    {
        if (isThroughClouds && !scenes.IsTravelLevel)
            ComeNear();
        var castle = buildings.GetActiveOpenIsland()?.OpenIslandCameraTargetPoint ?? buildings.GetBuildingViewById("Castle")?.Object;
        if (castle is not null && scenes.IsTravelLevel)
        {
            ShowKeep(castle.Transform.Position, complete);
            return;
        }
        if (castle is not null)
            ShowHome(castle.Transform.Position);
        complete();
    }

    /// <summary>Shows the player's castle. He may act all the while, and whatever he presses brings the camera to his hero at once.</summary>
    private void ShowHome(Vector3 castle)
    {
        var token = control.Take(Controls.Camera).TiedTo(lifetime);
        cameras.SetPositionTo(castle);
        _return = tweens.Value(0, Pause + ReturnTime, Pause + ReturnTime, seconds =>
        {
            var hero = characters.PlayerMain?.Transform.Position ?? characters.GetPlayerMainSpawnPoint();
            float share = input.IsActive ? 1 : Math.Max(0, seconds - Pause) / ReturnTime;
            director.Focus.Transform.Position = Vector3.Lerp(castle, hero, Eases.InOutSine(share));
            if (!input.IsActive)
                return;
            _return.Kill();
            token.Dispose();
        }).Ease(Eases.Linear).TiedTo(lifetime).Then(token.Dispose);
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
