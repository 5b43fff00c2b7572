/*
 * Checks how a flight splits an amount into pieces, books them as they land, and ends when it is
 * stopped, recalled, cancelled or loses its target. Pay builds a plan whose callbacks move units
 * from _purse to _paid and write to _landed and _ends, and Step runs the game loop so that pieces
 * leave and arrive. _pictures counts the pieces on show, so it has to return to zero once a flight
 * is over.
 */
using Keepshore.Engine.Flights;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;
using Xunit;

namespace Keepshore.Engine.Tests.Flights;

public sealed class FlightTests
{
    private readonly GameLoop _loop = new(seed: 1);
    private readonly SceneObject _zone = new("zone");
    private readonly List<long> _landed = [];
    private readonly List<string> _ends = [];
    /// <summary>
    /// A landing takes from here what it adds to _paid, so the two keep their sum unless a test
    /// changes the purse itself.
    /// </summary>
    private long _purse = 100;
    private long _paid;
    private int _pictures;

    public FlightTests() => _loop.Scene.Add(_zone);

    /// <summary>
    /// With a gap of .1 and a duration of 3 there is time for 30 pieces, so 100 units need pieces
    /// of 4, which makes 25. With a gap of .2 there are only 15: 14 pieces of 7 and a last one of
    /// 2. A fixed size of 5 splits 12 into 2, 5 and 5.
    /// </summary>
    [Theory]
    // Pieces of one unit while those are fast enough, larger ones for a large amount, with the remainder last.
    [InlineData(20, .1f, 3f, 0, 20, 1, 1)]
    [InlineData(30, .1f, 3f, 0, 30, 1, 1)]
    [InlineData(100, .1f, 3f, 0, 25, 4, 4)]
    [InlineData(100, .07f, 1f, 0, 15, 7, 2)]
    [InlineData(100, .2f, 3f, 0, 15, 7, 2)]
    // If pieces have a fixed size, the remainder flies first.
    [InlineData(12, .1f, 3f, 5, 3, 2, 5)]
    [InlineData(5, .1f, 3f, 5, 1, 5, 5)]
    [InlineData(0, .1f, 3f, 0, 0, 0, 0)]
    public void AnAmountIsSplitIntoPieces(long amount, float gap, float duration, long size, int pieces, long first, long last)
    {
        // More than the largest amount, so the purse does not limit a flight here.
        _purse = 1000;
        var flight = Pay(amount, plan => plan with { Gap = gap, MaxDuration = duration, UnitsPerPiece = size });

        int steps = Step(1000, () => flight.IsRunning);

        Assert.Equal(pieces, _landed.Count);
        Assert.Equal((first, last), (_landed.FirstOrDefault(), _landed.LastOrDefault()));
        Assert.Equal((amount, 1000 - amount), (_paid, _purse));
        Assert.Equal(["whole"], _ends);
        // The last piece is in the air for 42 steps.
        Assert.InRange(steps, 1, pieces == 0 ? 1 : (int)((pieces - 1) * gap * 60) + 45);
    }

    [Theory]
    // After the first second of a payment of 40, ten pieces have left and three have landed.
    [InlineData("nothing", 40, "whole")]
    [InlineData("stop", 10, "part")]
    [InlineData("recall", 3, "aborted")]
    [InlineData("cancel", 3, "aborted")]
    [InlineData("complete", 40, "whole")]
    [InlineData("purse is emptied", 3, "part")]
    [InlineData("purse is reduced to three", 6, "part")]
    [InlineData("zone is destroyed", 3, "aborted")]
    [InlineData("level ends", 3, "aborted")]
    public void APaymentBooksOnlyPiecesThatLand(string action, long paid, string end)
    {
        // Ten pieces leave each second, so a duration of ten seconds allows single units, and
        // numbers of pieces and units agree below.
        var flight = Pay(40, plan => plan with { MaxDuration = 10 });
        Step(60);
        Assert.Equal((10, 3, 7), (flight.Launched, flight.Landed, flight.InAir));
        long spentElsewhere = 0;

        // Three units are booked by now. Stop still lets the seven in the air land, which makes
        // 10, Complete brings the payment to 40, and Recall and Cancel leave it at 3.
        switch (action)
        {
            case "stop": flight.Stop(); break;
            case "recall":
                flight.Recall();
                // The pieces fly back, but another flight can already use their room.
                Assert.Equal((7, 0), (_pictures, flight.InAir));
                break;
            case "cancel": flight.Cancel(); break;
            case "complete": flight.Complete(); break;
            case "purse is emptied": (spentElsewhere, _purse) = (_purse, 0); break;
            // The right side is evaluated first, so with 97 left this moves 94 away and keeps 3.
            // Three of the seven pieces in the air can still be booked, which makes 6.
            case "purse is reduced to three": (spentElsewhere, _purse) = (_purse - 3, 3); break;
            case "zone is destroyed": _zone.Destroy(); break;
            case "level ends": _loop.Scene.Level.Clear(); break;
        }
        Step(400);

        // A list with a single entry also proves that the flight reported its end only once.
        Assert.Equal([end], _ends);
        Assert.Equal((paid, 0), (_paid, flight.InAir));
        // No unit may be lost or booked twice, whatever ended the flight.
        Assert.Equal(100, _purse + spentElsewhere + _paid);
        Assert.Equal(0, _pictures);
    }

    [Theory]
    [InlineData("zone is destroyed")]
    [InlineData("level ends")]
    public void AnOwedAmountIsBookedWhenTheFlightIsLost(string action)
    {
        // An owed amount needs no room, and the units that have not landed are booked too.
        Pay(40, plan => plan with { IsOwed = true, Room = null });
        Step(59);

        if (action == "level ends")
            _loop.Scene.Level.Clear();
        else
            _zone.Destroy();

        // Checked without another step, so the booking has to happen during the loss itself.
        Assert.Equal(40, _paid);
        Assert.Equal(["aborted"], _ends);
    }

    [Fact]
    public void FlightsOfOneAccountShareTheirRoom()
    {
        _purse = 10;
        // The room of a plan shrinks only when pieces land. The shared account must therefore also
        // count what the other flight has in the air: of 10 units the first takes 8, which leaves
        // 2 for the second.
        var first = Pay(8, plan => plan with { Account = _zone });
        Step(50);
        var second = Pay(8, plan => plan with { Account = _zone });

        Step(300, () => second.IsRunning);

        Assert.Equal((8, 2), (first.Launched, second.Launched));
        Assert.Equal((10, 0), (_paid, _purse));
    }

    [Fact]
    public void ACallbackMayCancelItsFlightAndStartAnother()
    {
        // Declared before the call because the callback refers to the flight that Pay returns. It
        // is set by the time a piece lands, which takes later steps.
        Flight? flight = null;
        flight = Pay(5, plan => plan with
        {
            Landed = piece =>
            {
                _paid += piece.Units;
                flight!.Cancel();
                Pay(2);
            },
        });

        Step(200);

        // One unit from the first piece and two from the new flight; the other pieces of the
        // cancelled flight must not book.
        Assert.Equal(3, _paid);
        Assert.Equal(["aborted", "whole"], _ends);
        Assert.Equal(0, _pictures);
    }

    [Fact]
    public void WithoutGameTimeNothingLands()
    {
        Pay(3);
        // Pieces are in the air now, but 20 steps are fewer than the 42 that one needs to land.
        Step(20);
        _loop.Clock.Scale = 0;
        Step(200);
        Assert.Empty(_landed);
        _loop.Clock.Scale = 1;
        Step(60);
        Assert.Equal(3, _paid);
    }

    private Flight Pay(long amount, Func<FlightPlan, FlightPlan>? change = null)
    {
        // What this payment has yet to book. The room is the smaller of this and the purse, so a
        // payment exceeds neither its amount nor the money left.
        long open = amount;
        var plan = new FlightPlan
        {
            Amount = amount,
            IsOwed = false,
            Target = _zone,
            Room = () => Math.Min(_purse, open),
            Landed = piece =>
            {
                _purse -= piece.Units;
                open -= piece.Units;
                _paid += piece.Units;
                _landed.Add(piece.Units);
            },
            Ended = flight => _ends.Add(flight.IsAborted ? "aborted" : flight.Landed == flight.Amount ? "whole" : "part"),
            Show = _ => new Picture(this),
        };
        // The change receives the finished plan, so a test names only what differs. A Landed
        // callback that it replaces no longer books anything unless the new one does.
        return _loop.Flights.Launch(change?.Invoke(plan) ?? plan);
    }

    /// <summary>Runs steps while the condition holds, and returns their number.</summary>
    private int Step(int max, Func<bool>? condition = null)
    {
        int count = 0;
        // The condition is tested before each step, so the count includes the step in which it
        // stopped holding.
        for (; count < max && (condition?.Invoke() ?? true); count++)
            _loop.Step();
        return count;
    }

    /// <summary>Counts the pictures that are still in the air.</summary>
    private sealed class Picture : IFlyingPiece
    {
        private readonly FlightTests _test;

        public Picture(FlightTests test)
        {
            _test = test;
            // Each picture must end with exactly one call of Land or Vanish, or the count will not
            // return to zero.
            _test._pictures++;
        }

        public void Fly(float share) => Assert.InRange(share, 0, 1);

        public void Land() => _test._pictures--;

        public void Vanish() => _test._pictures--;
    }
}
