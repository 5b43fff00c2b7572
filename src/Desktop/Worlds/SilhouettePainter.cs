using Keepshore.Engine.Display;
using Keepshore.Engine.Logging;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Solids;
using Raylib_cs;

namespace Keepshore.Desktop.Worlds;

/// <summary>
/// Draws the hidden parts of objects with a <see cref="Silhouette"/> over whatever is already drawn. What is drawn later covers them as usual.
/// </summary>
internal sealed class SilhouettePainter(Scene scene, FigureSet figures, GpuPrograms programs, Log log) : IDisposable
{
    /// <summary>
    /// Minimum gap between an object and what covers it, as a share of the distance to the viewer. Flowers and fences beside the object don't count.
    /// </summary>
    private const float MinGap = .022f;

    private readonly LiveSet<Silhouette> _silhouettes = scene.Live<Silhouette>();
    private readonly GpuProgram _program = programs.Get("flat.vert", "plain.frag");
    private readonly DrawList _draws = new(log);

    public bool IsNeeded => _silhouettes.Count > 0;

    public void Draw(View view)
    {
        Gl.SetDepthTest(Gl.Greater);
        Rlgl.DisableDepthMask();
        Rlgl.EnableColorBlend();
        foreach (var silhouette in _silhouettes)
        {
            _draws.Clear();
            figures.Gather(view, silhouette.Object, _draws);
            // Unlike a mixture, a limit may be applied to a pixel any number of times. So parts that overlap leave no trace.
            Blend(view, Gl.Minimum, silhouette.Brightest);
            Blend(view, Gl.Maximum, silhouette.Darkest);
        }
        Rlgl.DisableColorBlend();
        Rlgl.EnableDepthMask();
        Gl.SetDepthTest(Gl.LessOrEqual);
    }

    public void Dispose() => _draws.Dispose();

    /// <summary>Draws the collected models in one colour. The equation selects the lower or the higher value of each channel.</summary>
    private void Blend(View view, int equation, Colour colour)
    {
        Rlgl.SetBlendFactors(Gl.One, Gl.One, equation);
        Rlgl.SetBlendMode(BlendMode.Custom);
        // The library resets the program when the mode changes.
        _program.Use();
        _program.Set("toClip", view.Nearer(MinGap));
        _program.Set("shape", colour);
        _draws.Draw();
    }
}
