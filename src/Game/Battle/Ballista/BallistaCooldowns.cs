using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;

namespace Keepshore.Game.Battle.Ballista;

/// <summary>
/// Knows when the next run at each ballista costs nothing, and keeps this in the save. Until then, a run costs a ticket or an advert. A run is the hero's
/// turn at it.
/// </summary>
public sealed class BallistaCooldowns(SignalBus signals, GameConfig config, IGameDataController data, Clock clock)
{
    /// <summary>Start of the cooldown when the player left the last run without a shot; null once he has got another one for it.</summary>
    private DateTime? _start;

    private Dictionary<string, DateTime> LastUsedTimes => data.CurrentGameData.LevelVo.BallistasLastUsedTime;
    private TimeSpan Cooldown => TimeSpan.FromSeconds(config.ballistaCooldown);

    /// <summary>Returns the time until the next free run, or zero if one is available now.</summary>
    public TimeSpan GetLeft(OcBallista ballista)
    {
        if (!LastUsedTimes.TryGetValue(ballista.Building.Guid, out var lastUsed))
            return TimeSpan.Zero;
        var left = lastUsed + Cooldown - clock.UtcNow;
        // If the clock was set back, the player must not have to pay for each run for days.
        return left > TimeSpan.Zero && left <= Cooldown ? left : TimeSpan.Zero;
    }

    public void Begin(OcBallista ballista)
    {
        LastUsedTimes[ballista.Building.Guid] = _start is { } start && clock.UtcNow - start < Cooldown ? start : clock.UtcNow;
        _start = null;
        signals.Fire(new SignalSaveGame());
    }

    /// <summary>Makes the next run free, in place of one without a shot. That doesn't delay the free run after it.</summary>
    public void Replace(OcBallista ballista)
    {
        if (LastUsedTimes.Remove(ballista.Building.Guid, out var start))
            _start = start;
        signals.Fire(new SignalSaveGame());
    }
}
