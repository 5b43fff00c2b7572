using Keepshore.Engine.Canvases.Pictures;

namespace Keepshore.Engine.Canvases;

/// <summary>Shows a picture in its rect.</summary>
public sealed class Image : Graphic
{
    public Image() => StopsPresses = true;

    public Image(Picture? picture) : this() => Picture = picture;

    /// <summary>Without one a plain area in the tint's colour is drawn.</summary>
    public Picture? Picture { get; set => Repaint(ref field, value); }

    /// <summary>Keeps the picture's own proportions, centred, in place of stretching it.</summary>
    public bool KeepsProportions { get; set => Repaint(ref field, value); }

    public Fill Fill { get; set => Repaint(ref field, value); }

    /// <summary>The part that is drawn, 0 to 1, when there is a <see cref="Fill"/>.</summary>
    public float FillAmount { get; set => Repaint(ref field, Math.Clamp(value, 0, 1)); } = 1;

    /// <summary>Without colour, for what cannot be had yet.</summary>
    public bool IsGrey { get; set => Repaint(ref field, value); }
}

/// <summary>From where an image grows with its fill amount.</summary>
public enum Fill
{
    Whole,
    FromLeft,
    FromRight,
    FromBottom,
    FromTop,

    /// <summary>Like a clock's hand, from the top to the right.</summary>
    Ring,
}
