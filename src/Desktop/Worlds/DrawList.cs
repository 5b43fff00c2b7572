using Keepshore.Desktop.Windows;
using Keepshore.Engine.Logging;

namespace Keepshore.Desktop.Worlds;

/// <summary>What one pass draws: instances gathered group by group, then drawn with one call each.</summary>
internal sealed unsafe class DrawList(Log log) : IDisposable
{
    /// <summary>
    /// After so many corners the driver is told to begin, and then each time after twice as many: often enough that processors which paint have something
    /// to do meanwhile, and seldom enough that they needn't go over the picture again and again.
    /// </summary>
    private const int Portion = 5_000;

    private readonly delegate* unmanaged<void> _flush = (delegate* unmanaged<void>)NativeCalls.Find("glFlush");

    private readonly InstanceBuffer _instances = new();
    private readonly List<(FigureGroup Group, int First, int Count)> _draws = [];

    public bool IsEmpty => _draws.Count == 0;

    public void Clear()
    {
        _instances.Clear();
        _draws.Clear();
    }

    /// <summary>One more appearance; all of a group come in a row, and <see cref="Close"/> ends them.</summary>
    public void Add(in Instance instance) => _instances.Add(instance);

    /// <summary>What was added since the last call shows this group's solid.</summary>
    public void Close(FigureGroup group)
    {
        int first = _draws.Count == 0 ? 0 : _draws[^1].First + _draws[^1].Count;
        if (_instances.Count > first)
            _draws.Add((group, first, _instances.Count - first));
    }

    /// <summary>Draws all, or a part of it, with the program in use. A group that fails is told once and left out from then on.</summary>
    public void Draw(Part part = Part.Whole)
    {
        if (IsEmpty)
            return;
        _instances.Upload();
        int waiting = 0, portion = Portion;
        foreach (var (group, first, count) in _draws)
        {
            var (from, to) = group.CornersOf(part);
            if (group.IsBroken || from == to)
                continue;
            try
            {
                group.Mesh.Draw(_instances.Id, first, count, from, to);
                waiting += (to - from) * count;
            }
            catch (Exception e)
            {
                group.IsBroken = true;
                log.Exception(group.Solid.Name, e);
            }
            if (waiting < portion || _flush is null)
                continue;
            _flush();
            waiting = 0;
            portion *= 2;
        }
    }

    public void Dispose() => _instances.Dispose();
}
