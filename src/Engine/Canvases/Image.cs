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

    /// <summary>The part that is drawn, from 0 to 1, when there is a <see cref="Fill"/>.</summary>
    public float FillAmount { get; set => Repaint(ref field, Math.Clamp(value, 0, 1)); } = 1;

    /// <summary>Whether it is drawn without colour, for things that aren't available yet.</summary>
    public bool IsGrey { get; set => Repaint(ref field, value); }
}

/// <summary>Where an image starts to fill.</summary>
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
