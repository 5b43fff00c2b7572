using R3;

namespace Keepshore.Desktop.Awake;

/// <summary>
/// Keeps the screen on while the window has the focus: to the system, a gamepad or a long look at the town is no input.
/// The system is asked beside the game, which never waits for it and does without where it refuses.
/// </summary>
public sealed class ScreenAwake : IDisposable
{
    private readonly IDisposable _focus;
    private Task _work = Task.CompletedTask;

    /// <summary>Lets the screen sleep again when it is disposed.</summary>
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

    /// <summary>One after the other, so that the latest wish holds.</summary>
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
