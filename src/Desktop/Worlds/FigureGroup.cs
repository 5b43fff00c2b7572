using Keepshore.Engine.Solids;

namespace Keepshore.Desktop.Worlds;

/// <summary>All live models that show the same solid; they are drawn in one call.</summary>
internal sealed class FigureGroup(Solid solid) : IDisposable
{
    /// <summary>Made beside the game, since a new level comes with hundreds.</summary>
    private readonly Task<MeshVertex[]> _vertices = Task.Run(() => SolidMesh.Convert(solid));
    private SolidMesh? _mesh;

    public Solid Solid => solid;

    public List<Figure> Figures { get; } = [];

    /// <summary>The last frame in which somebody was known to need it.</summary>
    public int Used { get; set; }

    /// <summary>Set once when its drawing failed, so that the fault is told a single time.</summary>
    public bool IsBroken { get; set; }

    public MeshVertex[] Vertices => _vertices.GetAwaiter().GetResult();

    public SolidMesh Mesh => _mesh ??= new SolidMesh(Vertices);

    /// <summary>So many of the first corners lie in full sun; none while nobody has looked.</summary>
    public int? Sunny { get; set; }

    public (int From, int To) CornersOf(Part part) => part switch
    {
        Part.Sunny => (0, Sunny ?? 0),
        Part.Shaded => (Sunny ?? 0, solid.Vertices.Length),
        _ => (0, solid.Vertices.Length),
    };

    public void Add(Figure figure)
    {
        figure.Group = this;
        figure.Index = Figures.Count;
        Figures.Add(figure);
        Sunny = null;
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

/// <summary>What a pass draws of each solid: all, or only what is known to lie in full sun, or only the rest.</summary>
internal enum Part
{
    Whole,
    Sunny,
    Shaded,
}
