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
    /// Returns the widget for which a window was made, even while it is locked, or else the first free one that neither is a tab nor closes the window.
    /// If there is only the choice between what costs something and the close button, it returns the first thing that the window sells to a player who
    /// has asked for it, and null to any other.
    /// </summary>
    /// <param name="isWanted">Whether the player has asked for it: he has opened the window by a key, or pressed one in it.</param>
    /// <param name="mayClose">Whether to return the close button instead of null.</param>
    public Widget? FindStart(Canvas window, bool isWanted, bool mayClose = false)
    {
        CanvasSystem.CollectWidgets(_widgets, window);
        Widget? start = null;
        foreach (var widget in _widgets)
        {
            if (RankOf(widget) < (start is null ? Rank.Never : RankOf(start)))
                start = widget;
        }
        if (start is { StartsFocus: true })
            return start;
        if (isWanted && _widgets.Find(static widget => widget is { IsCostly: true, StartsFocus: true, IsInteractable: true }) is { } sold)
            return sold;
        return _widgets.Count > 1 && !mayClose ? null : start;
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
    /// is none straight ahead. A row of tabs is entered at the current one, and left to the first widget on its page.
    /// </summary>
    public Widget? FindBeside(Widget from, Vector2 direction)
    {
        CollectFrom(from);
        var (area, list) = (canvases.AreaOf(from.Rect), ListOf(from));
        Widget? nearest = null;
        float best = float.PositiveInfinity;
        foreach (var widget in _widgets)
        {
            if (widget == from || !IsInView(widget))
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
        return ownTabs is null ? nearest : _widgets.Find(widget => IsInView(widget) && IsInLine(widget, nearest, direction));

        // What is scrolled out of another list isn't seen.
        bool IsInView(Widget widget) => !widget.IsExit && (ListOf(widget) is not { } other || other == list || other.Shows(widget.Rect));
    }

    /// <summary>Returns the widget of a window that is nearest to a place on the screen, of those on which the focus may start.</summary>
    public Widget? FindNearest(Canvas window, Vector2 place)
    {
        CanvasSystem.CollectWidgets(_widgets, window);
        return _widgets.Where(static widget => RankOf(widget) < Rank.Closes).MinBy(widget => Vector2.Distance(canvases.ToScreen(widget.Rect), place));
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
        Main,
        LockedMain,
        Free,
        Tab,
        Closes,
        Never,
    }

    private static Rank RankOf(Widget widget) => widget switch
    {
        { IsMain: true } => widget.IsInteractable ? Rank.Main : Rank.LockedMain,
        { IsCostly: true } or { IsInteractable: false } => Rank.Never,
        { StartsFocus: false } => Rank.Closes,
        Toggle { Group: not null } => Rank.Tab,
        _ => Rank.Free,
    };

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
