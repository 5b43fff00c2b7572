using System.Numerics;
using Keepshore.Engine.Particles;
using Keepshore.Engine.Solids;

namespace Keepshore.Desktop.Worlds;

/// <summary>Converts particles to instances with their current size and colour.</summary>
internal static class ParticleLook
{
    public static Instance ToInstance(this ParticleKind kind, in Particle particle, Matrix4x4 turn)
    {
        var place = turn * Matrix4x4.CreateScale(float.Lerp(kind.StartSize, kind.EndSize, particle.Share));
        place.Translation = particle.Position;
        return new Instance(place) { Tint = Colour.Mix(kind.StartTint, kind.EndTint, particle.Share) };
    }
}
