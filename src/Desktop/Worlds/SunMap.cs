using System.Numerics;
using Keepshore.Engine.Logging;
using Keepshore.Engine.Solids;
using Raylib_cs;

namespace Keepshore.Desktop.Worlds;

/// <summary>
/// How far down the sun's light gets, over all that stands still. It is drawn again only when that changes, and then only there.
/// The map holds powers of heights: these can be blurred, so that one look at it gives a soft shadow.
/// </summary>
internal sealed class SunMap(GpuPrograms programs, Log log) : IDisposable
{
    private const int Size = 1536;

    /// <summary>While much keeps changing, the map follows only once in so many frames.</summary>
    private const int Patience = 4;

    /// <summary>A share of the map that is followed in each frame, as when a house rises: an old shadow would lie on its roof.</summary>
    private const float Little = .03f;

    /// <summary>Half of the light is gone so far below the edge of a shadow, and a map holds 120 such halvings.</summary>
    private const float Halving = .1f;

    private const int One = 1, Least = 0x8007;

    /// <summary>Around what stands, so that a new thing at the edge, or a higher one, does not move the whole map.</summary>
    private static readonly Vector3 Room = new(3, 3, 20);

    private readonly GpuProgram _program = programs.Get("shadow.vert", "shadow.frag");
    private readonly GpuProgram _soften = programs.Get("whole.vert", "soften.frag");
    private readonly uint _nothing = Rlgl.LoadVertexArray();
    private readonly PixelTarget _sharp = new(Size, Size, PixelFormat.UncompressedR32, false);
    private readonly PixelTarget _soft = new(Size, Size, PixelFormat.UncompressedR32, false);
    private readonly SunnyGround _ground = new();
    private readonly DrawList _casters = new(log);
    private Vector3 _sun;
    private Matrix4x4 _toSun;
    private Matrix4x4 _toMap;
    private Bounds? _area;
    private Bounds? _stale;
    private int _rest;

    public uint Texture => _soft.Texture;

    /// <summary>The lowest height, and the halvings of light in a unit.</summary>
    public Vector2 Heights { get; private set; }

    /// <summary>From the world to the map: across, up and depth, each from 0 to 1.</summary>
    public ref readonly Matrix4x4 ToMap => ref _toMap;

    /// <summary>Follows what changed since the last frame.</summary>
    public void Update(Vector3 sun, FigureSet figures)
    {
        if (sun != _sun)
        {
            _sun = sun;
            // Its rows lie across the view, so that what is looked up side by side also lies side by side in memory.
            _toSun = Matrix4x4.CreateLookAtLeftHanded(Vector3.Zero, sun, Vector3.UnitZ);
            _area = null;
        }
        foreach (var changed in figures.ChangedShadows)
        {
            var box = changed.Placed(_toSun);
            _stale = _stale is { } stale ? stale.With(box) : box;
        }
        figures.ChangedShadows.Clear();
        _rest--;
        if (_area is not { } area || (_stale is { } grown && !area.Contains(grown)))
        {
            // What stands in a new level has its shadows from the first picture on.
            _stale = _area = area = Measure(figures);
        }
        else if (_stale is not { } part)
        {
            _ground.Refresh(figures, _soft, _toMap, Heights);
            return;
        }
        else if (part.Size.X * part.Size.Y > area.Size.X * area.Size.Y * Little)
        {
            if (_rest > 0)
                return;
            _rest = Patience;
        }
        Draw(figures, area, _stale.Value);
        _stale = null;
    }

    public void Dispose()
    {
        _casters.Dispose();
        Rlgl.UnloadVertexArray(_nothing);
        _sharp.Dispose();
        _soft.Dispose();
    }

    private Bounds Measure(FigureSet figures)
    {
        Bounds? all = null;
        float lowest = 0;
        foreach (var group in figures.Groups)
        {
            foreach (var figure in group.Figures)
            {
                if (!figure.Model.IsStill)
                    continue;
                var box = figure.Box.Placed(_toSun);
                lowest = Math.Min(lowest, figure.Box.Min.Y);
                all = all is { } known ? known.With(box) : box;
            }
        }
        Heights = new Vector2(lowest, 1 / Halving);
        var found = all ?? default;
        return new Bounds(found.Min - Room, found.Max + Room);
    }

    private void Draw(FigureSet figures, in Bounds area, in Bounds stale)
    {
        var toMap = Matrix4x4.CreateTranslation(-area.Min) * Matrix4x4.CreateScale(Vector3.One / area.Size);
        _toMap = _toSun * toMap;
        Gather(figures, stale);

        var part = _sharp.Area.Around(stale.Placed(toMap * Matrix4x4.CreateScale(Size)));
        _sharp.Begin(part);
        Rlgl.ClearColor(255, 255, 255, 255);
        Rlgl.ClearScreenBuffers();
        // The highest of all things over a place has the least reach, so no depth is needed to find it.
        Rlgl.DisableDepthTest();
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendFactors(One, One, Least);
        Rlgl.SetBlendMode(BlendMode.Custom);
        _program.Use();
        _program.Set("toClip", _toMap * Matrix4x4.CreateScale(2) * Matrix4x4.CreateTranslation(-Vector3.One));
        _program.Set("heights", Heights);
        _casters.Draw();

        _soft.Begin(part);
        Rlgl.DisableBackfaceCulling();
        Rlgl.DisableDepthTest();
        _soften.Use();
        _soften.SetTexture("source", 1, _sharp.Texture);
        Rlgl.EnableVertexArray(_nothing);
        Rlgl.DrawVertexArray(0, 3);
        Rlgl.DisableVertexArray();
        PixelTarget.End();
    }

    /// <summary>Who stands still and may throw a shadow into a part of the map, or have one there.</summary>
    private void Gather(FigureSet figures, in Bounds part)
    {
        _casters.Clear();
        foreach (var group in figures.Groups)
        {
            foreach (var figure in group.Figures)
            {
                if (!figure.Model.IsStill || !IsOver(figure.Box.Placed(_toSun), part))
                    continue;
                _casters.Add(figure.Instance);
                group.Sunny = null;
            }
            _casters.Close(group);
        }

        static bool IsOver(in Bounds box, in Bounds part)
            => box.Min.X <= part.Max.X && box.Max.X >= part.Min.X && box.Min.Y <= part.Max.Y && box.Max.Y >= part.Min.Y;
    }
}
