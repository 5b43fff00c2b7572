using Keepshore.Engine.Solids;

namespace Keepshore.Desktop.Worlds;

/// <summary>All live models that show the same solid; they are drawn in one call.</summary>
internal sealed class FigureGroup(Solid solid) : IDisposable
{
    /// <summary>Made beside the game, since a new level comes with hundreds.</summary>
    private Task<MeshVertex[]>? _vertices = Task.Run(() => SolidMesh.Convert(solid));
    private SolidMesh? _mesh;

    public Solid Solid => solid;

    public List<Figure> Figures { get; } = [];

    /// <summary>The last frame in which somebody was known to need it.</summary>
    public int Used { get; set; }

    /// <summary>Set once when its drawing failed, so that the fault is told a single time.</summary>
    public bool IsBroken { get; set; }

    public SolidMesh Mesh
    {
        get
        {
            _mesh ??= new SolidMesh(_vertices!.GetAwaiter().GetResult());
            _vertices = null;
            return _mesh;
        }
    }

    public void Add(Figure figure)
    {
        figure.Group = this;
        figure.Index = Figures.Count;
        Figures.Add(figure);
    }

    public void Remove(Figure figure)
    {
        var last = Figures[^1];
        Figures[figure.Index] = last;
        last.Index = figure.Index;
        Figures.RemoveAt(Figures.Count - 1);
        figure.Group = null;
    }

    public void Dispose() => _mesh?.Dispose();
}
