namespace Keepshore.Engine.Canvases.Layouts;

/// <summary>Arranges the children in a row or a column.</summary>
public abstract class Line(Axis along) : Layout
{
    public float Spacing { get; set => Relayout(ref field, value); }

    /// <summary>
    /// Whether every child gets the size that its content needs, as if its <see cref="Rect.FitsWidth"/> and <see cref="Rect.FitsHeight"/> were set.
    /// </summary>
    public bool FitsItems { get; set => Relayout(ref field, value); }

    /// <summary>Whether children are as wide as the column or as high as the row.</summary>
    public bool StretchesItems { get; set => Relayout(ref field, value); }

    protected override float Preferred(Axis axis)
    {
        float sum = 0, largest = 0;
        foreach (var item in Items)
        {
            float size = SizeOf(item, axis);
            sum += size;
            largest = MathF.Max(largest, size);
        }
        return PaddingOf(axis) + (axis == along ? sum + Gaps : largest);
    }

    protected override void Arrange(Axis axis)
    {
        if (axis != along)
        {
            foreach (var item in Items)
            {
                float size = StretchesItems ? Room[(int)axis] : SizeOf(item, axis);
                Put(item, axis, StartOf(size, axis), size);
            }
            return;
        }

        float taken = Gaps, shares = 0;
        foreach (var item in Items)
        {
            taken += SizeOf(item, axis);
            shares += item.Share;
        }
        float free = MathF.Max(Room[(int)axis] - taken, 0);
        float at = StartOf(shares > 0 ? taken + free : taken, axis);
        foreach (var item in Items)
        {
            float size = SizeOf(item, axis) + (shares > 0 ? free * item.Share / shares : 0);
            Put(item, axis, at, size);
            at += size + Spacing;
        }
    }

    private float Gaps => Spacing * Math.Max(Items.Length - 1, 0);

    private float SizeOf(Rect item, Axis axis) => item.OwnSize(axis, FitsItems);
}

/// <summary>Arranges the children from left to right.</summary>
public sealed class Row() : Line(Axis.X);

/// <summary>Arranges the children from top to bottom.</summary>
public sealed class Column() : Line(Axis.Y);
