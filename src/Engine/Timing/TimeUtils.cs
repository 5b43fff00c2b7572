using System.Globalization;

namespace Keepshore.Engine.Timing;

/// <summary>Formats time spans, which must not be negative.</summary>
public static class TimeUtils
{
    /// <summary>Returns minutes and seconds, preceded by hours and days if there are any.</summary>
    public static string ToHmsString(TimeSpan span)
        => Write(span, span.Days > 0 ? @"dd\:hh\:mm\:ss" : span.Hours > 0 ? @"hh\:mm\:ss" : @"mm\:ss");

    public static string ToHmsString(long seconds) => ToHmsString(TimeSpan.FromSeconds(seconds));

    /// <summary>Rounds up to whole seconds.</summary>
    public static string ToHmsString(double seconds) => ToHmsString((long)Math.Ceiling(seconds));

    /// <summary>Returns only two or three units, as the format says.</summary>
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

/// <summary>Units to show, by the length of the span: three units that begin with days or hours, or two that begin with days, hours or minutes.</summary>
public enum ETimeFormat { DHM_HMS = 0, DH_HM_MS = 1 }

/// <summary>Helpers for the <see cref="Clock"/> and its dates: their form in the save, the daily reset, and the text of timers.</summary>
public static class TimeProviderExtensions
{
    private const int MinutesPerDay = 24 * 60;

    /// <summary>Returns the whole seconds since the beginning of the year 1.</summary>
    public static long GetUtcNowSeconds(this Clock clock) => clock.UtcNow.Ticks / TimeSpan.TicksPerSecond;

    /// <summary>Returns the minutes until the next midnight, rounded up.</summary>
    public static int GetResetTimeMinute(DateTime time) => MinutesPerDay - 60 * time.Hour - time.Minute;

    /// <summary>
    /// Returns the start of the next day, with the seconds of the given time. After the last day that a date can hold, it is the end of that day.
    /// </summary>
    public static DateTime GetResetTime(DateTime time) => time < DateTime.MaxValue.Date ? time.AddMinutes(GetResetTimeMinute(time)) : DateTime.MaxValue;

    /// <summary>Whether a reset is more than a day ahead. Then it was set while the clock was wrong.</summary>
    public static bool IsBeyondNextReset(DateTime resetTime, DateTime now) => resetTime - now > TimeSpan.FromDays(1);

    /// <summary>Returns the text of a timer, with plain seconds in the last minute.</summary>
    public static string GetTimerValueClampSeconds(long seconds)
        => seconds <= 60 ? seconds.ToString(CultureInfo.InvariantCulture) : TimeUtils.ToHmsString(seconds);
}
