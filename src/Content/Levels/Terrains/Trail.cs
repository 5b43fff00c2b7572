namespace Keepshore.Content.Levels.Terrains;

/// <summary>A path: a smooth curve from the first point to the last that bends towards those between them.</summary>
public sealed class Trail
{
    /// <summary>Number of straight parts in each bend.</summary>
    private const int Parts = 8;

    /// <summary>Distance in metres beyond which the path's bounding box is measured instead of the path: nothing needs the exact distance there.</summary>
    private const float Far = 6;

    private readonly float _halfWidth;
    private readonly Vector2[] _line;
    private readonly Vector2 _min = new(float.MaxValue), _max = new(float.MinValue);

    public Trail(float width, params ReadOnlySpan<Vector2> points)
    {
        _halfWidth = width / 2;
        var line = new List<Vector2> { points[0] };
        for (int i = 1; i < points.Length - 1; i++)
        {
            Vector2 from = i == 1 ? points[0] : (points[i - 1] + points[i]) / 2, to = i == points.Length - 2 ? points[^1] : (points[i] + points[i + 1]) / 2;
            for (int part = 1; part <= Parts; part++)
            {
                float share = part / (float)Parts;
                line.Add(Vector2.Lerp(Vector2.Lerp(from, points[i], share), Vector2.Lerp(points[i], to, share), share));
            }
        }
        if (points.Length == 2)
            line.Add(points[1]);
        _line = [.. line];
        foreach (var point in _line)
            (_min, _max) = (Vector2.Min(_min, point), Vector2.Max(_max, point));
    }

    /// <summary>Returns the distance to the edge of the path in metres, negative on it.</summary>
    public float ToEdge(Vector2 place)
    {
        float away = Vector2.Max(Vector2.Max(_min - place, place - _max), Vector2.Zero).Length() - _halfWidth;
        if (away > Far)
            return away;
        float nearest = float.MaxValue;
        for (int i = 1; i < _line.Length; i++)
        {
            var (from, offset) = (_line[i - 1], _line[i] - _line[i - 1]);
            float along = Math.Clamp(Vector2.Dot(place - from, offset) / offset.LengthSquared(), 0, 1);
            nearest = MathF.Min(nearest, Vector2.DistanceSquared(place, from + offset * along));
        }
        // Makes the edge slightly irregular.
        return MathF.Sqrt(nearest) - _halfWidth - .14f * MathF.Sin(place.X * .7f + MathF.Sin(place.Y * .5f)) * MathF.Sin(place.Y * .8f);
    }
}
