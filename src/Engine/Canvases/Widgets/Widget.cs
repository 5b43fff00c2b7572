using Keepshore.Engine.Canvases.Presses;
using R3;

namespace Keepshore.Engine.Canvases.Widgets;

/// <summary>Something that answers to presses on its object and on all that lies below it. While it is locked it swallows them.</summary>
public abstract class Widget : Element
{
    private readonly Subject<Unit> _clicked = new();
    private readonly Subject<Press> _pressed = new();
    private readonly Subject<Unit> _refused = new();
    private readonly Subject<Press> _released = new();
    private readonly Subject<bool> _hovered = new();
    private readonly Subject<Unit> _deselected = new();

    /// <summary>Pressed and released on it, or chosen by a key.</summary>
    public Observable<Unit> Clicked => _clicked;

    public Observable<Press> Pressed => _pressed;

    /// <summary>Somebody presses it while it is locked, and may be told why.</summary>
    public Observable<Unit> Refused => _refused;

    /// <summary>Once for each press, wherever the pointer was lifted.</summary>
    public Observable<Press> Released => _released;

    /// <summary>True when the mouse comes over it, false when it goes.</summary>
    public Observable<bool> Hovered => _hovered;

    /// <summary>After it was pressed something else is, or an empty place.</summary>
    public Observable<Unit> Deselected => _deselected;

    public bool IsInteractable { get; set => Repaint(ref field, value); } = true;

    /// <summary>Is drawn without colour while it is locked.</summary>
    public bool GreysOut { get; set => Repaint(ref field, value); }

    /// <summary>Keys and gamepad can choose it.</summary>
    public bool TakesFocus { get; init; } = true;

    /// <summary>A key that is pressed before anything is chosen never presses it, though there is nothing else: Tab or the way keys choose it.</summary>
    public bool HasToBeChosen { get; init; }

    /// <summary>Answers only once everything around it has faded in.</summary>
    public bool WaitsForFade { get; init; }

    /// <summary>Answers now: it is live and on a canvas that is seen, and neither itself nor a group around it is locked.</summary>
    public bool IsAvailable
    {
        get
        {
            if (!IsLive || !IsInteractable)
                return false;
            for (var at = Object; at is not null; at = at.Parent)
            {
                if (at.Get<Canvas>() is { Enabled: false })
                    return false;
                if (at.Get<Group>() is { IsLive: true } group && (!group.IsInteractable || (WaitsForFade && group.Alpha < 1)))
                    return false;
            }
            return true;
        }
    }

    /// <summary>Does what a click does, also when called by code.</summary>
    public void Click()
    {
        OnClicked();
        _clicked.OnNext(Unit.Default);
    }

    internal void Press(Press press)
    {
        OnPressed(press);
        _pressed.OnNext(press);
    }

    internal void Refuse() => _refused.OnNext(Unit.Default);

    internal void Release(Press press) => _released.OnNext(press);

    internal void Hover(bool isOver) => _hovered.OnNext(isOver);

    internal void Deselect()
    {
        OnDeselected();
        _deselected.OnNext(Unit.Default);
    }

    /// <summary>The last widget that was pressed is the selected one.</summary>
    protected internal virtual void OnSelected()
    {
    }

    /// <summary>Another one was pressed, or an empty place.</summary>
    protected internal virtual void OnDeselected()
    {
    }

    /// <summary>Values change here, before anybody hears of the click.</summary>
    protected virtual void OnClicked()
    {
    }

    protected virtual void OnPressed(Press press)
    {
    }
}
