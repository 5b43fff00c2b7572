using System.Globalization;
using Keepshore.Engine.Loop;

namespace Keepshore.Game.Shell.Utilities;

/// <summary>How spans of time are written. They are never negative.</summary>
public static class TimeUtils
{
    /// <summary>Minutes and seconds, with hours and days before them as far as there are any.</summary>
    public static string ToHmsString(TimeSpan span)
        => Write(span, span.Days > 0 ? @"dd\:hh\:mm\:ss" : span.Hours > 0 ? @"hh\:mm\:ss" : @"mm\:ss");

    public static string ToHmsString(long seconds) => ToHmsString(TimeSpan.FromSeconds(seconds));

    /// <summary>A second that has begun counts whole.</summary>
    public static string ToHmsString(double seconds) => ToHmsString((long)Math.Ceiling(seconds));

    /// <summary>The two or three largest parts only.</summary>
    public static string ToTimeFormat(this TimeSpan span, ETimeFormat format) => Write(span, (format, span.Days > 0, span.Hours > 0) switch
    {
        (ETimeFormat.DHM_HMS, true, _) => @"dd\:hh\:mm",
        (ETimeFormat.DHM_HMS, false, _) => @"hh\:mm\:ss",
        (_, true, _) => @"dd\:hh",
        (_, false, true) => @"hh\:mm",
        _ => @"mm\:ss",
    });

    private static string Write(TimeSpan span, string format) => span.ToString(format, CultureInfo.InvariantCulture);
}

/// <summary>Which parts of a span are written: with days, and without.</summary>
public enum ETimeFormat { DHM_HMS = 0, DH_HM_MS = 1 }

/// <summary>Dates as the save counts them, and how timers are written.</summary>
public static class TimeProviderExtensions
{
    private const int MinutesOfDay = 24 * 60;

    /// <summary>Whole seconds since the beginning of the year 1.</summary>
    public static long GetUtcNowSeconds(this Clock clock) => clock.UtcNow.Ticks / TimeSpan.TicksPerSecond;

    /// <summary>Minutes until the midnight that follows.</summary>
    public static int GetResetTimeMinute(DateTime time) => MinutesOfDay - 60 * time.Hour - time.Minute;

    /// <summary>When the next day begins, at this second of its first minute.</summary>
    public static DateTime GetResetTime(DateTime time) => time.AddMinutes(GetResetTimeMinute(time));

    /// <summary>Whether a reset lies further ahead than the next one can: it was set while the clock was wrong.</summary>
    public static bool IsBeyondNextReset(DateTime resetTime, DateTime now) => resetTime - now > TimeSpan.FromDays(1);

    /// <summary>A timer whose last minute is counted in plain seconds.</summary>
    public static string GetTimerValueClampSeconds(long seconds)
        => seconds <= 60 ? seconds.ToString(CultureInfo.InvariantCulture) : TimeUtils.ToHmsString(seconds);
}
