/*
 * Sets an animator trigger at each click of a button, through a subscription made on creation and
 * tied to this view.
 */
using Keepshore.Engine.Animation;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Objects;
using R3;

namespace Keepshore.Game.Ui.Widgets;

/// <summary>Plays a clip of an animator at each click.</summary>
public sealed class ButtonAnimation(Button button, Animator animator) : UiView
{
    public const string Press = "press";

    public string TriggerAnimationPress { get; init; } = Press;

    protected override void OnCreated() => button.Clicked.Subscribe(_ => Play()).TiedTo(this);

    private void Play()
    {
        // An inactive object, or an animator without this trigger, lets the click pass unanimated.
        if (Object.IsActiveInScene && animator.Has(TriggerAnimationPress))
            animator.SetTrigger(TriggerAnimationPress);
    }
}
