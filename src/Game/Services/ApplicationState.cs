/*
 * Turns the window's focus and closing into state that others can read or subscribe to. Initialize
 * connects both window events until the lifetime ends, then decides once whether the freeze
 * watcher runs. Each handler sets its property before it notifies, so subscribers already read the
 * new value.
 */
using Keepshore.Game.Data.Config;
using Keepshore.Game.Platform;

namespace Keepshore.Game.Services;

/// <inheritdoc cref="IApplicationState"/>
public sealed class ApplicationState(WindowState window, GameConfig config, AnrWatcher watcher, Random random, Lifetime lifetime, Log log)
    : IApplicationState, IInitializable
{
    private readonly Subject<bool> _onPause = new();
    private readonly Subject<Unit> _onQuit = new();

    public Observable<bool> OnPause => _onPause;
    public Observable<Unit> OnQuit => _onQuit;
    public bool IsPaused { get; private set; }
    /// <summary>
    /// Asked anew at each read; true means that a network connection is up, not that a server
    /// answers.
    /// </summary>
    public bool HasInternet => System.Net.NetworkInformation.NetworkInterface.GetIsNetworkAvailable();
    public bool IsApplicationQuit { get; private set; }

    public void Initialize()
    {
        window.FocusChanged.Subscribe(SetFocus).TiedTo(lifetime);
        window.Closing.Subscribe(_ => Quit()).TiedTo(lifetime);
        ChooseFreezeWatch();
    }

    private void SetFocus(bool hasFocus)
    {
        IsPaused = !hasFocus;
        _onPause.OnNext(IsPaused);
    }

    private void Quit()
    {
        IsApplicationQuit = true;
        _onQuit.OnNext(Unit.Default);
    }

    /// <summary>Chooses at random whether this run is watched for freezes.</summary>
    private void ChooseFreezeWatch()
    {
        if (!config.bbDetectionEnabled)
            return;
        // Next gives 0 to 99, so the rate works as a percentage: at 30, the numbers 0 to 29 enable
        // the watcher.
        int number = random.Next(100);
        if (number >= config.bbDetectionActionRate)
            return;
        log.Info($"[{nameof(ApplicationState)}] AnrWatcher BbDetectionActionRate = {config.bbDetectionActionRate}; rnd = {number}");
        watcher.SetEnable();
    }
}
