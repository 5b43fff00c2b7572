using System.Runtime.InteropServices;
using Keepshore.Desktop.Windows;

namespace Keepshore;

/// <summary>Ctrl+C, a closed terminal and the end of the player's session close the window as he would, so that everything is written. The second one ends the program at once.</summary>
internal sealed class QuitSignals : IDisposable
{
    /// <summary>Some systems end the program as soon as the signal is answered.</summary>
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(4);

    private readonly ManualResetEventSlim _ended = new();
    private readonly GameWindow _window;
    private readonly PosixSignalRegistration[] _signals;

    public QuitSignals(GameWindow window)
    {
        _window = window;
        _signals = [.. new[] { PosixSignal.SIGINT, PosixSignal.SIGTERM, PosixSignal.SIGHUP }.Select(signal => PosixSignalRegistration.Create(signal, Quit))];
    }

    public void Dispose()
    {
        _ended.Set();
        foreach (var signal in _signals)
            signal.Dispose();
    }

    private void Quit(PosixSignalContext context)
    {
        context.Cancel = !_window.IsClosing;
        _window.Close();
        if (context.Cancel)
            _ended.Wait(Patience);
    }
}
