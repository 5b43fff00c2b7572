using System.Numerics;
using Keepshore.Engine.Display;
using Keepshore.Engine.Logging;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Solids;
using Raylib_cs;

namespace Keepshore.Desktop.Worlds;

/// <summary>
/// Draws the solids that hide the <see cref="Opening"/>, in the part of the screen that contains it: first what lies outside the opening, together with the
/// rest of the world, and at the end what lies inside, transparent over everything that is visible through it.
/// </summary>
internal sealed class OpenedPainter(Scene scene, GpuPrograms programs, Log log) : IDisposable
{
    private readonly LiveSet<Opening> _openings = scene.Live<Opening>();
    private readonly List<Figure> _figures = [];
    private readonly DrawList _draws = new(log);

    /// <summary>The last opening. It still closes after its object is gone.</summary>
    private (Vector3 Centre, float Radius, float Height) _opening;

    public bool IsEmpty => _figures.Count == 0;

    /// <summary>The program for both parts. It has to be active, with its light, before they are drawn.</summary>
    public GpuProgram Program { get; } = programs.Get("solid.vert", "opened.frag");

    public void Clear() => _figures.Clear();

    public void Add(Figure figure) => _figures.Add(figure);

    /// <summary>Adds all solids to a list that draws them in the rest of the screen, where the opening changes nothing.</summary>
    public void CopyTo(DrawList draws)
    {
        foreach (var figure in _figures)
        {
            draws.Add(figure.Instance);
            draws.Close(figure.Group!);
        }
    }

    /// <summary>Returns the part of the screen that contains the opening.</summary>
    public PixelArea FindArea(View view)
    {
        foreach (var opening in _openings)
            _opening = (opening.Transform.Position, opening.Radius, opening.Height);
        var (centre, radius, _) = _opening;
        var middle = view.ToScreen(centre).Place;
        // The opening is a little wider on the screen than a flat circle would be.
        var reach = new Vector2(Vector2.Distance(middle, view.ToScreen(centre + Vector3.Transform(Vector3.UnitX, view.Rotation) * radius).Place) * 1.1f);
        var (low, high) = (Vector2.Clamp(middle - reach, Vector2.Zero, view.Size), Vector2.Clamp(middle + reach, Vector2.Zero, view.Size));
        return new PixelArea((int)low.X, (int)low.Y, (int)high.X, (int)high.Y);
    }

    /// <summary>Draws what lies outside the opening.</summary>
    public void DrawOutside(View view)
    {
        Program.Set("viewer", view.Position);
        Program.Set("centre", _opening.Centre);
        Program.Set("radius", _opening.Radius);
        Program.Set("ground", _opening.Centre.Y - _opening.Height);
        Draw(isInside: false);
    }

    /// <summary>Draws what lies inside the opening, after <see cref="DrawOutside"/>. <see cref="DrawState.Faded"/> has to be active.</summary>
    public void DrawInside()
    {
        // Writes only the depth first, so that each pixel then shows the nearest face and not those behind it.
        Rlgl.ColorMask(false, false, false, false);
        Draw(isInside: true);
        Rlgl.ColorMask(true, true, true, true);
        Draw(isInside: true);
    }

    public void Dispose() => _draws.Dispose();

    private void Draw(bool isInside)
    {
        Program.Set("isInside", isInside);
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
