using Keepshore.Engine.Logging;

namespace Keepshore.Engine.Canvases.Presses;

/// <summary>Who answers to Escape and the like: the one that came last, usually the window in front.</summary>
public sealed class BackStack(Log log)
{
    private readonly List<Handler> _handlers = [];

    /// <summary>Answers until it is disposed, unless somebody newer does.</summary>
    public IDisposable Add(Action back)
    {
        var handler = new Handler(this, back);
        _handlers.Add(handler);
        return handler;
    }

    /// <summary>False when nobody was there to answer.</summary>
    public bool Go()
    {
        if (_handlers is not [.., var last])
            return false;
        log.Guard(last.Back);
        return true;
    }

    private sealed class Handler(BackStack stack, Action back) : IDisposable
    {
        public Action Back => back;

        public void Dispose() => stack._handlers.Remove(this);
    }
}
