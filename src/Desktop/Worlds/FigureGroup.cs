using Keepshore.Engine.Solids;

namespace Keepshore.Desktop.Worlds;

/// <summary>The renderer's data for one solid, with the live models that show it.</summary>
internal sealed class FigureGroup(Solid solid) : IDisposable
{
    /// <summary>Converted in the background, since a new level has hundreds of solids.</summary>
    private readonly Task<MeshVertex[]> _vertices = Task.Run(() => SolidMesh.Convert(solid));
    private SolidMesh? _mesh;

    public Solid Solid => solid;
    public List<Figure> Figures { get; } = [];

    /// <summary>The last frame in which it was known to be needed.</summary>
    public int LastUsed { get; set; }

    /// <summary>Whether drawing it has failed. It isn't tried again.</summary>
    public bool IsBroken { get; set; }

    public MeshVertex[] Vertices => _vertices.GetAwaiter().GetResult();
    public SolidMesh Mesh => _mesh ??= new SolidMesh(Vertices);

    /// <summary>Number of vertices in full sun, which come first. Null while unknown.</summary>
    public int? SunnyCount { get; set; }

    /// <summary>Returns the range of vertices that make up a part.</summary>
    public (int From, int To) GetRange(SolidPart part) => part switch
    {
        SolidPart.Sunny => (0, SunnyCount ?? 0),
        SolidPart.Shaded => (SunnyCount ?? 0, solid.Vertices.Length),
        _ => (0, solid.Vertices.Length),
    };

    public void Add(Figure figure)
    {
        figure.Group = this;
        figure.Index = Figures.Count;
        Figures.Add(figure);
        SunnyCount = null;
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

/// <summary>Which part of each solid a pass draws: everything, only what is known to be in full sun, or only the rest.</summary>
internal enum SolidPart
{
    Whole,
    Sunny,
    Shaded,
}
