/*
 * Draws each sea of the scene whose layer the view shows, blended over what is already there. A
 * sea gets its shore map when it is first drawn and keeps it until it leaves the scene or the
 * painter is disposed. The program belongs to the shared collection, so it isn't disposed here.
 */
using Keepshore.Engine;
using Keepshore.Engine.Atmospheres;
using Keepshore.Engine.Display;
using Keepshore.Engine.Objects;

namespace Keepshore.Desktop.Worlds;

/// <summary>Draws the water, which is transparent near the shore.</summary>
internal sealed class SeaPainter : IDisposable
{
    /// <summary>Time after which all waves repeat, in seconds. It follows from the factors of the time in the shader.</summary>
    public const double Period = Math.Tau / .05;

    private readonly LiveSet<Sea> _seas;
    private readonly Dictionary<Sea, ShoreMap> _shores = new(ReferenceEqualityComparer.Instance);
    private readonly GpuProgram _program;

    public SeaPainter(Scene scene, GpuPrograms programs)
    {
        _program = programs.Get("sea.vert", "sea.frag");
        _seas = scene.Live<Sea>();
        _seas.Removed += Forget;
    }

    public void Draw(View view, Atmosphere air, float time)
    {
        foreach (var sea in _seas)
        {
            if (!view.Layers.Overlap(sea.Object.Layer))
                continue;
            var shore = _shores.GetOrAdd(sea, static sea => new ShoreMap(sea));
            DrawState.Blended(view);
            // The program has to be active before its values are set. All of them are set again
            // for each sea, since the seas share one program and differ in level, shore and
            // colours.
            _program.Use();
            _program.SetHaze(air);
            _program.Set("toClip", view.WorldToClip);
            _program.Set("level", sea.Transform.Position.Y);
            _program.Set("time", time);
            _program.Set("shoreMin", shore.Min);
            _program.Set("shoreExtent", shore.Extent);
            _program.SetTexture("shore", shore.Texture);
            _program.Set("shallow", sea.Shallow);
            _program.Set("deep", sea.Deep);
            _program.Set("foam", sea.Foam);
            shore.Draw();
        }
    }

    public void Dispose()
    {
        // Otherwise a scene that outlives the painter would keep it in memory and still call it.
        _seas.Removed -= Forget;
        foreach (var shore in _shores.Values)
            shore.Dispose();
    }

    private void Forget(Sea sea)
    {
        // A sea that was never drawn has no map.
        if (_shores.Remove(sea, out var shore))
            shore.Dispose();
    }
}
