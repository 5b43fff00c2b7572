using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;

namespace Keepshore.Game.Battle.Ballista;

/// <summary>
/// Knows when the next run at each ballista costs nothing, and keeps this in the save. Until then, a run costs a ticket or an advert. A run is the hero's
/// turn at it.
/// </summary>
public sealed class BallistaCooldowns(SignalBus signals, GameConfig config, IGameDataController data, Clock clock)
{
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
        LastUsedTimes[ballista.Building.Guid] = clock.UtcNow;
        signals.Fire(new SignalSaveGame());
    }

    /// <summary>Makes the next run free.</summary>
    public void End(OcBallista ballista)
    {
        LastUsedTimes.Remove(ballista.Building.Guid);
        signals.Fire(new SignalSaveGame());
    }
}
