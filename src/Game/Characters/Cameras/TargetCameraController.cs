using Keepshore.Engine.Cameras;
using Keepshore.Engine.Input;
using Keepshore.Game.Data.Config;

namespace Keepshore.Game.Characters.Cameras;

/// <summary>
/// Selects the active camera of a level, and widens the view. The selected camera follows the director's focus, which stays with the hero. Code
/// that holds <see cref="Controls.Camera"/> may move the focus, which returns to the hero afterwards.
/// </summary>
public interface ITargetCameraController
{
    /// <summary>The selected camera; null in a level without cameras.</summary>
    VirtualCamera? VirtualCamera { get; }

    /// <summary>Whether some code holds the camera, so that it does not follow the hero.</summary>
    bool IsBlockFollowToLeader { get; }

    /// <summary>Moves the focus to another place without a transition.</summary>
    void SetPositionTo(Vector3 position);

    /// <summary>Selects a camera as the default one, counted from 1. Numbers outside the range select the first or the last camera.</summary>
    void SetCameraPreset(int preset);

    /// <summary>Widens the view.</summary>
    void CameraOut(Action? complete = null);

    /// <summary>Ends the widening.</summary>
    void CameraIn(Action? complete = null);

    /// <summary>Widens the view like <see cref="CameraOut"/>, but without a transition.</summary>
    void SetCameraInFov();

    /// <param name="checkPriority">Whether to keep the current camera if it comes later in the level's list.</param>
    void SetVirtualCamera(VirtualCamera camera, bool checkPriority);

    void SetDefaultCamera();
}

/// <inheritdoc cref="ITargetCameraController"/>
public sealed class TargetCameraController(
    CameraDirector director, CameraSystem cameras, Control control, TweenSystem tweens, ICharactersController characters, GameConfig gameConfig,
    Lifetime lifetime)
    : ITargetCameraController, IInitializable, ISceneDataLoad
{
    private List<VirtualCamera> _cameras = [];
    private VirtualCamera? _defaultVirtualCamera;
    private Tween _zoom;

    public VirtualCamera? VirtualCamera { get; private set; }
    public bool IsBlockFollowToLeader => !control.IsFree(Controls.Camera);

    public void Initialize()
    {
        cameras.ExtraFieldOfView = 0;
        characters.OnCreateCharacter.Where(static character => character.IsMainPlayer).Subscribe(hero => director.Hero = hero.Object).TiedTo(lifetime);
    }

    public void SetSceneData(SceneLoadedDto sceneData)
    {
        _cameras = sceneData.virtualCameras;
        if (sceneData.characters.Find(static character => character.IsMainPlayer) is { } placedHero)
            director.Focus.Transform.Position = placedHero.Transform.Position;
        SetCameraPreset(gameConfig.defaultCameraPreset);
    }

    public void SetPositionTo(Vector3 position)
    {
        director.Focus.Transform.Position = position;
        VirtualCamera?.JumpToTargets();
    }

    public void SetCameraPreset(int preset)
    {
        // The level's own cameras come first, then those that show single buildings.
        var presets = _cameras.TakeWhile(camera => camera.Object.Parent == _cameras[0].Object.Parent).ToList();
        _defaultVirtualCamera = presets.ElementAtOrDefault(Math.Max(Math.Min(preset, presets.Count) - 1, 0));
        SetDefaultCamera();
    }

    public void CameraOut(Action? complete = null) => Zoom(gameConfig.cameraIncrementFov, gameConfig.cameraOutDuration, complete);

    public void CameraIn(Action? complete = null) => Zoom(0, gameConfig.cameraInDuration, complete);

    public void SetCameraInFov()
    {
        _zoom.Kill();
        cameras.ExtraFieldOfView = gameConfig.cameraIncrementFov;
    }

    public void SetVirtualCamera(VirtualCamera camera, bool checkPriority)
    {
        if (checkPriority && VirtualCamera is not null && _cameras.IndexOf(camera) < _cameras.IndexOf(VirtualCamera))
            return;
        VirtualCamera = camera;
        camera.Follow(director.Focus);
        foreach (var other in _cameras)
            other.Object.IsActive = other == camera;
    }

    public void SetDefaultCamera()
    {
        if (_defaultVirtualCamera is not null)
            SetVirtualCamera(_defaultVirtualCamera, checkPriority: false);
    }

    private void Zoom(float extraDegrees, float seconds, Action? complete)
    {
        _zoom.Kill();
        _zoom = tweens.Value(cameras.ExtraFieldOfView, extraDegrees, seconds, degrees => cameras.ExtraFieldOfView = degrees).Ease(Eases.Linear)
            .Then(() => complete?.Invoke());
    }
}
