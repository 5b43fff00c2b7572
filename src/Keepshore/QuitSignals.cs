using System.Runtime.InteropServices;
using Keepshore.Desktop.Windows;

namespace Keepshore;

/// <summary>
/// Closes the window on Ctrl+C, when the terminal closes and when the desktop session ends. Everything is saved, as when the player closes it. A signal
/// after <see cref="GameWindow.Close"/> ends the program at once.
/// </summary>
internal sealed class QuitSignals : IDisposable
{
    /// <summary>Maximum time to save before the signal is answered. Some systems end the program right after that.</summary>
    private static readonly TimeSpan SaveTimeout = TimeSpan.FromSeconds(4);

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
            _ended.Wait(SaveTimeout);
    }
}
