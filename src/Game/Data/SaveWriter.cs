using Keepshore.Engine.Storage;
using Keepshore.Game.Data.Save;
using Keepshore.Game.Platform;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Data;

/// <summary>Decides when the save document is written, and repeats failed writes.</summary>
public sealed class SaveWriter(
    SignalBus signals, IGameDataLoadController loaded, IGameDataDao dao, IApplicationState state, Preferences preferences, PlayerNotices notices, Clock clock,
    Lifetime lifetime)
    : IInitializable, ILateTickable, IPendingWrites
{
    /// <summary>Delay after the first request, in frames of 1/30 s, so that several requests cause only one write.</summary>
    private const int WriteDelay = 60;

    private const string FailureNotice = "notice_save_pending";

    private int? _firstRequestFrame;

    /// <summary>Whether the last write has failed. It begins as true, so that the player hears at once of a disk that never works.</summary>
    private bool _hasFailed = true;

    /// <summary>Whether the program has lost the focus or is closing. <see cref="WritePending"/> is then called instead.</summary>
    private bool _isSuspended;

    public void Initialize()
    {
        signals.GetStream<SignalSaveGame>().Subscribe(_ => Request()).TiedTo(lifetime);
        state.OnPause.Subscribe(isPaused => _isSuspended = isPaused).TiedTo(lifetime);
        state.OnQuit.Subscribe(_ => _isSuspended = true).TiedTo(lifetime);
    }

    /// <inheritdoc cref="IGameDataController.Save"/>
    public void Request() => _firstRequestFrame ??= clock.Frame;

    public void LateTick()
    {
        if (_isSuspended)
            return;
        if (!dao.IsSaveInProgress && clock.Frame - _firstRequestFrame > WriteDelay)
            Begin();
        if (dao.IsSaveInProgress && !dao.IsBusy)
            End();
    }

    public void WritePending()
    {
        if (_firstRequestFrame is not null || dao.IsSaveInProgress)
            WriteNow();
    }

    /// <inheritdoc cref="IGameDataController.SaveNow"/>
    public bool WriteNow() => Begin() && End();

    private bool Begin()
    {
        if (loaded.IsWritingBlocked)
            return false;
        _firstRequestFrame = null;
        // Times in the save refer to the play clock (ITimerMainLevelController), which is kept in the preferences. If the program crashes, that clock
        // must not be older than the save.
        preferences.BeginSave();
        return dao.BeginSave(loaded.NextGameData?.GameDataVo ?? loaded.GetStampedGameData()) || RetryLater();
    }

    /// <summary>
    /// Returns whether the progress of the running level is on the disk. If another document waits for the next level, that one was written
    /// instead.
    /// </summary>
    private bool End()
    {
        if (!dao.EndSave())
            return RetryLater();
        _hasFailed = false;
        notices.End(FailureNotice);
        return loaded.NextGameData is null;
    }

    private bool RetryLater()
    {
        _firstRequestFrame = clock.Frame;
        // A virus scanner may hold the file for a moment. That isn't worth a window each time.
        if (_hasFailed)
            notices.Show(FailureNotice);
        _hasFailed = true;
        return false;
    }
}

/// <summary>Requests a write of the save document.</summary>
public readonly record struct SignalSaveGame;
