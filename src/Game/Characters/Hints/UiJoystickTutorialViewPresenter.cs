using Keepshore.Engine.Input;
using Keepshore.Game.Characters.Hero;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Characters.Hints;

/// <summary>Shows how to steer until the player does it.</summary>
public interface IUiJoystickTutorialViewPresenter
{
    /// <param name="complete">Called as soon as the player steers.</param>
    /// <param name="text">Localization key of the text. The text for gamepads has the same key with "_pad" at the end.</param>
    /// <param name="endsWithAnyPress">Whether a press of anything else will do too, for when there may be no need to steer.</param>
    void ActivateScreenHelp(Action? complete, string text = "hint_walk", bool endsWithAnyPress = false);

    /// <summary>Hides the help without calling back, for when there is nothing to steer any more.</summary>
    void EndScreenHelp();
}

/// <inheritdoc cref="IUiJoystickTutorialViewPresenter"/>
public sealed class UiJoystickTutorialViewPresenter(IInputProvider input, InputSystem devices)
    : UiPresenter<UiJoystickTutorialView>, IUiJoystickTutorialViewPresenter, ISceneDataLoad, ITickable
{
    private SceneLoadedDto? _sceneData;
    private Action? _complete;
    private string _text = "hint_walk";
    private bool _isWaiting;

    /// <summary>Whether any press ends the help, and whether the player has let go of what he held when it appeared, which doesn't end it.</summary>
    private bool _endsWithAnyPress, _isReleased;

    public override void Initialize()
    {
        base.Initialize();
        View.Object.IsActive = false;
        Localization.OnChangeLanguage.Subscribe(_ => Write()).TiedTo(Disposables);
        SignalBus.GetStream<SignalLevelPrepareComplete>().Where(_ => _sceneData?.LevelSceneConfig is { IsTutorialScene: true })
            .Subscribe(_ => ActivateScreenHelp(null)).TiedTo(Disposables);
    }

    public void SetSceneData(SceneLoadedDto sceneData) => _sceneData = sceneData;

    public void ActivateScreenHelp(Action? complete, string text = "hint_walk", bool endsWithAnyPress = false)
    {
        (_isWaiting, _endsWithAnyPress, _isReleased) = (true, endsWithAnyPress, false);
        _complete = complete;
        _text = text;
        Write();
        View.ShowAnimation(this);
    }

    public void Tick()
    {
        if (!_isWaiting)
            return;
        if (View.stick.IsActive != devices.UsesGamepad)
            Write();
        _isReleased |= !devices.IsActive;
        bool hasPressed = _endsWithAnyPress && _isReleased && devices.IsActive;
        if (!hasPressed && input.InputVector.LengthSquared() < 1e-10f)
            return;
        var complete = _complete;
        EndScreenHelp();
        complete?.Invoke();
    }

    public void EndScreenHelp()
    {
        if (!_isWaiting)
            return;
        (_isWaiting, _complete) = (false, null);
        View.HideAnimation(this);
    }

    private void Write()
    {
        bool hasPad = devices.UsesGamepad;
        View.stick.IsActive = hasPad;
        View.keys.IsActive = !hasPad;
        View.text.Text = Translate(hasPad ? _text + "_pad" : _text);
    }
}

public sealed class UiJoystickTutorialView : UiViewCanvasGroup
{
    public required Label text { get; init; }
    public required SceneObject keys { get; init; }

    /// <summary>The stick of a gamepad, shown instead of the keys.</summary>
    public required SceneObject stick { get; init; }
}
