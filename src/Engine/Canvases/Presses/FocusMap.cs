using System.Numerics;
using Keepshore.Engine.Canvases.Widgets;

namespace Keepshore.Engine.Canvases.Presses;

/// <summary>Finds the widget on which the focus starts, and the one to which it moves.</summary>
internal sealed class FocusMap(CanvasSystem canvases)
{
    /// <summary>Depth to which a widget may reach into the focused one and still lie beside it, in canvas units.</summary>
    private const float MaxOverlap = 24;

    private readonly List<Widget> _widgets = [];

    public static Scroll? ListOf(Widget widget) => widget.Object.Parent?.FindAbove<Scroll>();

    /// <summary>
    /// Returns the widget on which the focus starts in a window: the best one by <see cref="Rank"/>. Null if the window has only a choice between what it
    /// offers beside its purpose and the close button.
    /// </summary>
    /// <param name="mayClose">Whether to return the close button instead of null.</param>
    public Widget? FindStart(Canvas window, bool mayClose = false)
    {
        var (start, rank) = FindBest(window);
        return rank == Rank.Closes && _widgets.Count > 1 && !mayClose ? null : start;
    }

    /// <summary>
    /// Returns what the player wants next after a press that has changed the window: what a hand points at, or the main button that he may press now. Null
    /// if he goes on where he is. From a button that is locked now he comes to something free, but not from one main button to another that costs something,
    /// since he may still be pressing the key for the first.
    /// </summary>
    public Widget? FindNextPurpose(Canvas window, Widget from)
    {
        var (best, rank) = FindBest(window);
        bool isWanted = rank switch
        {
            Rank.PointedAt => true,
            Rank.Main when from.IsMain => !from.IsInteractable && !best!.IsCostly,
            Rank.Main => !IsTab(from),
            Rank.Free => !from.IsInteractable,
            _ => false,
        };
        return isWanted ? best : null;
    }

    /// <summary>
    /// Returns the next widget in the order of Tab, or the first one if the focus isn't on any. Outside windows, that is null if there are only widgets
    /// on which the focus doesn't start.
    /// </summary>
    /// <param name="main">The widget that comes first; null for none.</param>
    public Widget? FindNext(Widget? from, bool isBack, Widget? main)
    {
        CollectFrom(from);
        if (main is not null && _widgets.Remove(main))
            _widgets.Insert(0, main);
        int at = from is null ? -1 : _widgets.IndexOf(from);
        if (at >= 0)
            return _widgets[(at + (isBack ? _widgets.Count - 1 : 1)) % _widgets.Count];
        var start = _widgets.Find(static widget => widget is { StartsFocus: true, IsInteractable: true });
        bool isInWindow = (canvases.FocusHolder ?? canvases.FocusInviter) is not null;
        return start ?? (isInWindow ? _widgets.Find(static widget => !widget.IsExit) ?? _widgets.FirstOrDefault() : null);
    }

    /// <summary>
    /// Returns the nearest widget in a direction, measured from edge to edge, but never what closes the window. Those off to the side count only if there
    /// is none straight ahead. A row of tabs is entered at the current one, and left to the first widget on its page. Beyond the edge of a panel that
    /// invites the player, the signs beside the hero come next.
    /// </summary>
    public Widget? FindBeside(Widget from, Vector2 direction)
    {
        CollectFrom(from);
        if (FindAhead(from, direction) is { } next)
            return next;
        if (canvases.FocusHolder is not null || canvases.FocusInviter is not { } panel || !from.Object.IsWithin(panel.Object))
            return null;
        canvases.CollectSigns(_widgets);
        return FindAhead(from, direction);
    }

    private Widget? FindAhead(Widget from, Vector2 direction)
    {
        var (area, list) = (canvases.AreaOf(from.Rect), ListOf(from));
        Widget? nearest = null;
        float best = float.PositiveInfinity;
        foreach (var widget in _widgets)
        {
            if (widget == from || !IsSeen(widget))
                continue;
            float distance = DistanceTo(canvases.AreaOf(widget.Rect), area, direction);
            if (distance < best)
                (nearest, best) = (widget, distance);
        }
        var (ownTabs, tabs) = ((from as Toggle)?.Group, (nearest as Toggle)?.Group);
        if (nearest is null || tabs == ownTabs)
            return nearest;
        if (tabs?.Current is { } current && _widgets.Contains(current))
            return current;
        return ownTabs is null ? nearest : _widgets.Find(widget => IsSeen(widget) && IsInLine(widget, nearest, direction));

        // What is scrolled out of another list isn't seen.
        bool IsSeen(Widget widget) => !widget.IsExit && (ListOf(widget) == list || IsInView(widget));
    }

    /// <summary>
    /// Returns the widget of a window that is nearest to a place on the screen, of those on which the focus may go on by itself. What the window is for comes
    /// first, and what is scrolled out of view later. A player who has taken all that is free comes to the way out, since he may still be pressing the key.
    /// </summary>
    public Widget? FindNearest(Canvas window, Vector2 place)
    {
        bool isGuided = Collect(window);
        return _widgets.Where(widget => widget.IsExit || RankOf(widget, isGuided) <= Rank.LockedMain)
            .MinBy(widget => (OrderOf(widget), Vector2.Distance(canvases.ToScreen(widget.Rect), place)));

        int OrderOf(Widget widget) => RankOf(widget, isGuided) switch
        {
            <= Rank.Main => 0,
            <= Rank.Tab => IsInView(widget) ? 1 : 2,
            Rank.LockedMain => 3,
            _ => 4,
        };
    }

    /// <summary>Returns the visible widget of a list that is nearest to a place on the screen.</summary>
    public Widget? FindVisible(Scroll list, Vector2 place)
    {
        canvases.CollectWidgets(_widgets);
        return _widgets.Where(widget => ListOf(widget) == list && list.Shows(widget.Rect))
            .MinBy(widget => Vector2.Distance(canvases.ToScreen(widget.Rect), place));
    }

    /// <summary>Whether a list has widgets among those of the last search.</summary>
    public bool HasWidgets(Scroll list) => _widgets.Exists(widget => ListOf(widget) == list);

    /// <summary>
    /// Collects the widgets that keys reach from this one, or from nowhere if it is null. A panel that invites the player keeps them until he closes it.
    /// </summary>
    private void CollectFrom(Widget? widget)
    {
        _widgets.Clear();
        if (canvases.FocusHolder is null && canvases.FocusInviter is { } panel && widget?.Object.IsWithin(panel.Object) != false)
            CanvasSystem.CollectWidgets(_widgets, panel);
        if (_widgets.Count == 0)
            canvases.CollectWidgets(_widgets);
    }

    /// <summary>How well a widget is suited for the start; the first of the best is taken.</summary>
    private enum Rank
    {
        /// <summary>A hand points at it. Meanwhile, no other widget counts as main.</summary>
        PointedAt,

        Main,
        Free,
        Tab,

        /// <summary>It comes before what is for sale, so that a player who presses the key for it doesn't buy anything else.</summary>
        LockedMain,

        ForSale,
        Closes,
        Never,
    }

    private static bool IsTab(Widget widget) => widget is Toggle { Group: not null };

    private static bool IsInView(Widget widget) => ListOf(widget)?.Shows(widget.Rect) != false;

    /// <param name="isGuided">Whether a hand points at a widget of the window.</param>
    private static Rank RankOf(Widget widget, bool isGuided) => widget switch
    {
        { IsPointedAt: true, IsInteractable: true } => Rank.PointedAt,
        { IsMain: true } when !isGuided || widget.IsPointedAt => widget.IsInteractable ? Rank.Main : Rank.LockedMain,
        { IsInteractable: false } => Rank.Never,
        { IsCostly: true } => widget.StartsFocus && !isGuided ? Rank.ForSale : Rank.Never,
        { StartsFocus: false } => Rank.Closes,
        _ => IsTab(widget) ? Rank.Tab : Rank.Free,
    };

    private (Widget? Widget, Rank Rank) FindBest(Canvas window)
    {
        bool isGuided = Collect(window);
        (Widget? Widget, Rank Rank) best = (null, Rank.Never);
        foreach (var widget in _widgets)
        {
            if (RankOf(widget, isGuided) is var rank && rank < best.Rank)
                best = (widget, rank);
        }
        return best;
    }

    /// <summary>Collects the widgets of a window. Returns whether a hand points at one of them.</summary>
    private bool Collect(Canvas window)
    {
        CanvasSystem.CollectWidgets(_widgets, window);
        return _widgets.Exists(static widget => widget.IsPointedAt);
    }

    /// <summary>Whether two widgets lie side by side for somebody who comes from this direction.</summary>
    private bool IsInLine(Widget widget, Widget other, Vector2 direction)
    {
        int ahead = MathF.Abs(direction.X) > MathF.Abs(direction.Y) ? 0 : 1;
        var (a, b) = (canvases.AreaOf(widget.Rect), canvases.AreaOf(other.Rect));
        return a.Min[ahead] < b.Max[ahead] && b.Min[ahead] < a.Max[ahead];
    }

    /// <summary>Returns the distance between two areas in a direction, in pixels; infinite if the area doesn't lie there.</summary>
    private float DistanceTo(Area area, Area from, Vector2 direction)
    {
        int ahead = MathF.Abs(direction.X) > MathF.Abs(direction.Y) ? 0 : 1, aside = 1 - ahead;
        var gap = Vector2.Max(area.Min - from.Max, from.Min - area.Max);
        var way = area.Centre - from.Centre;
        if (way[ahead] * direction[ahead] <= 0 || gap[ahead] < -MaxOverlap * canvases.Screen.Scale)
            return float.PositiveInfinity;
        // Of several at the same distance, the one in the middle is meant.
        if (gap[aside] < 0)
            return gap[ahead] + MathF.Abs(way[aside]) * .1f;
        return canvases.Screen.Size.X + canvases.Screen.Size.Y + gap[ahead] + gap[aside] * 3;
    }
}
