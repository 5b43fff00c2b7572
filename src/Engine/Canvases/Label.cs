using System.Numerics;
using Keepshore.Engine.Canvases.Layouts;
using Keepshore.Engine.Canvases.Texts;
using Keepshore.Engine.Solids;

namespace Keepshore.Engine.Canvases;

/// <summary>
/// Shows text. The tags &lt;color=#rrggbb&gt; and &lt;size=25&gt; change its colour and size until they are closed. Text that is too long for the rect is
/// drawn smaller.
/// </summary>
public sealed class Label : Graphic, ISized
{
    private readonly List<TextRun> _runs = [];
    private Typesetter? _typesetter;
    private Vector2 _typesetArea;
    private bool _isTypeset;

    public Label()
    {
    }

    public Label(string text, float size = 34)
    {
        Text = text;
        Size = size;
    }

    public string Text { get; set => Change(ref field, value); } = "";

    /// <summary>Key of its text in the language files; empty if code sets the text.</summary>
    public string Key { get; set; } = "";

    /// <summary>Name of the font; empty for the game's own.</summary>
    public string Font { get; set => Change(ref field, value); } = "";

    public float Size { get; set => Change(ref field, value); } = 34;

    /// <summary>Minimum size to which the text may shrink to fit its rect.</summary>
    public float MinSize { get; set => Change(ref field, value); } = 14;

    /// <summary>Whether lines wider than the rect are broken.</summary>
    public bool Wraps { get; set => Change(ref field, value); } = true;

    /// <summary>Maximum width that the text asks for in a layout. Longer lines are broken if the label wraps.</summary>
    public float MaxWidth { get; set => Change(ref field, value); } = float.PositiveInfinity;

    /// <summary>Whether tags in the text are applied. Off for text that players type.</summary>
    public bool AppliesMarkup { get; set => Change(ref field, value); } = true;

    /// <summary>Position of the text in its rect: (0, 0) is the lower left corner, (1, 1) the upper right one.</summary>
    public Vector2 Align { get; set => Change(ref field, value); } = new(.5f);

    /// <summary>Colour of the line round the letters; none when clear.</summary>
    public Colour Outline { get; set => Repaint(ref field, value); } = Colour.Clear;

    /// <summary>Width of the outline as a share of the text size.</summary>
    public float OutlineWidth { get; set => Repaint(ref field, value); } = .1f;

    /// <summary>Whether the text keeps its colours on a locked widget, which is otherwise drawn grey.</summary>
    public bool KeepsColours { get; set => Repaint(ref field, value); }

    /// <summary>Whether the text doesn't fit its rect even at its minimum size.</summary>
    public bool Overflows
    {
        get
        {
            Typeset();
            return field;
        }
        private set;
    }

    /// <summary>What to draw, fitted to the current size of the rect.</summary>
    public IReadOnlyList<TextRun> Runs
    {
        get
        {
            Typeset();
            return _runs;
        }
    }

    private Typesetter Typesetter => _typesetter ??= new Typesetter(Rect.Root?.System?.Ruler ?? new PlainRuler(), Font, Text, AppliesMarkup);

    float ISized.Preferred(Axis axis)
        => axis == Axis.X
            ? MathF.Min(Typesetter.Measure(Size, 1, float.PositiveInfinity).X, MaxWidth)
            : Typesetter.Measure(Size, 1, Wraps ? Rect.LaidOutSize.X : float.PositiveInfinity).Y;

    private void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        _typesetter = null;
        _isTypeset = false;
        Relayout(ref field, value);
    }

    private void Typeset()
    {
        var area = Rect.Size;
        if (_isTypeset && _typesetArea == area)
            return;
        _isTypeset = true;
        _typesetArea = area;
        _runs.Clear();
        float scale = Fits(area, 1) ? 1 : Shrink(area);
        Overflows = scale < 1 && !Fits(area, scale);
        Typesetter.AddRuns(_runs, Size, scale, Wraps, area, Align);
    }

    /// <summary>Returns about the largest scale at which the text fits, or the minimum one.</summary>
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
        // The empty space above and below the letters may extend beyond the rect.
        float free = Size * scale * .25f;
        var needed = Typesetter.Measure(Size, scale, Wraps ? area.X : float.PositiveInfinity);
        return needed.X <= area.X + Tolerance && needed.Y - free <= area.Y + Tolerance;
    }
}
