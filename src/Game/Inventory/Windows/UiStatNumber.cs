using Keepshore.Engine.Solids;
using Keepshore.Game.Inventory.Lessons;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Inventory.Windows;

/// <summary>A stat of the hero or of an item. After a change, the previous value is also shown for a while.</summary>
public sealed class UiStatNumber : UiView
{
    private const float ChangeDisplayTime = 2.5f;

    private TweenSystem _tweens = null!;
    private Tween _changeTween;
    private Colour _normalTint;
    private float _value = float.NaN;

    /// <summary>The value before the changes that are shown now.</summary>
    private float _previous;

    /// <summary>The stat that is shown. In the window of an item, it depends on the item.</summary>
    public EUpgradeSequenceType Stat { get; set; }

    /// <summary>Whether the number is what an item adds to the stat of the hero.</summary>
    public bool IsGain { get; init; }

    public required Label text { get; init; }
    public required Colour Better { get; init; }
    public required Colour Worse { get; init; }

    public void Construct(TweenSystem tweens) => (_tweens, _normalTint) = (tweens, text.Tint);

    /// <summary>Forgets the current value, so that the next one isn't shown as a change.</summary>
    public void Forget()
    {
        _changeTween.Kill();
        _value = float.NaN;
    }

    public string Describe(float value) => IsGain ? $"+{Stat.Format(value)}" : Stat.Format(value);

    public void Write(float value)
    {
        if (value == _value)
            return;
        string now = Describe(value);
        if (float.IsNaN(_value))
        {
            _value = value;
            text.Text = now;
            text.Tint = _normalTint;
            return;
        }
        // Changes in quick succession count as one.
        if (!_changeTween.IsRunning)
            _previous = _value;
        _value = value;
        text.Tint = value > _previous ? Better : value < _previous ? Worse : _normalTint;
        string before = Describe(_previous);
        text.Text = before == now ? now : before.Becoming(now);
        _tweens.Punch(text, .25f, .4f).InRealTime().TiedTo(text);
        _changeTween.Kill();
        _changeTween = _tweens.RealDelay(ChangeDisplayTime, () => (text.Text, text.Tint) = (now, _normalTint)).TiedTo(this);
    }
}
