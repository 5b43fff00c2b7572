using Keepshore.Engine.Tweens;

namespace Keepshore.Engine.Canvases;

/// <summary>Fades and locks everything on and below its object.</summary>
public sealed class Group : Element, IFading
{
    public float Alpha
    {
        get;
        set
        {
            field = Math.Clamp(value, 0, 1);
            // The alpha of a whole canvas isn't part of its painting, which stays valid.
            if (IsLive && Rect.Painter != Rect.Canvas)
                Rect.Repaint();
        }
    } = 1;

    /// <summary>Whether the widgets in it react. Otherwise they swallow presses.</summary>
    public bool IsInteractable { get; set; } = true;

    /// <summary>Whether its content receives presses. Otherwise they go through to whatever is behind.</summary>
    public bool StopsPresses { get; set; } = true;
}
