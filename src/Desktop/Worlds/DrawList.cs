using Keepshore.Engine.Logging;

namespace Keepshore.Desktop.Worlds;

/// <summary>What one pass draws: instances gathered group by group, then drawn with one call each.</summary>
internal sealed class DrawList(Log log) : IDisposable
{
    private readonly InstanceBuffer _instances = new();
    private readonly List<(FigureGroup Group, int First, int Count)> _draws = [];

    public void Clear()
    {
        _instances.Clear();
        _draws.Clear();
    }

    /// <summary>Takes those figures of a group that pass the test.</summary>
    public void Add<T>(FigureGroup group, in T test) where T : struct, IFigureTest
    {
        int first = _instances.Count;
        foreach (var figure in group.Figures)
        {
            if (test.Takes(figure))
                _instances.Add(figure.Instance);
        }
        if (_instances.Count > first)
            _draws.Add((group, first, _instances.Count - first));
    }

    /// <summary>Draws all with the program in use. A group that fails is told once and left out from then on.</summary>
    public void Draw()
    {
        if (_draws.Count == 0)
            return;
        _instances.Upload();
        foreach (var (group, first, count) in _draws)
        {
            if (group.IsBroken)
                continue;
            try
            {
                group.Mesh.Draw(_instances.Id, first, count);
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
