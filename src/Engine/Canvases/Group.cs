using Keepshore.Engine.Tweens;

namespace Keepshore.Engine.Canvases;

/// <summary>Fades and locks everything on and below its object at once.</summary>
public sealed class Group : Element, IFading
{
    public float Alpha
    {
        get;
        set
        {
            field = Math.Clamp(value, 0, 1);
            // The alpha of a whole canvas lies outside its recorded picture.
            if (IsLive && Rect.Painter != Rect.Canvas)
                Rect.Repaint();
        }
    } = 1;

    /// <summary>Widgets in it answer; else they swallow presses like disabled ones.</summary>
    public bool IsInteractable { get; set; } = true;

    /// <summary>Presses end here; else they go through to what lies behind.</summary>
    public bool StopsPresses { get; set; } = true;
}
