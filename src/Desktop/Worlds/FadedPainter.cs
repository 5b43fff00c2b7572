using Keepshore.Desktop.Windows;
using Keepshore.Engine.Logging;
using Raylib_cs;

namespace Keepshore.Desktop.Worlds;

/// <summary>Draws transparent solids over what is already drawn.</summary>
internal sealed unsafe class FadedPainter(Log log) : IDisposable
{
    private readonly List<Figure> _figures = [];
    private readonly DrawList _draws = new(log);
    private readonly delegate* unmanaged<float, float, float, float, void> _setBlendColour = (delegate* unmanaged<float, float, float, float, void>)NativeCalls.Find("glBlendColor");

    public bool IsEmpty => _figures.Count == 0;

    public void Clear() => _figures.Clear();

    public void Add(Figure figure) => _figures.Add(figure);

    /// <summary>Draws the solids with the current program. <see cref="DrawState.Faded"/> has to be active.</summary>
    public void Draw()
    {
        // Writes only the depth first, so that each pixel then shows the nearest face and not those behind it.
        Rlgl.ColorMask(false, false, false, false);
        foreach (var figure in _figures)
            Draw(figure);
        Rlgl.ColorMask(true, true, true, true);
        foreach (var figure in _figures)
        {
            if (_setBlendColour is not null)
                _setBlendColour(0, 0, 0, figure.Model.Opacity);
            Draw(figure);
        }
    }

    public void Dispose() => _draws.Dispose();

    private void Draw(Figure figure)
    {
        _draws.Clear();
        _draws.Add(figure.Instance);
        _draws.Close(figure.Group!);
        _draws.Draw();
    }
}
