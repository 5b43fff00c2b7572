/*
 * Collects one flat, dark disc for each visible blob and draws them all with a single call. Each
 * frame refills the instance list from the live set, then sets the render state and the program
 * before drawing. The disc is built once with a radius of 1, so an instance only has to scale,
 * place and tint it.
 */
using System.Numerics;
using Keepshore.Engine.Cameras;
using Keepshore.Engine.Logging;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Solids;

namespace Keepshore.Desktop.Worlds;

/// <summary>Draws the soft shadows at the feet of what moves.</summary>
internal sealed class BlobPainter(Scene scene, Quality quality, Log log) : IDisposable
{
    /// <summary>High enough above the ground to be seen on it, too low to be noticed.</summary>
    private const float Lift = .05f;

    private readonly LiveSet<BlobShadow> _blobs = scene.Live<BlobShadow>();
    /// <summary>
    /// Belongs to no figure set, whose cleanup would free it; it lives until Dispose.
    /// </summary>
    private readonly FigureGroup _disc = new(MakeDisc());
    private readonly GpuProgram _program = new("blob.vert", "plain.frag");
    private readonly DrawList _draws = new(log);

    public void Draw(View view)
    {
        if (!quality.HasBlobShadows)
            return;
        _draws.Clear();
        foreach (var blob in _blobs)
        {
            var place = blob.Transform.Position;
            // Only the X scale counts, so a radius of .4 at a scale of 2 gives .8.
            float radius = blob.Radius * blob.Transform.Scale.X;
            if (!view.Layers.Overlap(blob.Object.Layer) || !view.Sees(place, radius))
                continue;
            // Scaling comes first, so that the disc grows around its own centre and Lift stays the
            // same for all sizes.
            _draws.Add(new Instance(Matrix4x4.CreateScale(radius) * Matrix4x4.CreateTranslation(place.X, place.Y + Lift, place.Z))
            {
                Tint = Colour.White.WithAlpha(blob.Strength),
            });
        }
        _draws.Close(_disc);
        // Comes before the program is chosen, since it flushes the library's batch, which can
        // change the active program.
        DrawState.Blended(view);
        _program.Use();
        _program.Set("toClip", view.WorldToClip);
        _draws.Draw();
    }

    public void Dispose()
    {
        _draws.Dispose();
        _program.Dispose();
        _disc.Dispose();
    }

    /// <summary>
    /// Each side takes one inner triangle and two per outer ring: 5 triangles, so 14 * 15 = 210
    /// vertices.
    /// </summary>
    private static Solid MakeDisc()
    {
        const int Sides = 14;
        Colour dark = 0x1C2A3C;
        // Full inside, half on the way out, nothing at the rim.
        (float Radius, float Alpha)[] rings = [(.35f, 1), (.7f, .55f), (1, 0)];
        var vertices = new List<SolidVertex>();
        for (int i = 0; i < Sides; i++)
        {
            var (from, to) = (Way(i), Way(i + 1));
            Add(Vector3.Zero, 1);
            Add(from * rings[0].Radius, 1);
            Add(to * rings[0].Radius, 1);
            // Starts at 1, as the triangle at the centre already fills ring 0.
            for (int ring = 1; ring < rings.Length; ring++)
            {
                var (inner, outer) = (rings[ring - 1], rings[ring]);
                Add(from * inner.Radius, inner.Alpha);
                Add(from * outer.Radius, outer.Alpha);
                Add(to * outer.Radius, outer.Alpha);
                Add(from * inner.Radius, inner.Alpha);
                Add(to * outer.Radius, outer.Alpha);
                Add(to * inner.Radius, inner.Alpha);
            }
        }
        return new Solid("Blob", [.. vertices]);

        static Vector3 Way(int i) => new(MathF.Cos(i * MathF.Tau / Sides), 0, MathF.Sin(i * MathF.Tau / Sides));

        void Add(Vector3 place, float alpha) => vertices.Add(new SolidVertex(place, Vector3.UnitY, dark.WithAlpha(alpha)));
    }
}
