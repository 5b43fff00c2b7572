using System.Numerics;
using Keepshore.Engine.Cameras;
using Keepshore.Engine.Logging;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Particles;
using Keepshore.Engine.Solids;

namespace Keepshore.Desktop.Worlds;

/// <summary>Draws what has no edges: the shadows and rings at the feet of what moves, and puffs of dust and smoke.</summary>
internal sealed class SoftPainter(Scene scene, Quality quality, Log log) : IDisposable
{
    /// <summary>High enough above the ground to be seen on it, too low to be noticed.</summary>
    private const float Lift = .05f;

    /// <summary>How much wider a ring is than its shadow.</summary>
    private const float RingSize = 1.75f;

    /// <summary>The share of its way to the viewer by which a puff comes nearer, so that the ground cuts no line through it.</summary>
    private const float PuffLift = .05f;

    private static readonly Colour Dark = 0x1C2A3C;

    private readonly LiveSet<BlobShadow> _blobs = scene.Live<BlobShadow>();
    private readonly LiveSet<ParticleEmitter> _emitters = scene.Live<ParticleEmitter>();
    private readonly FigureGroup _disc = new(MakeRound("Disc", (0, 1), (.35f, 1), (.7f, .55f), (1, 0)));
    private readonly FigureGroup _ring = new(MakeRound("Ring", (.62f, 0), (.8f, 1), (.86f, 1), (1, 0)));
    private readonly GpuProgram _program = new("soft.vert", "plain.frag");
    private readonly DrawList _draws = new(log);

    public void Draw(View view)
    {
        DrawState.Blended(view);
        _program.Use();
        if (quality.HasBlobShadows)
            DrawFeet(view);
        DrawPuffs(view);
    }

    public void Dispose()
    {
        _draws.Dispose();
        _program.Dispose();
        _disc.Dispose();
        _ring.Dispose();
    }

    private void DrawFeet(View view)
    {
        _draws.Clear();
        foreach (var blob in _blobs)
            AddAtFeet(view, blob, 1, Dark.WithAlpha(blob.Strength));
        _draws.Close(_disc);
        foreach (var blob in _blobs)
            AddAtFeet(view, blob, RingSize, blob.Ring);
        _draws.Close(_ring);
        _program.Set("toClip", view.WorldToClip);
        _draws.Draw();
    }

    private void AddAtFeet(View view, BlobShadow blob, float size, Colour colour)
    {
        var place = blob.Transform.Position;
        float radius = blob.Radius * blob.Transform.Scale.X * size;
        if (colour.A > 0 && view.Layers.Overlap(blob.Object.Layer) && view.Sees(place, radius))
            _draws.Add(new Instance(Matrix4x4.CreateScale(radius) * Matrix4x4.CreateTranslation(place.X, place.Y + Lift, place.Z)) { Tint = colour });
    }

    private void DrawPuffs(View view)
    {
        _draws.Clear();
        // The disc lies flat; upright it faces the viewer.
        var facing = Matrix4x4.CreateRotationX(-MathF.PI / 2) * Matrix4x4.CreateFromQuaternion(view.Rotation);
        foreach (var emitter in _emitters)
        {
            if (emitter.Kind.Solid is not null || emitter.Count == 0 || !view.Layers.Overlap(emitter.Object.Layer))
                continue;
            foreach (ref readonly var puff in emitter.Particles)
            {
                if (puff.Life > 0)
                    _draws.Add(emitter.Kind.Show(puff, facing));
            }
        }
        _draws.Close(_disc);
        _program.Set("toClip", view.Nearer(PuffLift));
        _draws.Draw();
    }

    /// <summary>A flat white round whose rings have their own radius and alpha, from the inside out.</summary>
    private static Solid MakeRound(string name, params ReadOnlySpan<(float Radius, float Alpha)> rings)
    {
        const int Sides = 20;
        var vertices = new List<SolidVertex>();
        for (int i = 0; i < Sides; i++)
        {
            var (from, to) = (Way(i), Way(i + 1));
            for (int ring = 1; ring < rings.Length; ring++)
            {
                var (inner, outer) = (rings[ring - 1], rings[ring]);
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

        static Vector3 Way(int i) => new(MathF.Cos(i * MathF.Tau / Sides), 0, MathF.Sin(i * MathF.Tau / Sides));

        void Add(Vector3 place, float alpha) => vertices.Add(new SolidVertex(place, Vector3.UnitY, Colour.White.WithAlpha(alpha)));
    }
}
