using System.Numerics;
using Keepshore.Engine.Logging;
using Keepshore.Engine.Solids;
using Raylib_cs;

namespace Keepshore.Desktop.Worlds;

/// <summary>
/// How far down the sun's light gets, over all that stands still. It is drawn again only when that changes, and then only there.
/// The map holds powers of heights: these can be blurred, so that one look at it gives a soft shadow.
/// </summary>
internal sealed class SunMap : IDisposable
{
    /// <summary>Room around what stands, so that a new thing at the edge does not move the whole map.</summary>
    private const float Margin = 6;

    /// <summary>While much keeps changing, the map follows only once in so many frames.</summary>
    private const int Patience = 4;

    /// <summary>A part of the map that is small enough to follow in each frame, as when a house rises: an old shadow would lie on its roof.</summary>
    private const float Quick = .03f;

    /// <summary>Half of the light is gone so far below the edge of a shadow, and a map holds 120 such halvings.</summary>
    private const float Halving = .1f;

    private const int One = 1, Least = 0x8007;

    private readonly int _size;
    private readonly GpuProgram _program = new("shadow.vert", "shadow.frag");
    private readonly GpuProgram _soften = new("whole.vert", "soften.frag");
    private readonly uint _nothing = Rlgl.LoadVertexArray();
    private readonly PixelTarget _sharp;
    private readonly PixelTarget _soft;
    private readonly DrawList _casters;
    private Vector3 _sun;
    private Matrix4x4 _toSun;
    private Matrix4x4 _toMap;
    private Bounds? _area;
    private Bounds? _stale;
    private int _rest;

    public SunMap(int size, Log log)
    {
        _size = size;
        _casters = new DrawList(log);
        _sharp = new PixelTarget(size, size, PixelFormat.UncompressedR32, false);
        _soft = new PixelTarget(size, size, PixelFormat.UncompressedR32, false);
    }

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
        foreach (var (centre, radius) in figures.ChangedShadows)
        {
            var box = InSun(centre, radius);
            _stale = _stale is { } stale ? stale.With(box) : box;
        }
        figures.ChangedShadows.Clear();
        // What stands in a new level has its shadows from the first picture on.
        bool isOutgrown = _area is { } known && _stale is { } changed && !known.Contains(changed);
        if ((_rest-- > 0 && !isOutgrown) || (_area is not null && _stale is null))
            return;
        if (_area is not { } area || !area.Contains(_stale!.Value))
            _stale = _area = Measure(figures);
        var (all, part) = (_area.Value.Size, _stale!.Value.Size);
        Draw(figures, _area.Value, _stale.Value);
        _stale = null;
        _rest = part.X * part.Y < all.X * all.Y * Quick ? 0 : Patience;
    }

    public void Dispose()
    {
        _casters.Dispose();
        _program.Dispose();
        _soften.Dispose();
        Rlgl.UnloadVertexArray(_nothing);
        _sharp.Dispose();
        _soft.Dispose();
    }

    private Bounds InSun(Vector3 centre, float radius)
    {
        var middle = Vector3.Transform(centre, _toSun);
        return new Bounds(middle - new Vector3(radius), middle + new Vector3(radius));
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
                var box = InSun(figure.Centre, figure.Radius);
                lowest = Math.Min(lowest, figure.Lowest);
                all = all is { } known ? known.With(box) : box;
            }
        }
        Heights = new Vector2(lowest, 1 / Halving);
        var found = all ?? default;
        return new Bounds(found.Min - new Vector3(Margin), found.Max + new Vector3(Margin));
    }

    private void Draw(FigureSet figures, Bounds area, Bounds stale)
    {
        var scale = Vector3.One / area.Size;
        var toMap = Matrix4x4.CreateTranslation(-area.Min) * Matrix4x4.CreateScale(scale);
        _toMap = _toSun * toMap;
        var low = Vector3.Transform(stale.Min, toMap) * _size;
        var high = Vector3.Transform(stale.Max, toMap) * _size;
        int left = Math.Max((int)low.X - 1, 0), bottom = Math.Max((int)low.Y - 1, 0);
        int right = Math.Min((int)high.X + 2, _size), top = Math.Min((int)high.Y + 2, _size);

        _casters.Clear();
        _casters.Add(figures, new Casters(this, stale));
        _sharp.Begin();
        Rlgl.EnableScissorTest();
        Rlgl.Scissor(left, bottom, right - left, top - bottom);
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

        _soft.Begin();
        Rlgl.EnableScissorTest();
        Rlgl.Scissor(left, bottom, right - left, top - bottom);
        Rlgl.DisableBackfaceCulling();
        Rlgl.DisableDepthTest();
        _soften.Use();
        _soften.SetTexture("source", 1, _sharp.Texture);
        Rlgl.EnableVertexArray(_nothing);
        Rlgl.DrawVertexArray(0, 3);
        Rlgl.DisableVertexArray();
        PixelTarget.End();
    }

    /// <summary>Who stands still and may throw a shadow into the part that is drawn again.</summary>
    private readonly struct Casters(SunMap map, Bounds stale) : IFigureChoice
    {
        public bool Takes(Figure figure, out Instance instance)
        {
            instance = figure.Instance;
            if (!figure.Model.IsStill)
                return false;
            var box = map.InSun(figure.Centre, figure.Radius);
            return box.Min.X <= stale.Max.X && box.Max.X >= stale.Min.X && box.Min.Y <= stale.Max.Y && box.Max.Y >= stale.Min.Y;
        }
    }
}
