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
            // The alpha of a whole canvas lies outside its recorded picture.
            if (Object.Get<Canvas>() is null)
                Repaint(ref field, Math.Clamp(value, 0, 1));
            else
                field = Math.Clamp(value, 0, 1);
        }
    } = 1;

    /// <summary>Controls in it answer; else they swallow presses like disabled ones.</summary>
    public bool IsInteractable { get; set; } = true;

    /// <summary>Presses end here; else they go through to what lies behind.</summary>
    public bool StopsPresses { get; set; } = true;
}
