using Keepshore.Engine.Cameras;
using Keepshore.Engine.Input;

namespace Keepshore.Game.Ui;

/// <summary>Tells when a window may open that the player hasn't asked for.</summary>
public sealed class FreeMoment(InputSystem input, CanvasSystem canvases, CameraDirector director)
{
    /// <summary>
    /// Whether his hands rest, no window is open and the camera shows nothing else. So it neither stops a walk, nor catches a press that was meant for
    /// something else, nor covers what he looks at.
    /// </summary>
    public bool IsNow => input.IsResting && canvases.FocusHolder is null && director.IsIdle;
}
