using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Flights;

/// <summary>What a flight sends, how fast, and its callbacks.</summary>
public sealed record FlightPlan
{
    /// <summary>Number of units to send.</summary>
    public long Amount { get; init; }

    /// <summary>Time between two launches, in seconds.</summary>
    public float Gap { get; init; } = .1f;

    /// <summary>
    /// Maximum time for all launches, in seconds. Pieces carry several units if single ones would take longer. Ignored if <see cref="UnitsPerPiece"/> is
    /// set.
    /// </summary>
    public float MaxDuration { get; init; } = 3;

    /// <summary>Fixed number of units per piece; a remainder flies first. With 0, <see cref="MaxDuration"/> decides.</summary>
    public long UnitsPerPiece { get; init; }

    /// <summary>Mean time of a piece in the air, in seconds; <see cref="AirSpread"/> is the maximum deviation.</summary>
    public float AirSeconds { get; init; } = .7f;

    public float AirSpread { get; init; }

    /// <summary>
    /// Whether the whole amount must arrive: if the flight is lost, the rest lands at once. False for payments, since what has not
    /// landed was never paid, and for amounts that were booked before they fly.
    /// </summary>
    public required bool IsOwed { get; init; }

    /// <summary>Returns how many units can be given and taken now, such as the smaller of the purse and the open price.</summary>
    public Func<long>? Room { get; init; }

    /// <summary>Flights with the same account share their room: each leaves room for what the others have in the air.</summary>
    public object? Account { get; init; }

    /// <summary>Books a piece that lands, with no more units than there is room for. Not called if there is no room.</summary>
    public Action<FlightPiece>? Landed { get; init; }

    /// <summary>Called exactly once, however the flight ends. Nothing is booked afterwards.</summary>
    public Action<Flight>? Ended { get; init; }

    /// <summary>Creates the picture of a piece when it starts. Without it the flight is invisible but books the same.</summary>
    public Func<FlightPiece, IFlyingPiece?>? Show { get; init; }

    /// <summary>The destination. When it is gone, the flight is lost.</summary>
    public ISceneItem? Target { get; init; }

    /// <summary>The lifetime to which the flight belongs, by default the level. When it ends, the flight is lost.</summary>
    public Lifetime? Owner { get; init; }

    /// <summary>Returns how many units each piece must carry for all to be launched in time.</summary>
    public static long UnitsFor(long amount, float gap, float maxDuration)
    {
        // Single precision on purpose: 30 pieces at intervals of 0.1 s last exactly 3 s in it, and slightly longer in double precision.
        float needed = gap * amount;
        return needed > maxDuration && maxDuration > 0 ? (long)MathF.Ceiling(needed / maxDuration) : 1;
    }
}

/// <summary>One piece of a flight: its index in the order of launching, and its units.</summary>
public readonly record struct FlightPiece(int Index, long Units);

/// <summary>The picture of one piece in the air. Either <see cref="Land"/> or <see cref="Vanish"/> is called, exactly once.</summary>
public interface IFlyingPiece
{
    /// <summary>Moves the picture. Called at the launch and in each step of the flight.</summary>
    /// <param name="share">The elapsed share of the time in the air, from 0 to 1.</param>
    void Fly(float share);

    /// <summary>
    /// The flight was recalled: the path now leads back to the start. <see cref="Fly"/> begins again at 0. Pictures of flights that are never recalled
    /// don't need it.
    /// </summary>
    void TurnBack()
    {
    }

    /// <summary>The piece has arrived, here or back at its start. It is booked already, if there was room for it.</summary>
    void Land();

    /// <summary>The piece was removed from the air without a booking.</summary>
    void Vanish();
}
