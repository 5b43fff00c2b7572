using System.Globalization;
using Keepshore.Engine.Loop;
using Keepshore.Game.Shell.Utilities;

namespace Keepshore.Game.Shell;

/// <summary>Dates as the save counts them, and how timers are written.</summary>
public static class TimeProviderExtensions
{
    private const int MinutesOfDay = 24 * 60;

    /// <summary>Whole seconds since the beginning of the year 1.</summary>
    public static long GetUtcNowSeconds(this Clock clock) => clock.UtcNow.Ticks / TimeSpan.TicksPerSecond;

    /// <summary>Minutes until the midnight that follows.</summary>
    public static int GetResetTimeMinute(DateTime time) => MinutesOfDay - 60 * time.Hour - time.Minute;

    /// <summary>A timer whose last minute is counted in plain seconds.</summary>
    public static string GetTimerValueClampSeconds(long seconds)
        => seconds <= 60 ? seconds.ToString(CultureInfo.InvariantCulture) : TimeUtils.ToHmsString(seconds);
}
