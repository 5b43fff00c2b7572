/*
 * Lets pale puffs rise in a steady stream that leans to +X by a fixed direction.
 */
using Keepshore.Content.Models;
using Keepshore.Engine.Particles;

namespace Keepshore.Content.Effects;

/// <summary>Smoke that rises out of a chimney and drifts with the wind.</summary>
public static class Smoke
{
    /// <summary>
    /// The .25 on X is the whole wind; turning the object turns it too.
    /// </summary>
    private static readonly ParticleKind Kind = new()
    {
        Life = 3.4f, Direction = new Vector3(.25f, 1, 0), Speed = 1.1f, Spread = 12, Gravity = -.08f, Radius = .06f, StartSize = .55f, EndSize = .3f,
        StartTint = Palette.Cloud.WithAlpha(.5f), EndTint = Palette.Cloud.WithAlpha(0),
    };

    /// <summary>
    /// A rate of 2.4 times a life of 3.4 is about 8 puffs, below the 10 given here.
    /// </summary>
    public static readonly Template<SceneObject> Template = new("Smoke", static () => new SceneObject("", new ParticleEmitter(Kind, 10) { Rate = 2.4f }));
}
