using System.Globalization;
using Keepshore.Game.Shell.Remote;

namespace Keepshore.Game.Shell.Analytics;

/// <summary>A call to the publisher that an event becomes.</summary>
/// <param name="Trace">How the log tells of it, formatted with the arguments and after them with what is only noted; none if it does not.</param>
internal sealed record TrackedCall(string Operation, string? Trace, params Func<SentEvent, object?>[] Arguments)
{
    public Func<SentEvent, object?>[] Noted { get; init; } = [];

    /// <summary>The call and its line for the log.</summary>
    public (PelorinCall Call, string? Line) Of(SentEvent sent)
    {
        object?[] arguments = Array.ConvertAll(Arguments, read => read(sent));
        object?[] noted = Array.ConvertAll(Noted, read => read(sent));
        return (new PelorinCall(Operation, arguments), Trace is null ? null : string.Format(CultureInfo.InvariantCulture, Trace, [.. arguments, .. noted]));
    }
}
