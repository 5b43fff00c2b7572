namespace Keepshore.Engine.Flights;

/// <summary>An amount on its way from one place to another. Only the flight knows how much is still in the air.</summary>
public sealed class Flight : IDisposable
{
    private readonly FlightPlan _plan;
    private readonly FlightSystem _system;
    private readonly List<Airborne> _airborne = [];
    private readonly long _unitsPerPiece;
    private double _elapsed;
    private int _pieceCount;
    private bool _isLaunching = true;
    private bool _isRecalled;

    internal Flight(FlightPlan plan, FlightSystem system)
    {
        (_plan, _system) = (plan, system);
        Amount = Math.Max(0, plan.Amount);
        _unitsPerPiece = plan.UnitsPerPiece > 0 ? plan.UnitsPerPiece : FlightPlan.UnitsFor(Amount, plan.Gap, plan.MaxDuration);
    }

    /// <summary>Number of units to send.</summary>
    public long Amount { get; }

    /// <summary>Number of units that have left.</summary>
    public long Launched { get; private set; }

    /// <summary>Number of units that are in the air now.</summary>
    public long InAir { get; private set; }

    /// <summary>Number of units that were booked.</summary>
    public long Landed { get; private set; }

    public bool IsRunning { get; private set; } = true;

    /// <summary>Whether it was recalled, cancelled or lost.</summary>
    public bool IsAborted { get; private set; }

    internal object Account => _plan.Account ?? this;

    /// <summary>Launches no more pieces; those in the air still land.</summary>
    public void Stop() => _isLaunching = false;

    /// <summary>Launches no more pieces, and lets those in the air fly back without booking them. They are no longer part of <see cref="InAir"/>.</summary>
    public void Recall()
    {
        const float ReturnSeconds = .35f;
        if (!IsRunning || _isRecalled)
            return;
        IsAborted = _isRecalled = true;
        _isLaunching = false;
        InAir = 0;
        for (int i = 0; i < _airborne.Count; i++)
        {
            _airborne[i] = _airborne[i] with { Duration = ReturnSeconds, Flown = 0 };
            if (_airborne[i].Picture is { } picture)
                _system.Guard(picture, static p => p.TurnBack());
        }
    }

    /// <summary>Launches no more pieces and removes those in the air without booking them.</summary>
    public void Cancel()
    {
        if (!IsRunning)
            return;
        IsAborted = true;
        End();
    }

    /// <summary>Lands all pieces in the air at once. Unless the flight was stopped, those that have not left yet land too.</summary>
    public void Complete()
    {
        while (IsRunning && _airborne.Count > 0)
            Land(0);
        while (IsRunning && _isLaunching && TakePiece() is { } piece)
            Book(piece);
        if (IsRunning)
            End();
    }

    /// <summary>Ends the flight because its owner or its target is gone. Books what is owed first.</summary>
    public void Dispose()
    {
        if (!IsRunning)
            return;
        IsAborted = true;
        if (_plan.IsOwed)
            Complete();
        else
            End();
    }

    internal void Begin()
    {
        _plan.Owner?.Add(this);
        if (IsRunning)
            _plan.Target?.Object.Lifetime.Add(this);
    }

    internal void Step(float seconds)
    {
        if (!IsRunning || seconds <= 0)
            return;
        for (int i = 0; i < _airborne.Count;)
        {
            var piece = _airborne[i];
            piece.Flown += seconds;
            _airborne[i] = piece;
            if (piece.Flown < piece.Duration)
            {
                if (piece.Picture is { } picture)
                    _system.Fly(picture, (float)(piece.Flown / piece.Duration));
                i++;
                continue;
            }
            Land(i);
            if (!IsRunning)
                return;
        }
        while (_isLaunching && _pieceCount * _plan.Gap <= _elapsed && TakePiece() is { } piece)
            Launch(piece);
        _elapsed += seconds;
        if (IsRunning && !_isLaunching && _airborne.Count == 0)
            End();
    }

    /// <summary>Takes the next piece from the amount. Returns null and ends the launching when nothing is left or there is no room.</summary>
    private FlightPiece? TakePiece()
    {
        long units = Math.Min(UnitsOf(_pieceCount), Room() - _system.InAir(Account));
        if (units <= 0)
        {
            _isLaunching = false;
            return null;
        }
        Launched += units;
        var piece = new FlightPiece(_pieceCount++, units);
        if (Launched == Amount)
            _isLaunching = false;
        return piece;
    }

    private long UnitsOf(int index)
    {
        long remainder = Amount % _unitsPerPiece;
        return index == 0 && remainder > 0 && _plan.UnitsPerPiece > 0 ? remainder : Math.Min(_unitsPerPiece, Amount - Launched);
    }

    private long Room() => _plan.Room is { } room ? _system.Call(room) : long.MaxValue;

    private void Launch(in FlightPiece piece)
    {
        InAir += piece.Units;
        int index = _airborne.Count;
        _airborne.Add(new Airborne(piece, _system.Vary(_plan.AirSeconds, _plan.AirSpread)));
        if (_plan.Show is not { } show || _system.Call(show, piece) is not { } picture)
            return;
        // The callback may have ended the flight.
        if (!IsRunning)
        {
            _system.Guard(picture, static p => p.Vanish());
            return;
        }
        _airborne[index] = _airborne[index] with { Picture = picture };
        _system.Fly(picture, 0);
    }

    private void Land(int index)
    {
        var landed = _airborne[index];
        _airborne.RemoveAt(index);
        if (!_isRecalled)
        {
            InAir -= landed.Piece.Units;
            Book(landed.Piece);
        }
        if (landed.Picture is { } picture)
            _system.Guard(picture, static p => p.Land());
    }

    private void Book(in FlightPiece piece)
    {
        long units = Math.Min(piece.Units, Room());
        if (units <= 0)
            return;
        Landed += units;
        _system.Call(_plan.Landed, piece with { Units = units });
    }

    private void End()
    {
        IsRunning = _isLaunching = false;
        InAir = 0;
        foreach (var piece in _airborne)
        {
            if (piece.Picture is { } picture)
                _system.Guard(picture, static p => p.Vanish());
        }
        _airborne.Clear();
        _plan.Owner?.Remove(this);
        _plan.Target?.Object.Lifetime.Remove(this);
        _system.Call(_plan.Ended, this);
    }

    /// <summary>A piece in the air. Times are in seconds.</summary>
    private record struct Airborne(FlightPiece Piece, float Duration)
    {
        public IFlyingPiece? Picture { get; init; }
        public double Flown { get; set; }
    }
}
