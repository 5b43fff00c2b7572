using Keepshore.Desktop.Windows;

namespace Keepshore.Scenarios;

/// <summary>Plays a script, one look at it in each frame, and closes the window at its end.</summary>
internal sealed class ScenarioPart(IEnumerator<Func<bool>> script, GameWindow window) : IWindowPart
{
    private Func<bool> _holds = static () => true;

    /// <summary>The script came to its end, so all that it waited for has happened.</summary>
    public bool IsOver { get; private set; }

    public void Read()
    {
        if (IsOver || !_holds())
            return;
        if (script.MoveNext())
        {
            _holds = script.Current;
            return;
        }
        IsOver = true;
        window.Close();
    }
}
