using Keepshore.Engine.Logging;
using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Canvases.Presses;

/// <summary>Everything open that the player can leave with Escape or the gamepad, such as windows and lists.</summary>
public sealed class BackStack(Log log)
{
    private readonly List<Handler> _handlers = [];

    public bool IsAnythingOpen => _handlers.Count > 0;

    /// <summary>Registers a window until the result is disposed.</summary>
    /// <param name="back">Leaves the window. Called when the player goes back while it is in front.</param>
    public IDisposable Add(SceneObject window, Action back)
    {
        var handler = new Handler(this, window, back);
        _handlers.Add(handler);
        return handler;
    }

    /// <summary>
    /// Leaves the frontmost window, which isn't always the one that opened last, even if it is hidden for the moment. Returns false when none is open.
    /// </summary>
    public bool Go()
    {
        Handler? front = null;
        foreach (var handler in _handlers)
        {
            if (front is null || Reach.IsDrawnOver(handler.Window, front.Window))
                front = handler;
        }
        if (front is null)
            return false;
        log.Guard(front.Back);
        return true;
    }

    private sealed class Handler(BackStack stack, SceneObject window, Action back) : IDisposable
    {
        public SceneObject Window => window;
        public Action Back => back;

        public void Dispose() => stack._handlers.Remove(this);
    }
}
