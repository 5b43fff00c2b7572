using System.Numerics;

namespace Keepshore.Engine.Navigation;

/// <summary>
/// Lengths of the shortest paths from grid points to one end. They spread from the end like a wave, no further than the
/// queries have needed.
/// </summary>
internal sealed class DistanceField
{
    /// <summary>Distance from the end, in grid points, within which lengths are measured in a straight line, since a wave starts out uneven.</summary>
    private const int ExactPoints = 8;

    private readonly WaitingPoints _waiting = new();
    private GroundMap _map = null!;
    private float[] _length = [];
    private bool[] _isSettled = [];

    /// <summary>Higher for fields that were costly or used recently. The field with the lowest worth is dropped first.</summary>
    public long Worth { get; set; }

    /// <summary>Number of points visited so far, which is the cost of the field.</summary>
    public int Settled { get; private set; }

    public void Begin(GroundMap map, Vector2 end, int endPoint)
    {
        _map = map;
        if (_length.Length < map.Count)
        {
            _length = new float[map.Count];
            _isSettled = new bool[map.Count];
        }
        Array.Fill(_length, float.MaxValue);
        Array.Clear(_isSettled);
        _waiting.Clear();
        Settled = 0;
        MeasureAround(end, endPoint);
    }

    /// <summary>
    /// Returns the length from a free point of the end's own region, or null if more visits than allowed are needed. The next call continues.
    /// </summary>
    public float? From(int point, long maxVisits = long.MaxValue)
    {
        for (long left = maxVisits; !_isSettled[point]; left--)
        {
            if (left <= 0)
                return null;
            if (!_waiting.TryTake(out int next))
                break;
            if (!_isSettled[next])
                Settle(next);
        }
        return _length[point];
    }

    /// <summary>Returns the neighbour that lies nearest to the end, or the point itself if it is the nearest.</summary>
    public int Next(int point)
    {
        int best = point;
        for (int y = -_map.Width; y <= _map.Width; y += _map.Width)
        {
            for (int x = -1; x <= 1; x++)
            {
                int next = point + x + y;
                if (_length[next] < _length[best] && _map.IsFree(point + x) && _map.IsFree(point + y))
                    best = next;
            }
        }
        return best;
    }

    private void MeasureAround(Vector2 end, int middle)
    {
        for (int y = -ExactPoints; y <= ExactPoints; y++)
        {
            for (int x = -ExactPoints; x <= ExactPoints; x++)
            {
                int point = middle + y * _map.Width + x;
                if (point < 0 || point >= _map.Count || !_map.IsFree(point))
                    continue;
                var place = _map.PlaceOf(point);
                float length = Vector2.Distance(place, end);
                if (length <= ExactPoints * GroundMap.CellSize && (point == middle || _map.Sees(place, end)))
                    Offer(point, length);
            }
        }
    }

    private void Settle(int point)
    {
        _isSettled[point] = true;
        Settled++;
        Spread(point - 1);
        Spread(point + 1);
        Spread(point - _map.Width);
        Spread(point + _map.Width);
    }

    private void Spread(int point)
    {
        if (_isSettled[point] || !_map.IsFree(point))
            return;
        var (across, acrossWeight) = Arrive(point, 1);
        var (along, alongWeight) = Arrive(point, _map.Width);
        // The wave runs diagonally if it arrives along both axes at nearly the same time, otherwise along one of them.
        float weight = acrossWeight + alongWeight;
        float middle = (acrossWeight * across + alongWeight * along) / weight;
        float rest = GroundMap.CellSize * GroundMap.CellSize / weight
            - acrossWeight * alongWeight * (across - along) * (across - along) / (weight * weight);
        float aslant = rest >= 0 ? middle + MathF.Sqrt(rest) : 0;
        Offer(point, aslant >= Math.Max(across, along)
            ? aslant
            : Math.Min(across + GroundMap.CellSize / MathF.Sqrt(acrossWeight), along + GroundMap.CellSize / MathF.Sqrt(alongWeight)));
    }

    /// <summary>Returns how far the wave has come along one axis. Two points in a row also tell its curvature, so they have more weight.</summary>
    private (float Length, float Weight) Arrive(int point, int step)
    {
        const float Unreached = 1e6f;
        if (_length[point + step] < _length[point - step])
            step = -step;
        float near = _length[point - step];
        if (near == float.MaxValue)
            return (Unreached, 1);
        int beyond = point - 2 * step;
        return beyond >= 0 && beyond < _map.Count && _isSettled[beyond] && _length[beyond] <= near
            ? ((4 * near - _length[beyond]) / 3, 2.25f)
            : (near, 1);
    }

    private void Offer(int point, float length)
    {
        if (length >= _length[point])
            return;
        _length[point] = length;
        _waiting.Add(point, length);
    }
}
