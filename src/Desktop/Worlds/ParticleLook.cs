using System.Numerics;
using Keepshore.Engine.Display;
using Keepshore.Engine.Particles;
using Keepshore.Engine.Solids;

namespace Keepshore.Desktop.Worlds;

/// <summary>Converts particles to instances with their current size and colour.</summary>
internal static class ParticleLook
{
    /// <summary>
    /// Minimum distance of a particle from the camera, in metres. Any nearer, a single flake or spark would cover a large part of the picture.
    /// </summary>
    private const float MinDistance = 4;

    public static bool IsSeen(in Particle particle, View view)
        => particle.Life > 0 && Vector3.DistanceSquared(particle.Position, view.Position) > MinDistance * MinDistance;

    public static Instance ToInstance(this ParticleKind kind, in Particle particle, Matrix4x4 turn)
    {
        var place = turn * Matrix4x4.CreateScale(kind.SizeOf(particle));
        place.Translation = particle.Position;
        return new Instance(place) { Tint = kind.TintOf(particle) };
    }

    /// <summary>Places a flat disc that is stretched along the path of its particle and faces the viewer.</summary>
    public static Instance ToStreak(this ParticleKind kind, in Particle particle, Vector3 forward)
    {
        float size = kind.SizeOf(particle);
        var along = particle.Velocity * kind.Streak + Vector3.Normalize(particle.Velocity) * size;
        var across = Vector3.Normalize(Vector3.Cross(along, forward)) * size;
        var place = particle.Position;
        return new Instance(new Matrix4x4(
            along.X, along.Y, along.Z, 0,
            forward.X, forward.Y, forward.Z, 0,
            across.X, across.Y, across.Z, 0,
            place.X, place.Y, place.Z, 1)) { Tint = kind.TintOf(particle) };
    }

    private static float SizeOf(this ParticleKind kind, in Particle particle) => float.Lerp(kind.StartSize, kind.EndSize, particle.Share);

    private static Colour TintOf(this ParticleKind kind, in Particle particle) => Colour.Mix(kind.StartTint, kind.EndTint, particle.Share);
}
