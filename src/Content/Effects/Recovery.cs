using Keepshore.Content.Models;
using Keepshore.Engine.Particles;
using Keepshore.Game.Visuals.Clips;

namespace Keepshore.Content.Effects;

/// <summary>Effects round people who are safe for a moment, or whose wounds heal.</summary>
public static class Recovery
{
    /// <summary>Brighter than grass, on which most soldiers stand.</summary>
    private static readonly Colour Fresh = 0xA8FF5C;

    private static readonly ParticleKind Sparks = new(Bits.Spark)
    {
        Life = 1.4f, Speed = 2.6f, Spread = 20, Gravity = 0, Drag = 1.2f, Radius = .55f, StartSize = 4, EndSize = 1, StartTint = Fresh, EndTint = Fresh,
    };

    private static readonly OvroAnimationClip Pulse = new(.7f, static shield =>
    {
        var light = shield.Require<BlobShadow>();
        return share => light.Ring = Palette.Cream.WithAlpha(.55f + .4f * MathF.Cos(share * MathF.Tau));
    })
    {
        Loop = true,
    };

    /// <summary>A pale ring round somebody who can't be hurt.</summary>
    public static readonly Template<SceneObject> Shield = new("Shield", static () => new SceneObject("",
        new BlobShadow(1.1f) { Strength = 0, IsInFront = true }, new OvroAnimator(new KeyedClip("pulse", Pulse)) { PlayOnEnable = "pulse" }));

    /// <summary>A few green sparks that rise from somebody who is healthy again.</summary>
    public static readonly Template<SceneObject> Healed = new("Healed", static () =>
    {
        var healed = new SceneObject("");
        healed.Add(new SceneObject("Sparks", new ParticleEmitter(Sparks, 6) { Burst = 6 }).At(0, .9f, 0));
        return healed;
    });
}
