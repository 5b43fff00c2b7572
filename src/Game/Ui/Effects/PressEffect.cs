using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Tweens;
using R3;

namespace Keepshore.Game.Ui.Effects;

/// <summary>Lets the widget on its object give way under the finger and spring back.</summary>
public sealed class PressEffect : Component
{
    private const float Pressed = .93f;

    private TweenSystem _tweens = null!;
    private Tween _tween;

    public void Construct(TweenSystem tweens)
    {
        _tweens = tweens;
        var widget = Object.Require<Widget>();
        widget.Pressed.Where(_ => widget.IsAvailable).Subscribe(_ => Scale(Pressed, .06f, Eases.OutQuad)).TiedTo(this);
        widget.Released.Subscribe(_ => Scale(1, .25f, Eases.OutBack)).TiedTo(this);
    }

    protected override void OnDisabled()
    {
        _tween.Kill();
        Transform.LocalScale = System.Numerics.Vector3.One;
    }

    private void Scale(float to, float seconds, Ease ease)
    {
        _tween.Kill();
        _tween = _tweens.Scale(this, to, seconds).Ease(ease).InRealTime().TiedTo(this);
    }
}
