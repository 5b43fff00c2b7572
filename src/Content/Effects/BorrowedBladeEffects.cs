using Keepshore.Content.Models;
using Keepshore.Engine.Particles;

namespace Keepshore.Content.Effects;

/// <summary>The effects round a hero who has borrowed a blade: a burst when he takes it, and embers as long as he has it.</summary>
public static class BorrowedBladeEffects
{
    private static readonly ParticleKind Flash = new(Bits.Spark)
    {
        Life = .9f, Speed = 7, Spread = 89, Gravity = 5, Drag = 1.8f, Radius = .4f, StartSize = 4.4f, EndSize = .4f, Spin = 480,
        StartTint = Palette.Ember.WithAlpha(.9f), EndTint = Palette.Gold.WithAlpha(.5f),
    };

    private static readonly ParticleKind Embers = new(Bits.Spark)
    {
        Life = 1.1f, Speed = 1.5f, Spread = 14, Gravity = -.7f, Radius = .6f, StartSize = 2.8f, EndSize = .3f, Spin = 260,
        StartTint = Palette.Ember.WithAlpha(.85f), EndTint = Palette.Red.WithAlpha(.4f),
    };

    public static readonly Template<SceneObject> Gain = new("BorrowedBladeGain",
        static () => new SceneObject("", new ParticleEmitter(Flash, 28) { Burst = 28 }));

    public static readonly Template<SceneObject> Glow = new("BorrowedBladeGlow", static () =>
    {
        var glow = new SceneObject("");
        glow.Add(new SceneObject("Embers", new ParticleEmitter(Embers, 18) { Rate = 14 }).At(0, .8f, 0));
        return glow;
    });
}
