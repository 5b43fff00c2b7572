/*
 * Turns the widget's press, release, hover and refusal events into tweens on the face. Scale
 * changes share one tween, so the latest replaces the one before, while a shake runs beside it.
 * Until Construct has supplied the tweens, events change only the state.
 */
using Keepshore.Engine.Canvases.Widgets;

namespace Keepshore.Game.Ui.Effects;

/// <summary>Scales the face of a widget: up under the mouse, down while it is pressed. A refused press shakes it.</summary>
public sealed class PressEffect(SceneObject face) : Component
{
    private const float PressedScale = .92f, HoveredScale = 1.04f, ShakeReach = 9;

    private TweenSystem? _tweens;
    private Tween _tween, _shake;
    /// <summary>
    /// The scale a release returns to: 1.04 with the pointer over an available widget, otherwise 1.
    /// </summary>
    private float _restScale = 1;
    private bool _isPressed;

    public void Construct(TweenSystem tweens) => _tweens = tweens;

    protected override void OnCreated()
    {
        var widget = Object.Require<Widget>();
        widget.Pressed.Where(_ => widget.IsAvailable).Subscribe(_ =>
        {
            _isPressed = true;
            Scale(PressedScale, .06f, Eases.OutQuad);
        }).TiedTo(this);
        // Not filtered by availability, so a widget that turns unavailable mid-press still grows
        // back.
        widget.Released.Subscribe(_ =>
        {
            _isPressed = false;
            Scale(_restScale, .3f, Eases.OutBack);
        }).TiedTo(this);
        widget.Hovered.Subscribe(isOver =>
        {
            _restScale = isOver && widget.IsAvailable ? HoveredScale : 1;
            // During a press only the target is stored; the release then scales to it.
            if (!_isPressed)
                Scale(_restScale, .12f, Eases.OutQuad);
        }).TiedTo(this);
        widget.Refused.Subscribe(_ =>
        {
            _shake.Complete();
            _shake = _tweens?.Shake(face, ShakeReach, .3f).InRealTime().TiedTo(face) ?? default;
        }).TiedTo(this);
    }

    protected override void OnDisabled()
    {
        _tween.Kill();
        _shake.Complete();
        (_restScale, _isPressed) = (1, false);
        // The killed tween may have left the face between two scales.
        if (!face.IsGone)
            face.Transform.LocalScale = Vector3.One;
    }

    private void Scale(float to, float seconds, Ease ease)
    {
        _tween.Kill();
        _tween = _tweens?.Scale(face, to, seconds).Ease(ease).InRealTime().TiedTo(face) ?? default;
    }
}
