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
    private readonly Log _log;
    private readonly LiveSet<Atmosphere> _atmospheres;
    private readonly Atmosphere _plain = new();
    private readonly FigureSet _figures;
    private readonly GpuProgram _solid = new("solid.vert", "solid.frag");
    private readonly InstanceBuffer _instances = new();
    private readonly List<(FigureGroup Group, int First, int Count)> _draws = [];

    public WorldRenderer(Scene scene, Log log)
    {
        _log = log;
        _atmospheres = scene.Live<Atmosphere>();
        _figures = new FigureSet(scene);
    }

    /// <summary>Draws everything below the canvases.</summary>
    public void Draw(View view)
    {
        var air = _plain;
        foreach (var live in _atmospheres)
            air = live;
        _figures.Refresh();
        DrawState.Solid(view.Size);
        Rlgl.ClearColor(air.Haze.R, air.Haze.G, air.Haze.B, 255);
        Rlgl.ClearScreenBuffers();
        Gather(view);
        _solid.Use();
        SetLight(air);
        _solid.Set("toClip", view.WorldToClip);
        DrawGathered();
        Rlgl.DisableShader();
    }

    public void Dispose()
    {
        _figures.Dispose();
        _instances.Dispose();
        _solid.Dispose();
    }

    private void SetLight(Atmosphere air)
    {
        _solid.Set("sun", Vector3.Normalize(air.Sun));
        _solid.Set("sunLight", air.SunLight);
        _solid.Set("skyLight", air.SkyLight);
        _solid.Set("groundLight", air.GroundLight);
        var haze = air.Haze.ToVector();
        _solid.Set("haze", new Vector3(haze.X, haze.Y, haze.Z));
        _solid.Set("hazeReach", new Vector3(air.HazeStart, 1 / Math.Max(air.HazeEnd - air.HazeStart, .01f), air.HazeLimit));
    }

    private void Gather(View view)
    {
        _instances.Clear();
        _draws.Clear();
        foreach (var group in _figures.Groups)
        {
            int first = _instances.Count;
            foreach (var figure in group.Figures)
            {
                if (view.Layers.Overlap(figure.Model.Object.Layer) && view.Sees(figure.Centre, figure.Radius))
                    _instances.Add(figure.Instance);
            }
            if (_instances.Count > first)
                _draws.Add((group, first, _instances.Count - first));
        }
        _instances.Upload();
    }

    private void DrawGathered()
    {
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
                _log.Exception(group.Solid.Name, e);
            }
        }
    }
}
