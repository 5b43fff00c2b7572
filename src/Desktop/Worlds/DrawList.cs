using Keepshore.Engine.Logging;

namespace Keepshore.Desktop.Worlds;

/// <summary>The instances of one pass. Those added in a row for the same group are drawn with one call.</summary>
internal sealed class DrawList(Log log) : IDisposable
{
    private readonly InstanceBuffer _instances = new();
    private readonly List<(FigureGroup Group, int First, int Count)> _draws = [];

    public bool IsEmpty => _draws.Count == 0;

    public void Clear()
    {
        _instances.Clear();
        _draws.Clear();
    }

    /// <summary>Adds an instance, which belongs to the group of the next <see cref="Close"/>.</summary>
    public void Add(in Instance instance) => _instances.Add(instance);

    /// <summary>Assigns all instances added since the last call to this group.</summary>
    public void Close(FigureGroup group)
    {
        int first = _draws.Count == 0 ? 0 : _draws[^1].First + _draws[^1].Count;
        if (_instances.Count > first)
            _draws.Add((group, first, _instances.Count - first));
    }

    /// <summary>Draws all instances, or one part of each, with the current program. A group that fails is logged once and skipped from then on.</summary>
    public void Draw(SolidPart part = SolidPart.Whole)
    {
        if (IsEmpty)
            return;
        _instances.Upload();
        foreach (var (group, first, count) in _draws)
        {
            var (from, to) = group.GetRange(part);
            if (group.IsBroken || from == to)
                continue;
            try
            {
                group.Mesh.Draw(_instances.Id, first, count, from, to);
            }
            catch (Exception e)
            {
                group.IsBroken = true;
                log.Exception(group.Solid.Name, e);
            }
        }
    }

    public void Dispose() => _instances.Dispose();
}
