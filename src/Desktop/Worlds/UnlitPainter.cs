using System.Numerics;
using Keepshore.Engine.Display;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Particles;
using Keepshore.Engine.Solids;

namespace Keepshore.Desktop.Worlds;

/// <summary>Draws shadows and rings under moving things, puffs of dust and smoke, and gauges. Light doesn't change their colours.</summary>
internal sealed class UnlitPainter : IDisposable
{
    /// <summary>
    /// Share by which the depth of a puff is reduced, so that the ground doesn't cut a line through it. Its size on the screen stays the same.
    /// </summary>
    private const float PuffLift = .05f;

    /// <summary>The same for gauges, which have to be visible in front of heads and hats.</summary>
    private const float GaugeLift = .1f;

    /// <summary>Height and edge of a gauge relative to its width.</summary>
    private const float GaugeHeight = .17f, GaugeEdge = .04f;

    /// <summary>
    /// Number of sides of the shapes that are no squares. Streaks have few, since fireworks show hundreds of them, and lines many, since they are wide.
    /// </summary>
    private const int StreakSides = 6, LineSides = 48;

    private static readonly Colour Dark = 0x1C2A3C, Lost = 0xFFF1D0;

    /// <summary>Four radii of a round shape and its opacity there, from the inside out.</summary>
    private static readonly (float Radius, float Alpha)[] Soft = [(0, 1), (.35f, 1), (.7f, .55f), (1, 0)],
        Edge = [(.74f, 0), (.78f, 1), (.9f, 1), (.96f, 0)], Ring = [(.62f, 0), (.8f, 1), (.86f, 1), (1, 0)];

    private static readonly Solid Board = MakeBoard(), Square = MakeSquare(),
        Line = MakeRound("Line", LineSides, (.96f, 0), (.97f, 1), (.99f, 1), (1, 0)), Streak = MakeRound("Streak", StreakSides, (0, 1), (.5f, 1), (1, 0));

    private readonly GameLoop _loop;
    private readonly LiveSet<BlobShadow> _blobs;
    private readonly LiveSet<ParticleEmitter> _emitters;
    private readonly LiveSet<Gauge> _gauges;
    private readonly Dictionary<BlobShadow, Footing> _footings = new(ReferenceEqualityComparer.Instance);
    private readonly List<Footing> _seen = [];
    private readonly FigureGroup _board = new(Board), _square = new(Square), _line = new(Line), _streak = new(Streak);
    private readonly GpuProgram _program;

    /// <summary>Draws a square as a round shape. Without a graphics card, this takes less time than the many triangles of a disc.</summary>
    private readonly GpuProgram _round;

    private readonly DrawList _draws;

    public UnlitPainter(GameLoop loop, GpuPrograms programs)
    {
        _loop = loop;
        _program = programs.Get("unlit.vert", "plain.frag");
        _round = programs.Get("round.vert", "round.frag");
        _draws = new DrawList(loop.Log);
        _blobs = loop.Scene.Live<BlobShadow>();
        _blobs.Removed += Forget;
        _emitters = loop.Scene.Live<ParticleEmitter>();
        _gauges = loop.Scene.Live<Gauge>();
    }

    public void Draw(View view)
    {
        DrawState.Blended(view);
        DrawShadows(view);
        DrawPuffs(view);
        DrawGauges(view, areInFront: false, view.Nearer(GaugeLift));
        DrawGauges(view, areInFront: true, view.Nearer(WorldRenderer.ForegroundLift));
    }

    /// <summary>Draws the rings round the shadows, over everything that is painted on the ground.</summary>
    public void DrawRings(View view)
    {
        DrawState.Blended(view);
        DrawRings(areInFront: false, view.WorldToClip);
        DrawRings(areInFront: true, view.Nearer(WorldRenderer.ForegroundLift));
    }

    public void Dispose()
    {
        _blobs.Removed -= Forget;
        _draws.Dispose();
        _board.Dispose();
        _square.Dispose();
        _line.Dispose();
        _streak.Dispose();
    }

    private void DrawRings(bool areInFront, in Matrix4x4 toClip)
    {
        Add(static blob => blob.Edge);
        DrawRound(Edge, toClip);
        Add(static blob => blob.Ring);
        DrawRound(Ring, toClip);
        Add(static blob => blob.Line);
        Draw(_line, toClip);

        void Add(Func<BlobShadow, Colour> colour)
        {
            _draws.Clear();
            foreach (var footing in _seen)
            {
                if (footing.Blob.IsInFront == areInFront)
                    AddRound(footing, BlobShadow.RingSize, colour(footing.Blob));
            }
        }
    }

    private void Forget(BlobShadow blob) => _footings.Remove(blob);

    private void DrawShadows(View view)
    {
        _seen.Clear();
        foreach (var blob in _blobs)
        {
            float radius = blob.Radius * blob.Transform.Scale.X;
            if (!view.Layers.Overlap(blob.Object.Layer) || !view.Sees(blob.Transform.Position, radius * BlobShadow.RingSize))
                continue;
            if (!_footings.TryGetValue(blob, out var footing))
                _footings.Add(blob, footing = new Footing(blob, _loop.Navigation));
            footing.Refresh(radius);
            _seen.Add(footing);
        }
        // The rings say who is friend or foe, so they stay.
        if (!_loop.Quality.HasBlobShadows)
            return;
        _draws.Clear();
        foreach (var footing in _seen)
            AddRound(footing, 1, Dark.WithAlpha(footing.Blob.Strength));
        DrawRound(Soft, view.WorldToClip);
    }

    /// <summary>Draws what was added as round shapes.</summary>
    private void DrawRound((float Radius, float Alpha)[] circles, in Matrix4x4 toClip)
    {
        _draws.Close(_square);
        if (_draws.IsEmpty)
            return;
        var (a, b, c, d) = (circles[0], circles[1], circles[2], circles[3]);
        _round.Use();
        _round.Set("toClip", toClip);
        _round.Set("start", new Vector3(a.Radius, b.Radius, c.Radius));
        _round.Set("steepness", Vector3.One / new Vector3(b.Radius - a.Radius, c.Radius - b.Radius, d.Radius - c.Radius));
        _round.Set("change", new Vector3(b.Alpha - a.Alpha, c.Alpha - b.Alpha, d.Alpha - c.Alpha));
        _round.Set("middle", a.Alpha);
        _draws.Draw();
    }

    /// <summary>Draws what was added in a shape with colours of its own.</summary>
    private void Draw(FigureGroup shape, in Matrix4x4 toClip)
    {
        _draws.Close(shape);
        if (_draws.IsEmpty)
            return;
        _program.Use();
        _program.Set("toClip", toClip);
        _draws.Draw();
    }

    /// <param name="size">Radius as a multiple of that of the shadow.</param>
    private void AddRound(Footing footing, float size, Colour colour)
    {
        if (colour.A > 0)
            _draws.Add(new Instance(Matrix4x4.CreateScale(size) * footing.Disc) { Tint = colour });
    }

    private void DrawPuffs(View view)
    {
        var toClip = view.Nearer(PuffLift);
        // The square lies flat; this rotation makes it face the viewer.
        var facing = Matrix4x4.CreateRotationX(-MathF.PI / 2) * Matrix4x4.CreateFromQuaternion(view.Rotation);
        Add(areStreaks: false);
        DrawRound(Soft, toClip);
        Add(areStreaks: true);
        Draw(_streak, toClip);

        void Add(bool areStreaks)
        {
            _draws.Clear();
            foreach (var emitter in _emitters)
            {
                var kind = emitter.Kind;
                if (kind.Solid is not null || kind.Streak > 0 != areStreaks || emitter.Count == 0 || !view.Layers.Overlap(emitter.Object.Layer))
                    continue;
                foreach (ref readonly var puff in emitter.Particles)
                {
                    if (ParticleLook.IsSeen(puff, view))
                        _draws.Add(areStreaks ? kind.ToStreak(puff, view.Forward) : kind.ToInstance(puff, facing));
                }
            }
        }
    }

    private void DrawGauges(View view, bool areInFront, Matrix4x4 toClip)
    {
        _draws.Clear();
        var facing = Matrix4x4.CreateFromQuaternion(view.Rotation);
        foreach (var gauge in _gauges)
        {
            var place = gauge.Transform.Position;
            float width = gauge.Width * gauge.Transform.Scale.X;
            if (gauge.IsInFront != areInFront || !view.Layers.Overlap(gauge.Object.Layer) || !view.Sees(place, width))
                continue;
            facing.Translation = place;
            float height = width * GaugeHeight, edge = width * GaugeEdge;
            // Two crossed boards look like one with rounded corners.
            Add(0, 1, width + 2 * edge, height, Dark.WithAlpha(.85f));
            Add(0, 1, width, height + 2 * edge, Dark.WithAlpha(.85f));
            Add(gauge.Share, gauge.PreviousShare, width, height, Lost);
            Add(0, gauge.Share, width, height, gauge.Colour);

            void Add(float from, float to, float wide, float high, Colour colour)
            {
                if (to <= from)
                    return;
                var part = Matrix4x4.CreateScale(wide * (to - from), high, 1) * Matrix4x4.CreateTranslation(wide * (from + to - 1) / 2, 0, 0);
                _draws.Add(new Instance(part * facing) { Tint = colour });
            }
        }
        Draw(_board, toClip);
    }

    /// <summary>Makes a flat white square around a circle with a radius of one metre.</summary>
    private static Solid MakeSquare()
    {
        ReadOnlySpan<(float X, float Z)> corners = [(-1, -1), (-1, 1), (1, 1), (-1, -1), (1, 1), (1, -1)];
        var vertices = new SolidVertex[corners.Length];
        for (int i = 0; i < corners.Length; i++)
            vertices[i] = new SolidVertex(new Vector3(corners[i].X, 0, corners[i].Z), Vector3.UnitY, Colour.White);
        return new Solid("Square", vertices);
    }

    /// <summary>Makes a white square with a side of one metre.</summary>
    private static Solid MakeBoard()
    {
        ReadOnlySpan<(float X, float Y)> corners = [(-.5f, -.5f), (-.5f, .5f), (.5f, .5f), (-.5f, -.5f), (.5f, .5f), (.5f, -.5f)];
        var vertices = new SolidVertex[corners.Length];
        for (int i = 0; i < corners.Length; i++)
            vertices[i] = new SolidVertex(new Vector3(corners[i].X, corners[i].Y, 0), Vector3.UnitZ, Colour.White);
        return new Solid("Board", vertices);
    }

    /// <summary>Makes a flat white disc. Its alpha is given at some radii, from the inside out, and blended between them.</summary>
    private static Solid MakeRound(string name, int sides, params ReadOnlySpan<(float Radius, float Alpha)> circles)
    {
        var vertices = new List<SolidVertex>();
        for (int i = 0; i < sides; i++)
        {
            var (from, to) = (Direction(i), Direction(i + 1));
            for (int ring = 1; ring < circles.Length; ring++)
            {
                var (inner, outer) = (circles[ring - 1], circles[ring]);
                Add(from * inner.Radius, inner.Alpha);
                Add(from * outer.Radius, outer.Alpha);
                Add(to * outer.Radius, outer.Alpha);
                if (inner.Radius <= 0)
                    continue;
                Add(from * inner.Radius, inner.Alpha);
                Add(to * outer.Radius, outer.Alpha);
                Add(to * inner.Radius, inner.Alpha);
            }
        }
        return new Solid(name, [.. vertices]);

        Vector3 Direction(int i) => new(MathF.Cos(i * MathF.Tau / sides), 0, MathF.Sin(i * MathF.Tau / sides));

        void Add(Vector3 place, float alpha) => vertices.Add(new SolidVertex(place, Vector3.UnitY, Colour.White.WithAlpha(alpha)));
    }
}
