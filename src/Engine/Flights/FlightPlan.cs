using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Flights;

/// <summary>What shall fly, how fast, and who books it.</summary>
public sealed record FlightPlan
{
    /// <summary>Units to send.</summary>
    public long Amount { get; init; }

    /// <summary>Seconds between two launches.</summary>
    public float Gap { get; init; } = .1f;

    /// <summary>Seconds for all launches; when one unit a piece would take longer, the pieces carry more.</summary>
    public float Longest { get; init; } = 3;

    /// <summary>Units a piece where they are fixed; what is left over then flies first.</summary>
    public long UnitsPerPiece { get; init; }

    /// <summary>Seconds that a piece is in the air, more or less by the spread.</summary>
    public float AirSeconds { get; init; } = .7f;

    public float AirSpread { get; init; }

    /// <summary>
    /// True for what must arrive whatever happens: if the flight is lost, the rest lands at once. False for a payment:
    /// what has not landed was never given.
    /// </summary>
    public required bool IsOwed { get; init; }

    /// <summary>How many units can be given and taken just now, such as the lesser of purse and open price.</summary>
    public Func<long>? Room { get; init; }

    /// <summary>Flights with the same account share their room, so each leaves place for what the others have in the air.</summary>
    public object? Account { get; init; }

    /// <summary>Books a piece on both sides. It carries no more than there was room for.</summary>
    public Action<FlightPiece>? Landed { get; init; }

    /// <summary>Called exactly once, after the last booking, however the flight ends.</summary>
    public Action<Flight>? Ended { get; init; }

    /// <summary>Makes the picture of a piece as it starts; without it the flight is as right, only unseen.</summary>
    public Func<FlightPiece, IFlyingPiece?>? Show { get; init; }

    /// <summary>Where it flies; when that is gone, the flight is lost.</summary>
    public ISceneItem? Target { get; init; }

    /// <summary>Who keeps it, the level if nobody is named; when that ends, the flight is lost.</summary>
    public Lifetime? Owner { get; init; }

    /// <summary>How many units a piece must carry for all to be launched in time.</summary>
    public static long UnitsFor(long amount, float gap, float longest)
    {
        // In single precision 30 pieces of a tenth of a second last 3 seconds, not a trace more.
        float needed = gap * amount;
        return needed > longest && longest > 0 ? (long)MathF.Ceiling(needed / longest) : 1;
    }
}

/// <summary>One piece of a flight: its place in the order of launching, and what it carries.</summary>
public readonly record struct FlightPiece(int Index, long Units);

/// <summary>The picture of one piece in the air. Each gets exactly one of the last two calls.</summary>
public interface IFlyingPiece
{
    /// <summary>Called in every step with the share of the way, 0 at its start.</summary>
    void Fly(float share);

    /// <summary>It has arrived and is booked.</summary>
    void Land();

    /// <summary>It was taken out of the air and is not booked.</summary>
    void Vanish();
}
