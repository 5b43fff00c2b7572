using R3;

namespace Keepshore.Desktop.Awake;

/// <summary>
/// Keeps the screen on while the window has the focus: the system doesn't count a gamepad, or watching the town, as activity.
/// The request runs in the background, so the game never waits for it. If the system refuses it, the screen may turn off.
/// </summary>
public sealed class ScreenAwake : IDisposable
{
    private readonly IDisposable _focus;
    private Task _work = Task.CompletedTask;

    /// <summary>The active request; disposing it lets the screen turn off again.</summary>
    private IDisposable? _request;

    public ScreenAwake(Observable<bool> focus)
    {
        Keep(true);
        _focus = focus.Subscribe(Keep);
    }

    public void Dispose()
    {
        _focus.Dispose();
        Keep(false);
    }

    /// <summary>Runs the requests one after another, so that the latest one counts.</summary>
    private void Keep(bool isAwake) => _work = _work.ContinueWith(_ =>
    {
        _request?.Dispose();
        _request = isAwake ? Ask() : null;
    }, TaskScheduler.Default);

    private static IDisposable? Ask()
    {
        try
        {
            return OperatingSystem.IsWindows() ? new WindowsRequest() : OperatingSystem.IsMacOS() ? new MacRequest() : new LinuxRequest();
        }
        catch (Exception e) when (e is DllNotFoundException or EntryPointNotFoundException)
        {
            return null;
        }
    }
}
