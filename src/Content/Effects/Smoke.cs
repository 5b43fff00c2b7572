using System.Numerics;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Particles;

namespace Keepshore.Content.Effects;

/// <summary>Rises out of a chimney and drifts with the wind as long as it stands there.</summary>
public static class Smoke
{
    private static readonly ParticleKind Kind = new(Bits.Cloud)
    {
        Life = 3.2f, Direction = new Vector3(.25f, 1, 0), Speed = 1.1f, Spread = 12, Gravity = -.08f, Radius = .06f, StartSize = 2, EndSize = .4f, Spin = 25,
    };

    public static readonly Template<SceneObject> Template = new("Smoke", static () => new SceneObject("", new ParticleEmitter(Kind, 10) { Rate = 2.4f }));
}
