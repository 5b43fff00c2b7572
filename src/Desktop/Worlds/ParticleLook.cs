using System.Numerics;
using Keepshore.Engine.Particles;
using Keepshore.Engine.Solids;

namespace Keepshore.Desktop.Worlds;

internal static class ParticleLook
{
    /// <summary>A particle as it is now, in size and colour, turned as given.</summary>
    public static Instance Show(this ParticleKind kind, in Particle particle, Matrix4x4 turn)
    {
        var place = turn * Matrix4x4.CreateScale(float.Lerp(kind.StartSize, kind.EndSize, particle.Share));
        place.Translation = particle.Position;
        return new Instance(place) { Tint = Colour.Mix(kind.StartTint, kind.EndTint, particle.Share) };
    }
}
