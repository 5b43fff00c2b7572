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
    /// Returns the widget on which the focus starts in a window: the first of the best <see cref="Rank"/> that no list hides. In a panel beside the hero, that
    /// is only what the panel is for, so that a key which the player presses for something else does nothing there; null if that costs something.
    /// </summary>
    /// <param name="current">The widget on which the focus has started before. It stays there unless another one has a better rank.</param>
    public Widget? FindStart(Canvas window, Widget? current)
    {
        CanvasSystem.CollectWidgets(_widgets, window);
        Widget? start = null;
        var best = window.HoldsFocus ? Rank.Never : Rank.Free;
        foreach (var widget in _widgets)
        {
            if (RankOf(widget) is var rank && (rank < best || rank == best && widget == current && start is not null) && IsInView(widget))
                (start, best) = (widget, rank);
        }
        return start;
    }

    /// <summary>Returns the first widget that a window is for, if all of them are scrolled out of view.</summary>
    public Widget? FindHiddenMain(Canvas window)
    {
        CanvasSystem.CollectWidgets(_widgets, window);
        _widgets.RemoveAll(static widget => RankOf(widget) != Rank.Main);
        return _widgets.Exists(IsInView) ? null : _widgets.FirstOrDefault();
    }

    /// <summary>
    /// Returns the next widget in the order of Tab: that of <see cref="Turn"/> in a window or a panel that invites the player. If the focus isn't on any, that
    /// is what a window is for, or the first one.
    /// </summary>
    /// <param name="main">The widget that comes first; null for none.</param>
    /// <param name="leadsToMain">
    /// Whether to leave the order for what the window is for, although it costs something, unless it is locked. Outside windows, that is the button at
    /// which a hand points, or else the help with the price at which the hero stands. The round goes on from there.
    /// </param>
    public Widget? FindNext(Widget? from, bool isBack, Widget? main, bool leadsToMain)
    {
        bool isWindow = CollectFrom(from);
        if (main is not null && _widgets.Remove(main))
            _widgets.Insert(0, main);
        var order = isWindow ? [.. _widgets.OrderBy(TurnOf)] : _widgets;
        if (leadsToMain && order.Where(widget => widget is { IsMain: true, IsInteractable: true } && (widget.IsCostly || !isWindow)).MinBy(IsOnSign) is { } next
            && next != from)
            return next;
        int at = from is null ? -1 : order.IndexOf(from);
        if (at >= 0)
            return order[(at + (isBack ? order.Count - 1 : 1)) % order.Count];
        return _widgets.Find(static widget => widget is { IsMain: true, IsInteractable: true })
            ?? _widgets.Find(static widget => widget is { IsExit: false, IsInteractable: true }) ?? _widgets.FirstOrDefault();
    }

    /// <summary>
    /// Returns the nearest widget in a direction, measured from edge to edge, but never what closes the window. Those off to the side count only if there
    /// is none straight ahead, and never at the end of a list's row. A row of tabs is entered at the current one, and left at its side to the first widget on
    /// its page. Beyond the edge of a panel that invites the player, the signs beside the hero come next.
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
            if (widget == from || !IsSeen(widget) || IsBeyondRow(widget))
                continue;
            float distance = DistanceTo(canvases.AreaOf(widget.Rect), area, direction);
            if (distance < best)
                (nearest, best) = (widget, distance);
        }
        var (ownTabs, tabs) = ((from as Toggle)?.Group, (nearest as Toggle)?.Group);
        if (nearest is null || tabs == ownTabs)
            return nearest;
        // Somebody who goes along the tabs stops at the last one.
        if (ownTabs is not null && _widgets.Exists(widget => widget is Toggle tab && tab.Group == ownTabs && IsStraightAhead(widget, from, -direction)))
            return null;
        if (tabs?.Current is { } current && _widgets.Contains(current))
            return current;
        return ownTabs is null ? nearest : _widgets.Find(widget => IsSeen(widget) && IsInLine(widget, nearest, direction));

        // What is scrolled out of another list isn't seen.
        bool IsSeen(Widget widget) => !widget.IsExit && (ListOf(widget) == list || IsInView(widget));

        // Somebody who goes along a row of a list stops at its end.
        bool IsBeyondRow(Widget widget) => list is not null && direction.X != 0 && ListOf(widget) != list && !IsInLine(widget, from, direction);
    }

    /// <summary>Returns the visible widget of a list that is nearest to a place on the screen.</summary>
    public Widget? FindVisible(Scroll list, Vector2 place)
    {
        canvases.CollectWidgets(_widgets);
        return _widgets.Where(widget => ListOf(widget) == list && list.Shows(widget.Rect))
            .MinBy(widget => Vector2.Distance(canvases.ToScreen(widget.Rect), place));
    }

    /// <summary>Whether keys can reach a widget of a list from this one.</summary>
    public bool HasWidgets(Scroll list, Widget? from)
    {
        CollectFrom(from);
        return _widgets.Exists(widget => ListOf(widget) == list);
    }

    /// <summary>
    /// Collects the widgets that keys reach from this one, or from nowhere if it is null. A panel that invites the player keeps them until he closes it.
    /// </summary>
    /// <returns>Whether they all belong to a window or such a panel.</returns>
    private bool CollectFrom(Widget? widget)
    {
        _widgets.Clear();
        if (canvases.FocusHolder is null && canvases.FocusInviter is { } panel && widget?.Object.IsWithin(panel.Object) != false)
            CanvasSystem.CollectWidgets(_widgets, panel);
        if (_widgets.Count > 0)
            return true;
        canvases.CollectWidgets(_widgets);
        return canvases.FocusHolder is not null;
    }

    /// <summary>How well a widget is suited for the start.</summary>
    private enum Rank
    {
        Main,
        Free,
        OpenTab,
        Tab,
        Closes,
        Never,
    }

    /// <summary>The order in which Tab visits a window. The page of the open tab follows right after it.</summary>
    private enum Turn
    {
        Free,
        Purchase,
        Tab,
        Closes,
    }

    private static bool IsTab(Widget widget) => widget is Toggle { Group: not null };

    private static bool IsOpenTab(Widget widget) => widget is Toggle { Group: not null, IsOn: true };

    private static bool IsOnSign(Widget widget) => widget.Rect.Root is { IsInWorld: true };

    private static bool IsInView(Widget widget) => ListOf(widget)?.Shows(widget.Rect) != false;

    private static Rank RankOf(Widget widget) => widget switch
    {
        { IsInteractable: false } or { IsCostly: true } => Rank.Never,
        { IsMain: true } => Rank.Main,
        { IsExit: true } => Rank.Closes,
        _ => IsOpenTab(widget) ? Rank.OpenTab : IsTab(widget) ? Rank.Tab : Rank.Free,
    };

    private static Turn TurnOf(Widget widget) => widget switch
    {
        { IsExit: true } => Turn.Closes,
        { IsCostly: true } => Turn.Purchase,
        _ => IsTab(widget) && !IsOpenTab(widget) ? Turn.Tab : Turn.Free,
    };

    /// <summary>Whether two widgets lie side by side for somebody who comes from this direction.</summary>
    private bool IsInLine(Widget widget, Widget other, Vector2 direction)
    {
        int ahead = MathF.Abs(direction.X) > MathF.Abs(direction.Y) ? 0 : 1;
        var (a, b) = (canvases.AreaOf(widget.Rect), canvases.AreaOf(other.Rect));
        return a.Min[ahead] < b.Max[ahead] && b.Min[ahead] < a.Max[ahead];
    }

    private bool IsStraightAhead(Widget widget, Widget from, Vector2 direction)
        => DistanceTo(canvases.AreaOf(widget.Rect), canvases.AreaOf(from.Rect), direction) < canvases.Screen.Size.X;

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
