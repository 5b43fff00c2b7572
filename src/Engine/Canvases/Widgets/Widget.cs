using Keepshore.Engine.Canvases.Presses;
using R3;

namespace Keepshore.Engine.Canvases.Widgets;

/// <summary>Reacts to presses on its object and on everything below it. While it is locked, it swallows them.</summary>
public abstract class Widget : Element
{
    private readonly Subject<Unit> _clicked = new();
    private readonly Subject<Press> _pressed = new();
    private readonly Subject<Unit> _refused = new();
    private readonly Subject<Press> _released = new();
    private readonly Subject<bool> _hovered = new();
    private readonly Subject<Unit> _deselected = new();

    /// <summary>Emits when it is clicked: by a pointer, a key, the gamepad or code.</summary>
    public Observable<Unit> Clicked => _clicked;

    /// <summary>Emits when a pointer presses it while it is available. Keys and gamepad only click it.</summary>
    public Observable<Press> Pressed => _pressed;

    /// <summary>
    /// Emits when the player presses it while it is locked, so that he can be told why, and when he presses something costly twice at once.
    /// </summary>
    public Observable<Unit> Refused => _refused;

    /// <summary>Emits once after each <see cref="Pressed"/>, even if the pointer has left the widget.</summary>
    public Observable<Press> Released => _released;

    /// <summary>Emits true when the mouse enters it while it is available, and false when the mouse leaves.</summary>
    public Observable<bool> Hovered => _hovered;

    /// <summary>Emits when it is no longer <see cref="PressSystem.Selected"/>.</summary>
    public Observable<Unit> Deselected => _deselected;

    /// <summary>Whether it reacts to presses. Otherwise it is locked.</summary>
    public bool IsInteractable { get; set => Repaint(ref field, value); } = true;

    /// <summary>Whether it is drawn without colour while it is locked.</summary>
    public bool GreysOut { get; set => Repaint(ref field, value); }

    /// <summary>Whether it is drawn without colour although it isn't locked, because a press has no effect yet.</summary>
    public bool IsGrey { get; set => Repaint(ref field, value); }

    /// <summary>Whether keys and gamepad can focus it.</summary>
    public bool TakesFocus { get; init; } = true;

    /// <summary>
    /// Whether it closes its window, as Escape does. Arrows pass it by, and the focus starts here only if there is nothing else, so that nobody comes to it
    /// by accident.
    /// </summary>
    public bool IsExit { get; set; }

    /// <summary>
    /// Whether its window was made for it, or a hand points at it, so that the focus starts here unless it costs something, and comes here first.
    /// </summary>
    public bool IsMain { get; set; }

    /// <summary>Whether it calls for attention, for example by a badge. Outside windows, Tab visits it before the others.</summary>
    public bool IsCalling { get; set; }

    /// <summary>
    /// Whether a press spends something or gives it up. The focus never comes here by itself, and of several quick presses only the first one counts.
    /// </summary>
    public bool IsCostly { get; set; }

    /// <summary>Whether a drag that begins here steers the hero. This is for small widgets where the player expects only the world.</summary>
    public bool YieldsToStick { get; init; }

    /// <summary>Whether it reacts now. That also depends on the canvases and groups around it.</summary>
    public bool IsAvailable => IsInteractable && IsExposed;

    /// <summary>
    /// Whether keys can focus it now. A locked one is included if the player sees that it is locked. So he can read a list whose rows he can't afford yet.
    /// </summary>
    internal bool CanHaveFocus => TakesFocus && (IsInteractable || GreysOut) && IsExposed;

    /// <summary>Whether nothing around it keeps presses away.</summary>
    internal bool IsExposed
    {
        get
        {
            if (!IsLive)
                return false;
            for (var at = Object; at is not null; at = at.Parent)
            {
                if (at.Get<Canvas>() is { IsVisible: false })
                    return false;
                if (at.Get<Group>() is { IsLive: true, IsInteractable: false })
                    return false;
            }
            return true;
        }
    }

    /// <summary>Does the same as a click of the player, even while it is locked.</summary>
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

    /// <summary>Called when it becomes <see cref="PressSystem.Selected"/>.</summary>
    protected internal virtual void OnSelected()
    {
    }

    /// <summary>Called when it is no longer <see cref="PressSystem.Selected"/>.</summary>
    protected internal virtual void OnDeselected()
    {
    }

    /// <summary>Called before <see cref="Clicked"/> emits; the place to change values.</summary>
    protected virtual void OnClicked()
    {
    }

    protected virtual void OnPressed(Press press)
    {
    }
}
