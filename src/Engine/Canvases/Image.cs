using Keepshore.Engine.Canvases.Pictures;

namespace Keepshore.Engine.Canvases;

/// <summary>Shows a picture in its rect.</summary>
public sealed class Image : Graphic
{
    public Image() => StopsPresses = true;

    public Image(Picture? picture) : this() => Picture = picture;

    /// <summary>Null draws a plain area in the tint's colour.</summary>
    public Picture? Picture { get; set => Repaint(ref field, value); }

    /// <summary>Whether the picture keeps its proportions and is centred instead of stretched.</summary>
    public bool KeepsProportions { get; set => Repaint(ref field, value); }

    public Fill Fill { get; set => Repaint(ref field, value); }

    /// <summary>The part that is drawn, from 0 to 1. It has no effect with <see cref="Fill.Whole"/>.</summary>
    public float FillAmount { get; set => Repaint(ref field, Math.Clamp(value, 0, 1)); } = 1;

    /// <summary>Whether it is drawn without colour, for things that aren't available.</summary>
    public bool IsGrey { get; set => Repaint(ref field, value); }
}

/// <summary>Where the drawn part of an image starts.</summary>
public enum Fill
{
    Whole,
    FromLeft,
    FromRight,
    FromBottom,
    FromTop,

    /// <summary>Clockwise from the top.</summary>
    Ring,
}
