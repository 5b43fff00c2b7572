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

    /// <summary>Number of sides of round shapes. Streaks have few, since fireworks show hundreds of them, and lines many, since they are wide.</summary>
    private const int Sides = 20, StreakSides = 6, LineSides = 48;

    private static readonly Colour Dark = 0x1C2A3C, Lost = 0xFFF1D0;

    private static readonly Solid Board = MakeBoard(), Disc = MakeRound("Disc", Sides, (0, 1), (.35f, 1), (.7f, .55f), (1, 0)),
        Edge = MakeRound("Edge", Sides, (.74f, 0), (.78f, 1), (.9f, 1), (.96f, 0)), Ring = MakeRound("Ring", Sides, (.62f, 0), (.8f, 1), (.86f, 1), (1, 0)),
        Line = MakeRound("Line", LineSides, (.96f, 0), (.97f, 1), (.99f, 1), (1, 0)), Streak = MakeRound("Streak", StreakSides, (0, 1), (.5f, 1), (1, 0));

    private readonly GameLoop _loop;
    private readonly LiveSet<BlobShadow> _blobs;
    private readonly LiveSet<ParticleEmitter> _emitters;
    private readonly LiveSet<Gauge> _gauges;
    private readonly Dictionary<BlobShadow, Footing> _footings = new(ReferenceEqualityComparer.Instance);
    private readonly List<Footing> _seen = [];
    private readonly FigureGroup _board = new(Board), _disc = new(Disc), _edge = new(Edge), _ring = new(Ring), _line = new(Line),
        _streak = new(Streak);
    private readonly GpuProgram _program;
    private readonly DrawList _draws;

    public UnlitPainter(GameLoop loop, GpuPrograms programs)
    {
        _loop = loop;
        _program = programs.Get("unlit.vert", "plain.frag");
        _draws = new DrawList(loop.Log);
        _blobs = loop.Scene.Live<BlobShadow>();
        _blobs.Removed += Forget;
        _emitters = loop.Scene.Live<ParticleEmitter>();
        _gauges = loop.Scene.Live<Gauge>();
    }

    public void Draw(View view)
    {
        DrawState.Blended(view);
        _program.Use();
        DrawShadows(view);
        DrawPuffs(view);
        DrawGauges(view, areInFront: false, view.Nearer(GaugeLift));
        DrawGauges(view, areInFront: true, view.Nearer(WorldRenderer.ForegroundLift));
    }

    /// <summary>Draws the rings round the shadows, over everything that is painted on the ground.</summary>
    public void DrawRings(View view)
    {
        DrawRings(view, areInFront: false, view.WorldToClip);
        DrawRings(view, areInFront: true, view.Nearer(WorldRenderer.ForegroundLift));
    }

    public void Dispose()
    {
        _blobs.Removed -= Forget;
        _draws.Dispose();
        _board.Dispose();
        _disc.Dispose();
        _edge.Dispose();
        _ring.Dispose();
        _line.Dispose();
        _streak.Dispose();
    }

    private void DrawRings(View view, bool areInFront, in Matrix4x4 toClip)
    {
        _draws.Clear();
        Add(_edge, static blob => blob.Edge);
        Add(_ring, static blob => blob.Ring);
        Add(_line, static blob => blob.Line);
        if (_draws.IsEmpty)
            return;
        DrawState.Blended(view);
        _program.Use();
        _program.Set("toClip", toClip);
        _draws.Draw();

        void Add(FigureGroup shape, Func<BlobShadow, Colour> colour)
        {
            foreach (var footing in _seen)
            {
                if (footing.Blob.IsInFront == areInFront)
                    AddRound(footing, BlobShadow.RingSize, colour(footing.Blob));
            }
            _draws.Close(shape);
        }
    }

    private void Forget(BlobShadow blob) => _footings.Remove(blob);

    private void DrawShadows(View view)
    {
        _seen.Clear();
        if (!_loop.Quality.HasBlobShadows)
            return;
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
        _draws.Clear();
        foreach (var footing in _seen)
            AddRound(footing, 1, Dark.WithAlpha(footing.Blob.Strength));
        _draws.Close(_disc);
        _program.Set("toClip", view.WorldToClip);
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
        _draws.Clear();
        // The disc lies flat; this rotation makes it face the viewer.
        var facing = Matrix4x4.CreateRotationX(-MathF.PI / 2) * Matrix4x4.CreateFromQuaternion(view.Rotation);
        Add(areStreaks: false);
        _draws.Close(_disc);
        Add(areStreaks: true);
        _draws.Close(_streak);
        _program.Set("toClip", view.Nearer(PuffLift));
        _draws.Draw();

        void Add(bool areStreaks)
        {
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
        _draws.Close(_board);
        if (_draws.IsEmpty)
            return;
        _program.Set("toClip", toClip);
        _draws.Draw();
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
