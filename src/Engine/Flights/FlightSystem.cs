using Keepshore.Engine.Logging;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Timing;

namespace Keepshore.Engine.Flights;

/// <summary>Sends amounts through the air in pieces, and calls back at each landing and at the end.</summary>
public sealed class FlightSystem(Scene scene, Clock clock, Random random, Log log)
{
    private readonly List<Flight> _flights = [];

    /// <summary>Starts a flight. The first piece leaves at the next <see cref="Step"/>; a flight of 0 units ends then.</summary>
    public Flight Launch(FlightPlan plan)
    {
        var flight = new Flight(plan.Owner is null ? plan with { Owner = scene.Level } : plan, this);
        _flights.Add(flight);
        flight.Begin();
        return flight;
    }

    /// <summary>Returns how many units all flights of an account have in the air.</summary>
    public long InAir(object account)
    {
        long units = 0;
        foreach (var flight in _flights)
        {
            if (flight.Account == account)
                units += flight.InAir;
        }
        return units;
    }

    public void Step()
    {
        int count = _flights.Count;
        for (int i = 0; i < count; i++)
            _flights[i].Step(clock.Delta);
        _flights.RemoveAll(static flight => !flight.IsRunning);
    }

    internal float Vary(float seconds, float spread)
        => spread > 0 ? seconds + (random.NextSingle() * 2 - 1) * spread : seconds;

    internal void Call<T>(Action<T>? callback, T about) => log.Guard(callback, about);

    internal void Guard(IFlyingPiece picture, Action<IFlyingPiece> call) => log.Guard(call, picture, picture);

    internal void Fly(IFlyingPiece picture, float share)
        => log.Guard(static call => call.Picture.Fly(call.Share), (Picture: picture, Share: share), picture);

    internal long Call(Func<long> room)
    {
        try
        {
            return room();
        }
        catch (Exception e)
        {
            log.Exception(room, e);
            return 0;
        }
    }

    internal IFlyingPiece? Call(Func<FlightPiece, IFlyingPiece?> show, FlightPiece piece)
    {
        try
        {
            return show(piece);
        }
        catch (Exception e)
        {
            log.Exception(show, e);
            return null;
        }
    }
}
