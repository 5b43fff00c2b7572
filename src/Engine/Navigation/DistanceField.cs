using System.Numerics;

namespace Keepshore.Engine.Navigation;

/// <summary>
/// The shortest ways from everywhere to one end. It grows only as far as somebody asks, and keeps what it found until the
/// ground changes. Each point knows the next corner on its way, so paths are straight between corners.
/// </summary>
internal sealed class DistanceField
{
    private readonly PriorityQueue<int, float> _open = new();
    private GroundMap _map = null!;
    private float[] _length = [];
    private int[] _next = [];
    private bool[] _isSettled = [];

    public long LastUse { get; set; }

    /// <summary>Points visited so far, which is what growing costs.</summary>
    public int Settled { get; private set; }

    public void Begin(GroundMap map, int end)
    {
        _map = map;
        if (_length.Length < map.Count)
        {
            _length = new float[map.Count];
            _next = new int[map.Count];
            _isSettled = new bool[map.Count];
        }
        Array.Fill(_length, float.MaxValue);
        Array.Clear(_isSettled);
        _open.Clear();
        Settled = 0;
        _length[end] = 0;
        _next[end] = end;
        _open.Enqueue(end, 0);
    }

    /// <summary>The corner after this point; the end's is the end itself.</summary>
    public int Next(int point)
    {
        while (!_isSettled[point] && _open.TryDequeue(out int nearest, out _))
        {
            if (!_isSettled[nearest])
                Settle(nearest);
        }
        return _next[point];
    }

    private void Settle(int point)
    {
        _isSettled[point] = true;
        Settled++;
        // The corner was only hoped to be in sight; if it is not, the way goes over a neighbour.
        if (!_map.Sees(_map.PlaceOf(point), _map.PlaceOf(_next[point])))
            TurnToNeighbour(point);
        int corner = _next[point];
        bool left = Offer(point - 1, corner);
        bool right = Offer(point + 1, corner);
        bool near = Offer(point - _map.Width, corner);
        bool far = Offer(point + _map.Width, corner);
        if (left && near)
            Offer(point - 1 - _map.Width, corner);
        if (right && near)
            Offer(point + 1 - _map.Width, corner);
        if (left && far)
            Offer(point - 1 + _map.Width, corner);
        if (right && far)
            Offer(point + 1 + _map.Width, corner);
    }

    /// <returns>False where nobody can stand.</returns>
    private bool Offer(int point, int corner)
    {
        if (!_map.IsFree(point))
            return false;
        if (_isSettled[point])
            return true;
        float length = _length[corner] + Vector2.Distance(_map.PlaceOf(point), _map.PlaceOf(corner));
        if (length < _length[point])
        {
            _length[point] = length;
            _next[point] = corner;
            _open.Enqueue(point, length);
        }
        return true;
    }

    private void TurnToNeighbour(int point)
    {
        _length[point] = float.MaxValue;
        for (int y = -1; y <= 1; y++)
        {
            for (int x = -1; x <= 1; x++)
            {
                int neighbour = point + y * _map.Width + x;
                if (neighbour == point || !_isSettled[neighbour])
                    continue;
                float length = _length[neighbour] + GroundMap.CellSize * MathF.Sqrt(x * x + y * y);
                if (length >= _length[point])
                    continue;
                _length[point] = length;
                _next[point] = neighbour;
            }
        }
    }
}
