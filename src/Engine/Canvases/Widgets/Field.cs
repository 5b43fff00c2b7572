using Keepshore.Engine.Canvases.Presses;
using Keepshore.Engine.Devices;
using R3;

namespace Keepshore.Engine.Canvases.Widgets;

/// <summary>A line of text that the player types. Typing starts with a press and ends with Enter, Escape or a press elsewhere.</summary>
public sealed class Field(Label label) : Widget, ITyped
{
    private readonly Subject<string> _changed = new();
    private readonly Repeat _erasing = new(interval: .04f);
    private bool _isTyping;

    /// <summary>Emits each change of the text, by the player or by code.</summary>
    public Observable<string> Changed => _changed;

    public string Text
    {
        get;
        set
        {
            string fitting = value.Length > MaxLength ? value[..MaxLength] : value;
            bool isNew = field != fitting;
            field = fitting;
            Show();
            if (isNew)
                _changed.OnNext(fitting);
        }
    } = "";

    public int MaxLength { get; init; } = 200;

    /// <summary>Visible while there is no text and the player isn't typing.</summary>
    public Label? Hint { get; set { field = value; Show(); } }

    bool ITyped.Type(InputFrame frame)
    {
        if (frame.Typed.Length > 0)
            Text += string.Concat(frame.Typed.Where(letter => !char.IsControl(letter)));
        if (_erasing.Step(frame.Pressed.Has(Key.Backspace), frame.Keys.Has(Key.Backspace)) && Text.Length > 0)
            Text = Text[..^(Text.Length > 1 && char.IsSurrogatePair(Text, Text.Length - 2) ? 2 : 1)];
        return !frame.Pressed.Has(Key.Enter) && !frame.Pressed.Has(Key.Escape);
    }

    protected internal override void OnSelected()
    {
        _isTyping = true;
        Show();
    }

    protected internal override void OnDeselected()
    {
        _isTyping = false;
        Show();
    }

    private void Show()
    {
        label.AppliesMarkup = false;
        label.Text = _isTyping ? Text + "|" : Text;
        if (Hint is { IsGone: false } hint)
            hint.IsEnabled = Text.Length == 0 && !_isTyping;
    }
}
