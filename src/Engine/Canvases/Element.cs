using Keepshore.Engine.Objects;
using Keepshore.Engine.Solids;

namespace Keepshore.Engine.Canvases;

/// <summary>A component on an object with a <see cref="Rect"/>, whose changes the canvas has to hear of.</summary>
public abstract class Element : Component
{
    private Rect? _rect;

    public Rect Rect => _rect ??= Object.Require<Rect>();

    protected internal override void OnEnabled() => Rect.Relayout();

    protected internal override void OnDisabled() => Rect.Relayout();

    /// <summary>For setters of what changes the looks only.</summary>
    protected void Repaint<T>(ref T field, T value)
    {
        if (Write(ref field, value) && IsLive)
            Rect.Repaint();
    }

    /// <summary>For setters of what may change sizes and places too.</summary>
    protected void Relayout<T>(ref T field, T value)
    {
        if (Write(ref field, value) && IsLive)
            Rect.Relayout();
    }

    /// <summary>False if the field has this value already.</summary>
    internal static bool Write<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return false;
        field = value;
        return true;
    }
}

/// <summary>An element that is seen.</summary>
public abstract class Graphic : Element
{
    /// <summary>Multiplies every colour of what is shown.</summary>
    public Colour Tint { get; set => Repaint(ref field, value); } = Colour.White;

    /// <summary>Stops presses: its widget hears them, or nobody. Others let them through to what lies behind.</summary>
    public bool StopsPresses { get; set; }
}
