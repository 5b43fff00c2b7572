/*
 * Shows an on/off state by tinting an image and moving a slider's knob. It doesn't listen to its
 * button or remember the state, so the caller passes both state and colour to SetState.
 */
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Solids;
using Keepshore.Engine.Tweens;

namespace Keepshore.Game.Ui.Settings;

/// <summary>One switch: its colour and its knob show the state.</summary>
public sealed class UiSettingsItemView : UiView
{
    private TweenSystem? _tweens;
    private Tween _tween;

    public required Button button;
    public required Image image;
    public required Slider slider;

    public void Construct(TweenSystem tweens) => _tweens = tweens;

    public void SetState(bool isOn, Colour colour)
    {
        image.Tint = colour;
        // Stops the earlier slide first, or two tweens would write to the slider on a quick second
        // switch.
        _tween.Kill();
        float to = isOn ? slider.Max : slider.Min;
        // Without a live object or a prior Construct, the knob jumps straight to its end.
        if (IsLive && _tweens is not null)
            _tween = _tweens.Value(slider.Value, to, .15f, value => slider.Value = value).InRealTime().TiedTo(this);
        else
            slider.Value = to;
    }
}
