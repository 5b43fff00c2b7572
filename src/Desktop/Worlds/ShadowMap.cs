using System.Numerics;
using Keepshore.Engine.Logging;
using Keepshore.Engine.Solids;
using Raylib_cs;

namespace Keepshore.Desktop.Worlds;

/// <summary>
/// The sun's shadows of all models that cast one. Only parts in which something has changed are redrawn.
/// The map holds exponentials of heights. Unlike the heights themselves, these can be blurred, so a single look-up gives a soft shadow.
/// </summary>
internal sealed class ShadowMap(GpuPrograms programs, ShadowTargets targets, Log log) : IDisposable
{
    /// <summary>Minimum interval between two large updates, in frames. An update of the whole map doesn't wait.</summary>
    private const int LargeUpdateInterval = 4;

    /// <summary>Share of the map up to which a changed part is redrawn at once. While a house rises, an old shadow would otherwise lie on its roof.</summary>
    private const float SmallShare = .03f;

    /// <summary>Depth below the caster at which half of the light is gone, in metres. The map can hold 120 such halvings.</summary>
    private const float Halving = .1f;

    /// <summary>Margin around the models, in metres, so that the whole map isn't redrawn for a new or higher one at the edge.</summary>
    private static readonly Vector3 EdgeMargin = new(3, 3, 20);

    private readonly GpuProgram _program = programs.Get("shadow.vert", "shadow.frag");
    private readonly GpuProgram _soften = programs.Get("whole.vert", "soften.frag");
    private readonly uint _emptyArray = Rlgl.LoadVertexArray();
    private readonly DrawList _casters = new(log);
    private readonly SunnyGround _ground = new();
    private Vector3 _sun;
    private Matrix4x4 _toSun;
    private Matrix4x4 _toMap;
    private Bounds? _area;
    private Bounds? _stale;
    private int _framesToWait;

    public uint Texture => targets.Soft.Texture;

    /// <summary>The lowest height in metres, and the number of halvings per metre.</summary>
    public Vector2 HeightScale { get; private set; }

    /// <summary>World space to the map: across, up and depth, each from 0 to 1.</summary>
    public ref readonly Matrix4x4 ToMap => ref _toMap;

    private Matrix4x4 ToPixels => _toMap * Matrix4x4.CreateScale(targets.Soft.Size.X);

    /// <summary>Redraws the part that has changed. A large one may wait for some frames.</summary>
    public void Update(Vector3 sun, FigureSet figures)
    {
        if (sun != _sun)
        {
            _sun = sun;
            // The rows of the map lie across the view, so that neighbouring pixels on the screen are also neighbours in memory.
            _toSun = Matrix4x4.CreateLookAtLeftHanded(Vector3.Zero, sun, Vector3.UnitZ);
            _area = null;
        }
        foreach (var changed in figures.ChangedShadows)
        {
            var box = changed.Placed(_toSun);
            _stale = _stale?.With(box) ?? box;
        }
        figures.ChangedShadows.Clear();
        _framesToWait--;
        if (_area is not { } area || (_stale is { } stale && !area.Contains(stale)))
        {
            // A new level has its shadows from the first frame on.
            _stale = _area = area = Measure(figures);
        }
        else if (_stale is not { } part)
        {
            if (!_ground.Heights.IsKnown)
                _ground.Heights.Read(targets.Soft, targets.Soft.Area, HeightScale);
            _ground.SortNext(figures, targets.Soft.Area, ToPixels);
            return;
        }
        else if (part.Size.X * part.Size.Y > area.Size.X * area.Size.Y * SmallShare)
        {
            if (_framesToWait > 0)
                return;
            _framesToWait = LargeUpdateInterval;
        }
        Draw(figures, area, _stale.Value);
        _stale = null;
    }

    /// <summary>Returns whether no shadow falls on a figure.</summary>
    public bool LeavesInSun(Figure figure)
    {
        if (figure.SunVersion != _ground.Heights.Version)
            (figure.SunVersion, figure.IsInSun) = (_ground.Heights.Version, _ground.Heights.LeaveInSun(figure.Box, _toMap));
        return figure.IsInSun;
    }

    public void Dispose()
    {
        _casters.Dispose();
        Rlgl.UnloadVertexArray(_emptyArray);
    }

    private Bounds Measure(FigureSet figures)
    {
        Bounds? all = null;
        float lowest = 0;
        foreach (var group in figures.Groups)
        {
            foreach (var figure in group.Figures)
            {
                if (!figure.Model.CastsShadow)
                    continue;
                var box = figure.Box.Placed(_toSun);
                lowest = Math.Min(lowest, figure.Box.Min.Y);
                all = all?.With(box) ?? box;
            }
        }
        HeightScale = new Vector2(lowest, 1 / Halving);
        var found = all ?? default;
        return new Bounds(found.Min - EdgeMargin, found.Max + EdgeMargin);
    }

    private void Draw(FigureSet figures, in Bounds area, in Bounds stale)
    {
        var toMap = Matrix4x4.CreateTranslation(-area.Min) * Matrix4x4.CreateScale(Vector3.One / area.Size);
        _toMap = _toSun * toMap;
        Gather(figures, stale);

        var part = targets.Sharp.Area.Around(stale.Placed(toMap * Matrix4x4.CreateScale(targets.Sharp.Size.X)));
        targets.Sharp.Begin(part);
        Rlgl.ClearColor(255, 255, 255, 255);
        Rlgl.ClearScreenBuffers();
        // The highest caster has the smallest value. Blending with the minimum finds it without a depth buffer.
        Rlgl.DisableDepthTest();
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendFactors(Gl.One, Gl.One, Gl.Minimum);
        Rlgl.SetBlendMode(BlendMode.Custom);
        _program.Use();
        _program.Set("toClip", _toMap * Matrix4x4.CreateScale(2) * Matrix4x4.CreateTranslation(-Vector3.One));
        _program.Set("heightScale", HeightScale);
        _casters.Draw();

        targets.Soft.Begin(part);
        Rlgl.DisableBackfaceCulling();
        Rlgl.DisableDepthTest();
        _soften.Use();
        _soften.SetTexture("source", targets.Sharp.Texture);
        Rlgl.EnableVertexArray(_emptyArray);
        Rlgl.DrawVertexArray(0, 3);
        Rlgl.DisableVertexArray();
        PixelTarget.End();

        // A new map is read in a later frame, so that the first one isn't delayed.
        if (stale == area)
        {
            _ground.Forget(figures);
            return;
        }
        _ground.Heights.Read(targets.Soft, part, HeightScale);
        _ground.SortBelow(part, figures, targets.Soft.Area, ToPixels);
    }

    /// <summary>Collects the models with a shadow over a part of the map.</summary>
    private void Gather(FigureSet figures, in Bounds part)
    {
        _casters.Clear();
        foreach (var group in figures.Groups)
        {
            foreach (var figure in group.Figures)
            {
                if (!figure.Model.CastsShadow || !IsOver(figure.Box.Placed(_toSun), part))
                    continue;
                _casters.Add(figure.Caster);
            }
            _casters.Close(group);
        }

        static bool IsOver(in Bounds box, in Bounds part)
            => box.Min.X <= part.Max.X && box.Max.X >= part.Min.X && box.Min.Y <= part.Max.Y && box.Max.Y >= part.Min.Y;
    }
}
