using System.Numerics;
using Keepshore.Engine.Display;
using Keepshore.Engine.Logging;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Solids;
using Raylib_cs;

namespace Keepshore.Desktop.Worlds;

/// <summary>Draws the solids in which there is an <see cref="Opening"/>. Its soft edge is drawn later than the rest, over everything that is visible through it.</summary>
internal sealed class FadedPainter(Scene scene, GpuPrograms programs, Log log) : IDisposable
{
    private readonly LiveSet<Opening> _openings = scene.Live<Opening>();
    private readonly List<Figure> _figures = [];
    private readonly DrawList _draws = new(log);

    /// <summary>The last opening. It stays until the solids are whole again, even if its object is gone.</summary>
    private (Vector3 Centre, float Radius) _opening = (Vector3.Zero, 1);

    public bool IsEmpty => _figures.Count == 0;

    /// <summary>The program for both parts. It has to be active, with its light, before they are drawn.</summary>
    public GpuProgram Program { get; } = programs.Get("solid.vert", "opened.frag");

    public void Clear() => _figures.Clear();

    public void Add(Figure figure) => _figures.Add(figure);

    /// <summary>Draws what is opaque.</summary>
    public void DrawOpaque(View view)
    {
        SetOpening(view);
        Draw(isEdge: false);
    }

    /// <summary>Draws what is transparent. <see cref="DrawState.Faded"/> has to be active.</summary>
    public void DrawEdge(View view)
    {
        SetOpening(view);
        // Writes only the depth first, so that each pixel then shows the nearest face and not those behind it.
        Rlgl.ColorMask(false, false, false, false);
        Draw(isEdge: true);
        Rlgl.ColorMask(true, true, true, true);
        Draw(isEdge: true);
    }

    public void Dispose() => _draws.Dispose();

    private void SetOpening(View view)
    {
        foreach (var opening in _openings)
            _opening = (opening.Transform.Position, opening.Radius);
        var (centre, radius) = _opening;
        var middle = view.ToScreen(centre).Place;
        var side = view.ToScreen(centre + Vector3.Transform(Vector3.UnitX, view.Rotation) * radius).Place;
        Program.Set("opening", new Vector3(middle, 1 / Vector2.Distance(middle, side)));

        // The distance of a pixel from the viewer along the ground, for each metre of depth, at the lower and the upper edge of the picture.
        var ahead = Vector3.Normalize(view.Forward with { Y = 0 });
        float low = Vector3.Dot(ahead, view.ToWorld(Vector2.Zero, 1) - view.Position), high = Vector3.Dot(ahead, view.ToWorld(view.Size, 1) - view.Position);
        Program.Set("beyond", new Vector3((high - low) / view.Size.Y, low, Vector3.Dot(ahead, view.Position - centre)));
    }

    private void Draw(bool isEdge)
    {
        Program.Set("isEdge", isEdge);
        foreach (var figure in _figures)
        {
            Program.Set("opacity", figure.Model.Opacity);
            _draws.Clear();
            _draws.Add(figure.Instance);
            _draws.Close(figure.Group!);
            _draws.Draw();
        }
    }
}
