using Keepshore.Engine.Display;

namespace Keepshore.Game.Buildings.Zones;

/// <summary>Finds free places on the screen. All offsets and areas are in pixels.</summary>
internal sealed class FreeSpaceFinder
{
    /// <summary>Maximum number of places to try for one sign.</summary>
    private const int MaxTries = 48;

    /// <summary>Maximum offset, as a share of the screen's height.</summary>
    private const float MaxOffset = .4f;

    /// <summary>
    /// Cost of each pixel between an offset and the last one. Each pixel of the offset's own length costs 1. Without this cost, signs would jump back and forth.
    /// </summary>
    private const float ChangeCost = .6f;

    /// <summary>Minimum distance between two different offsets, and gap to an obstacle.</summary>
    private const float Tolerance = 1;

    /// <summary>Thickness of the frame around the screen that keeps signs inside.</summary>
    private const float Frame = 1e5f;

    private readonly List<Area> _taken = [];
    private readonly List<Vector2> _open = [], _tried = [];
    private float _maxLength;

    /// <summary>Starts with an empty screen, on which only the panels and the hero take up room.</summary>
    public void Begin(Screen screen, IReadOnlyList<Area> panels, Area hero)
    {
        var (size, frame) = (screen.Size, new Vector2(Frame));
        _maxLength = size.Y * MaxOffset;
        _taken.Clear();
        _taken.Add(new Area(-frame, new Vector2(0, Frame)));
        _taken.Add(new Area(-frame, new Vector2(Frame, 0)));
        _taken.Add(new Area(new Vector2(size.X, -Frame), frame));
        _taken.Add(new Area(new Vector2(-Frame, size.Y), frame));
        for (int i = 0; i < panels.Count; i++)
            _taken.Add(panels[i]);
        _taken.Add(hero);
    }

    public void Take(Area area) => _taken.Add(area);

    /// <summary>Returns a short offset to a free place for an area, or null if none is found near enough.</summary>
    /// <param name="last">The previous offset of the area.</param>
    /// <param name="mark">Another area that must stay free, for this search only.</param>
    public Vector2? Find(Area area, Vector2 last, Area? mark)
    {
        _open.Clear();
        _tried.Clear();
        _open.Add(Vector2.Zero);
        _open.Add(last);
        for (int i = 0; i < MaxTries && NextToTry(last) is { } offset; i++)
        {
            var at = area.MovedBy(offset);
            if (FindObstacle(at, mark) is not { } other)
                return offset;
            _open.Add(offset + new Vector2(other.Min.X - at.Max.X - Tolerance, 0));
            _open.Add(offset + new Vector2(other.Max.X - at.Min.X + Tolerance, 0));
            _open.Add(offset + new Vector2(0, other.Min.Y - at.Max.Y - Tolerance));
            _open.Add(offset + new Vector2(0, other.Max.Y - at.Min.Y + Tolerance));
        }
        return null;
    }

    private Area? FindObstacle(Area at, Area? mark)
    {
        if (mark is { } own && at.Overlaps(own))
            return own;
        foreach (var other in _taken)
        {
            if (at.Overlaps(other))
                return other;
        }
        return null;
    }

    /// <summary>Returns the cheapest offset that was not tried yet, or null if it is too long.</summary>
    private Vector2? NextToTry(Vector2 last)
    {
        while (_open.Count > 0)
        {
            var (best, least) = (0, float.PositiveInfinity);
            for (int i = 0; i < _open.Count; i++)
            {
                float cost = _open[i].Length() + ChangeCost * (_open[i] - last).Length();
                if (cost < least)
                    (best, least) = (i, cost);
            }
            var offset = _open[best];
            if (offset.Length() > _maxLength)
                return null;
            _open.RemoveAt(best);
            if (WasTried(offset))
                continue;
            _tried.Add(offset);
            return offset;
        }
        return null;
    }

    private bool WasTried(Vector2 offset)
    {
        foreach (var other in _tried)
        {
            if (Vector2.DistanceSquared(other, offset) < Tolerance * Tolerance)
                return true;
        }
        return false;
    }
}
