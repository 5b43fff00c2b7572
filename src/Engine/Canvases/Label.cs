using System.Numerics;
using Keepshore.Engine.Canvases.Layouts;
using Keepshore.Engine.Canvases.Texts;
using Keepshore.Engine.Solids;

namespace Keepshore.Engine.Canvases;

/// <summary>Shows text, with marks such as &lt;color=#rrggbb&gt; and &lt;size=25&gt;. It shrinks before it is cut.</summary>
public sealed class Label : Graphic, ISized
{
    private readonly List<TextRun> _runs = [];
    private TextSetter? _setter;
    private Vector2 _setFor;
    private bool _isSet;

    public Label()
    {
    }

    public Label(string text, float size = 34)
    {
        Text = text;
        Size = size;
    }

    public string Text { get; set => Change(ref field, value); } = "";

    /// <summary>Names its words for whoever keeps them in several languages; empty for a text that is the same in all.</summary>
    public string Key { get; set; } = "";

    /// <summary>The name of a font; empty for the game's own.</summary>
    public string Font { get; set => Change(ref field, value); } = "";

    public float Size { get; set => Change(ref field, value); } = 34;

    /// <summary>How small the text may become to fit its rect.</summary>
    public float MinSize { get; set => Change(ref field, value); } = 14;

    /// <summary>Breaks lines that are wider than the rect.</summary>
    public bool Wraps { get; set => Change(ref field, value); } = true;

    /// <summary>Takes marks out of the text and follows them; not for what players type.</summary>
    public bool ReadsMarks { get; set => Change(ref field, value); } = true;

    /// <summary>Where the text lies in its rect: (0, 0) is the lower left corner, (1, 1) the upper right one.</summary>
    public Vector2 Align { get; set => Change(ref field, value); } = new(.5f);

    /// <summary>The colour of an edge round the letters; none when clear.</summary>
    public Colour Outline { get; set => Repaint(ref field, value); } = Colour.Clear;

    /// <summary>The width of the edge as a part of the letters' size.</summary>
    public float OutlineWidth { get; set => Repaint(ref field, value); } = .1f;

    /// <summary>Does not fit its rect even at its smallest.</summary>
    public bool Overflows
    {
        get
        {
            Set();
            return field;
        }
        private set;
    }

    /// <summary>What to draw, as it fits the rect now.</summary>
    public IReadOnlyList<TextRun> Runs
    {
        get
        {
            Set();
            return _runs;
        }
    }

    private TextSetter Setter => _setter ??= new TextSetter(Rect.Root?.System?.Ruler ?? new PlainRuler(), Font, Text, ReadsMarks);

    float ISized.Preferred(Axis axis)
        => axis == Axis.X
            ? Setter.Measure(Size, 1, float.PositiveInfinity).X
            : Setter.Measure(Size, 1, Wraps ? Rect.LaidOutSize.X : float.PositiveInfinity).Y;

    private void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        _setter = null;
        _isSet = false;
        Relayout(ref field, value);
    }

    private void Set()
    {
        var area = Rect.Size;
        if (_isSet && _setFor == area)
            return;
        _isSet = true;
        _setFor = area;
        _runs.Clear();
        float scale = Fits(area, 1) ? 1 : Shrink(area);
        Overflows = scale < 1 && !Fits(area, scale);
        Setter.Set(_runs, Size, scale, Wraps, area, Align);
    }

    /// <summary>The largest scale at which the text fits, or the smallest allowed.</summary>
    private float Shrink(Vector2 area)
    {
        float small = MathF.Min(MinSize / Size, 1), large = 1;
        for (int i = 0; i < 6; i++)
        {
            float middle = (small + large) / 2;
            if (Fits(area, middle))
                small = middle;
            else
                large = middle;
        }
        return small;
    }

    private bool Fits(Vector2 area, float scale)
    {
        const float Tolerance = .05f;
        // The free room above and below the letters may reach over the edges.
        float free = Size * scale * .25f;
        var room = Setter.Measure(Size, scale, Wraps ? area.X : float.PositiveInfinity);
        return room.X <= area.X + Tolerance && room.Y - free <= area.Y + Tolerance;
    }
}
