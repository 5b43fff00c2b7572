namespace Keepshore.Engine.Flights;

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
