using System.Numerics;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Canvases.Presses;

/// <summary>Finds what the player can reach on a canvas.</summary>
internal static class Reach
{
    /// <summary>Returns the frontmost object that stops a press, among this one and its descendants.</summary>
    /// <param name="point">In the space of the object.</param>
    public static SceneObject? Hit(SceneObject at, Vector2 point)
    {
        if (at.Rect is not { IsLive: true } rect || rect.Canvas is { IsVisible: false } or { IsNew: true }
            || at.Get<Group>() is { StopsPresses: false } or { Alpha: 0 })
            return null;
        bool isInside = rect.Local.Contains(point);
        if (!isInside && at.Get<Mask>() is { IsLive: true })
            return null;
        for (int i = at.Children.Count - 1; i >= 0; i--)
        {
            var child = at.Children[i];
            if (Matrix3x2.Invert(Flat.Local(child.Transform), out var toChild) && Hit(child, Vector2.Transform(point, toChild)) is { } hit)
                return hit;
        }
        return isInside && Stops(at) ? at : null;
    }

    /// <summary>Adds all widgets that keys can focus now, in order.</summary>
    public static void Collect(SceneObject at, List<Widget> widgets)
    {
        if (at.Rect is not { IsLive: true } rect || rect.Canvas is { IsVisible: false })
            return;
        if (at.Get<Widget>() is { CanHaveFocus: true } widget)
            widgets.Add(widget);
        for (int i = 0; i < at.Children.Count; i++)
            Collect(at.Children[i], widgets);
    }

    public static bool IsDrawnOver(SceneObject item, SceneObject other)
    {
        int order = OrderOf(item), otherOrder = OrderOf(other);
        if (order != otherOrder)
            return order > otherOrder;
        // Children are drawn after their parent.
        if (item.IsWithin(other) || other.IsWithin(item))
            return item.IsWithin(other);
        while (item.Parent is { } above && !other.IsWithin(above))
            item = above;
        while (other.Parent is { } above && above != item.Parent)
            other = above;
        return item.SiblingIndex > other.SiblingIndex;
    }

    private static int OrderOf(SceneObject item) => item.FindAbove<Rect>()?.Root?.Order ?? 0;

    private static bool Stops(SceneObject at)
    {
        for (int i = 0; i < at.Components.Count; i++)
        {
            // A locked or disabled widget stops presses too.
            if (at.Components[i] is Widget or Scroll or Graphic { StopsPresses: true, IsLive: true })
                return true;
        }
        return false;
    }
}
