using System.Numerics;
using Keepshore.Engine.Particles;
using Keepshore.Engine.Solids;

namespace Keepshore.Desktop.Worlds;

internal static class ParticleLook
{
    /// <summary>Returns the instance for a particle, with its current size and colour and the given rotation.</summary>
    public static Instance ToInstance(this ParticleKind kind, in Particle particle, Matrix4x4 turn)
    {
        var place = turn * Matrix4x4.CreateScale(float.Lerp(kind.StartSize, kind.EndSize, particle.Share));
        place.Translation = particle.Position;
        return new Instance(place) { Tint = Colour.Mix(kind.StartTint, kind.EndTint, particle.Share) };
    }
}
