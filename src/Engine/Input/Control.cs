using R3;

namespace Keepshore.Engine.Input;

/// <summary>
/// Decides who controls the hero, the camera and the input. Code that takes any of them holds a token, and gives them back by disposing
/// it. The player is in control while no token is left.
/// </summary>
public sealed class Control
{
    private readonly List<Token> _tokens = [];
    private readonly Subject<Controls> _changed = new();

    /// <summary>Everything that is taken at the moment.</summary>
    public Controls Taken { get; private set; }

    /// <summary>Emits what is taken whenever that changes.</summary>
    public Observable<Controls> Changed => _changed;

    public IDisposable Take(Controls what)
    {
        var token = new Token(this, what);
        _tokens.Add(token);
        Refresh();
        return token;
    }

    public bool IsFree(Controls what) => (Taken & what) == 0;

    internal bool IsTakenByOthers(Controls what, IDisposable? ownToken)
    {
        foreach (var token in _tokens)
        {
            if (token != ownToken && (token.What & what) != 0)
                return true;
        }
        return false;
    }

    private void GiveBack(Token token)
    {
        if (_tokens.Remove(token))
            Refresh();
    }

    private void Refresh()
    {
        var taken = Controls.None;
        foreach (var token in _tokens)
            taken |= token.What;
        if (taken == Taken)
            return;
        Taken = taken;
        _changed.OnNext(taken);
    }

    private sealed class Token(Control control, Controls what) : IDisposable
    {
        public Controls What => what;

        public void Dispose() => control.GiveBack(this);
    }
}

/// <summary>What the player controls, and what other code may take from him for a while.</summary>
[Flags]
public enum Controls
{
    None = 0,

    /// <summary>The hero's movement.</summary>
    Movement = 1,

    /// <summary>What the cameras look at.</summary>
    Camera = 2,

    /// <summary>Everything that he presses: on canvases, on the stick and on keys.</summary>
    Input = 4,

    /// <summary>The stick and all other ways to steer. The canvases still get their presses.</summary>
    Stick = 8,
}
