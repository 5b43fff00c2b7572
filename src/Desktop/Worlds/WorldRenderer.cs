using System.Numerics;
using Keepshore.Engine.Atmospheres;
using Keepshore.Engine.Cameras;
using Keepshore.Engine.Logging;
using Keepshore.Engine.Objects;
using Raylib_cs;

namespace Keepshore.Desktop.Worlds;

/// <summary>Draws the solids of the scene as a view shows them.</summary>
public sealed class WorldRenderer : IDisposable
{
    private readonly LiveSet<Atmosphere> _atmospheres;
    private readonly Atmosphere _plain = new();
    private readonly FigureSet _figures;
    private readonly GpuProgram _solid = new("solid.vert", "solid.frag");
    private readonly SunMap _sunMap;
    private readonly DrawList _seen;

    public WorldRenderer(Scene scene, Log log)
    {
        _atmospheres = scene.Live<Atmosphere>();
        _figures = new FigureSet(scene);
        _sunMap = new SunMap(2048, log);
        _seen = new DrawList(log);
    }

    /// <summary>Draws everything below the canvases.</summary>
    public void Draw(View view)
    {
        var air = _plain;
        foreach (var live in _atmospheres)
            air = live;
        _figures.Refresh();
        _sunMap.Update(Vector3.Normalize(air.Sun), _figures);
        DrawState.Solid(view.Size);
        Rlgl.ClearColor(air.Haze.R, air.Haze.G, air.Haze.B, 255);
        Rlgl.ClearScreenBuffers();
        _seen.Clear();
        foreach (var group in _figures.Groups)
            _seen.Add(group, new ViewTest(view));
        _solid.Use();
        SetLight(air);
        _solid.Set("toClip", view.WorldToClip);
        _seen.Draw();
        Rlgl.DisableShader();
    }

    public void Dispose()
    {
        _figures.Dispose();
        _seen.Dispose();
        _sunMap.Dispose();
        _solid.Dispose();
    }

    private void SetLight(Atmosphere air)
    {
        _solid.Set("sun", Vector3.Normalize(air.Sun));
        _solid.Set("sunLight", air.SunLight);
        _solid.Set("skyLight", air.SkyLight);
        _solid.Set("groundLight", air.GroundLight);
        _solid.Set("toSun", _sunMap.ToMap);
        _solid.Set("heights", _sunMap.Heights);
        _solid.SetTexture("sunMap", 1, _sunMap.Texture);
        var haze = air.Haze.ToVector();
        _solid.Set("haze", new Vector3(haze.X, haze.Y, haze.Z));
        _solid.Set("hazeReach", new Vector3(air.HazeStart, 1 / Math.Max(air.HazeEnd - air.HazeStart, .01f), air.HazeLimit));
    }

    private readonly struct ViewTest(View view) : IFigureTest
    {
        public bool Takes(Figure figure) => view.Layers.Overlap(figure.Model.Object.Layer) && view.Sees(figure.Centre, figure.Radius);
    }
}
