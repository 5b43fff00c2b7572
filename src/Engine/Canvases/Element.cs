using Keepshore.Engine.Objects;
using Keepshore.Engine.Solids;

namespace Keepshore.Engine.Canvases;

/// <summary>A component on an object with a <see cref="Rect"/>.</summary>
public abstract class Element : Component
{
    private Rect? _rect;

    public Rect Rect => _rect ??= Object.Require<Rect>();

    protected internal override void OnEnabled() => Rect.Relayout();

    protected internal override void OnDisabled() => Rect.Relayout();

    /// <summary>For setters that change only the looks.</summary>
    protected void Repaint<T>(ref T field, T value)
    {
        if (Write(ref field, value) && IsLive)
            Rect.Repaint();
    }

    /// <summary>For setters that may also change sizes and positions.</summary>
    protected void Relayout<T>(ref T field, T value)
    {
        if (Write(ref field, value) && IsLive)
            Rect.Relayout();
    }

    /// <summary>Sets the field and returns whether its value has changed.</summary>
    internal static bool Write<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return false;
        field = value;
        return true;
    }
}

/// <summary>An element that is drawn.</summary>
public abstract class Graphic : Element
{
    /// <summary>Multiplies all colours of an image. For a label, it is the colour of the text outside colour tags. Its alpha fades the whole graphic.</summary>
    public Colour Tint { get; set => Repaint(ref field, value); } = Colour.White;

    /// <summary>Whether presses stop at it, and reach the widget to which it belongs, if any, instead of whatever is behind.</summary>
    public bool StopsPresses { get; set; }
}
