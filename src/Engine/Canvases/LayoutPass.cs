using Keepshore.Engine.Canvases.Layouts;
using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Canvases;

/// <summary>Computes the positions and sizes of all rects of a canvas.</summary>
internal sealed class LayoutPass(Canvas canvas)
{
    private readonly List<Rect> _rects = [];

    public void Run()
    {
        _rects.Clear();
        Adopt(canvas.Object, canvas, isMasked: false);
        Arrange(Axis.X);
        Arrange(Axis.Y);
    }

    /// <summary>Raises <see cref="Rect.Resized"/> of all rects whose size has changed.</summary>
    public void RaiseResized(CanvasSystem system)
    {
        for (int i = 0; i < _rects.Count; i++)
            system.Guard(_rects[i], static rect => rect.RaiseResized());
    }

    /// <summary>Collects all live rects, parents first, and assigns each the canvas that paints it.</summary>
    private void Adopt(SceneObject at, Canvas painter, bool isMasked)
    {
        if (Rect.Of(at) is not { IsLive: true } rect)
            return;
        // Everything inside a mask or a texture has to be in one painting.
        if (rect.Canvas is { IsLive: true } inner && !isMasked && !canvas.IsInWorld)
            painter = inner;
        rect.PaintIn(painter);
        _rects.Add(rect);
        isMasked |= at.Get<Mask>() is not null;
        for (int i = 0; i < at.Children.Count; i++)
            Adopt(at.Children[i], painter, isMasked);
    }

    private void Arrange(Axis axis)
    {
        foreach (var rect in _rects)
        {
            var layout = rect.Object.Get<Layout>() is { IsLive: true } live ? live : null;
            layout?.ArrangeItems(axis);
            var children = rect.Object.Children;
            for (int i = 0; i < children.Count; i++)
            {
                if (Rect.Of(children[i]) is { IsLive: true } child && (layout is null || child.IgnoresLayout))
                    child.PutByAnchors(axis, rect);
            }
        }
    }
}
