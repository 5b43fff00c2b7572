using Keepshore.Content.Models;
using Keepshore.Engine.Particles;
using Keepshore.Engine.Tweens;
using Keepshore.Game.Visuals.Clips;

namespace Keepshore.Content.Effects;

/// <summary>Festive effects: coloured paper, fireworks and a ring of light.</summary>
public static class Celebrations
{
    private static readonly Colour[] Colours = [Palette.Red, Palette.Gold, Palette.Blue, Palette.Green, Palette.Pink];

    private static readonly ParticleKind[] Papers = [.. Colours.Select(static (colour, i) => new ParticleKind(Bits.Paper($"Paper{i}", colour))
    {
        Life = 2.2f, Speed = 12, Spread = 42, Gravity = 7, Drag = 1.4f, Radius = .5f, StartSize = 2.3f, EndSize = 1.2f, Spin = 420,
    })];

    private static readonly ParticleKind[] Stars = [.. Colours.Select(static colour => new ParticleKind
    {
        Life = 1.3f, Speed = 9, Spread = 89, Gravity = 3, Drag = 1.9f, Radius = .3f, StartSize = .14f, EndSize = .1f, Streak = .12f,
        StartTint = Colour.Mix(colour, Colour.White, .5f), EndTint = colour.WithAlpha(.7f),
    })];

    /// <summary>The flash in which a ball of stars bursts.</summary>
    private static readonly ParticleKind Flash = new()
    {
        Life = .3f, Speed = 0, Gravity = 0, StartSize = 1.1f, EndSize = 2.4f, StartTint = Palette.Cream, EndTint = Palette.Lamplight.WithAlpha(0),
    };

    private static readonly ParticleKind Motes = new(Bits.Spark)
    {
        Life = 1.2f, Speed = 3.2f, Spread = 25, Gravity = 1, Drag = .8f, Radius = 2.4f, StartSize = 2.4f, EndSize = .3f,
    };

    /// <summary>Rise round a building, which would hide them in its middle.</summary>
    private static readonly ParticleKind Glints = new(Bits.Spark)
    {
        Life = 1.1f, Speed = 5, Spread = 8, Gravity = .5f, Drag = .9f, Radius = 3.4f, StartSize = 3, EndSize = .4f,
    };

    private static readonly ParticleKind Twinkles = new(Bits.Spark)
    {
        Life = .6f, Speed = 3.4f, Spread = 80, Gravity = 4, StartSize = 2, EndSize = .3f, Spin = 480,
    };

    private static readonly ParticleKind SoldierGlints = Glints with { Radius = .45f, Speed = 3.4f, StartSize = 1.8f };

    private static readonly ParticleKind WallGlints = Glints with { Radius = .7f, Speed = 4.2f };

    private static readonly OvroAnimationClip RingSpread = new(.8f, static ring =>
    {
        var light = ring.Require<BlobShadow>();
        return share => (light.Radius, light.Ring) = (.4f + 3.2f * share, Palette.Lamplight.WithAlpha(1 - share * share));
    })
    {
        Ease = Eases.OutCubic,
    };

    /// <summary>Throws coloured paper out of the ground.</summary>
    public static readonly Template<SceneObject> Confetti = new("Confetti", static () =>
    {
        var confetti = new SceneObject("");
        foreach (var paper in Papers)
            confetti.Add(new SceneObject("Paper", new ParticleEmitter(paper, 14) { Burst = 14 }));
        return confetti;
    });

    public static readonly Template<SceneObject> Firework = new("Firework", static () => MakeFirework(Stars.Length));

    /// <summary>Light that spreads over the ground, for example from a new building or soldier.</summary>
    public static readonly Template<SceneObject> Ring = new("Ring", static () =>
    {
        // The ring of a shadow follows the ground.
        var ring = new SceneObject("", new BlobShadow(0) { Strength = 0 }, new OvroAnimator(new KeyedClip("spread", RingSpread)) { PlayOnEnable = "spread" });
        ring.Add(new SceneObject("Motes", new ParticleEmitter(Motes, 24) { Burst = 24 }));
        return ring;
    });

    /// <summary>Sparks that rise round a building with a new level.</summary>
    public static readonly Template<SceneObject> Upgrade = new("Upgrade", static () => new SceneObject("", new ParticleEmitter(Glints, 40) { Burst = 40 }));

    /// <summary>Dust and sparks at the foot of a wall that has just grown.</summary>
    public static readonly Template<SceneObject> Wall = new("Wall", static () =>
    {
        var wall = Strikes.Dust.Make();
        wall.Add(new SceneObject("Glints", new ParticleEmitter(WallGlints, 8) { Burst = 8 }));
        return wall;
    });

    /// <summary>Sparks that rise round a soldier in the window of his barracks, which has just got a new level.</summary>
    public static readonly Template<SceneObject> SoldierUpgrade = new("SoldierUpgrade",
        static () => new SceneObject("", new ParticleEmitter(SoldierGlints, 10) { Burst = 10 }) { Layer = Layers.Preview });

    /// <summary>A few sparks where something precious takes off for the purse.</summary>
    public static readonly Template<SceneObject> Glint = new("Glint", static () => new SceneObject("", new ParticleEmitter(Twinkles, 5) { Burst = 5 }));

    /// <summary>Stars that fly out of a scaffold when the work is done.</summary>
    public static readonly Template<SceneObject> Claim = new("Claim", static () => new SceneObject("", new ParticleEmitter(Stars[1], 40) { Burst = 40 }));

    /// <summary>Makes a ring of light on the ground, with the clips "show" and "hide". It is switched off at first.</summary>
    public static SceneObject MakeLight(float radius)
    {
        const float FadeTime = .3f;
        return new SceneObject("Light", new BlobShadow(radius / BlobShadow.RingSize) { Strength = 0 },
            new OvroAnimator(new KeyedClip("show", Fade(0, 1)), new KeyedClip("hide", Fade(1, 0)))) { IsActive = false };

        static OvroAnimationClip Fade(float from, float to) => new(FadeTime, ring =>
        {
            var light = ring.Require<BlobShadow>();
            return share => light.Ring = Palette.Lamplight.WithAlpha(float.Lerp(from, to, share) * .8f);
        });
    }

    /// <summary>Makes balls of stars in the sky, one after another.</summary>
    public static SceneObject MakeFirework(int balls)
    {
        var firework = new SceneObject("");
        for (int i = 0; i < balls; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            var place = new Vector3(cos * 3.4f, 5 + i % 3 * 1.1f, sin * 2);
            firework.Add(new SceneObject("Flash", new ParticleEmitter(Flash, 1) { Burst = 1, BurstDelay = i * .3f })).Transform.LocalPosition = place;
            // One half of the stars flies up, the other half down.
            foreach (float roll in (ReadOnlySpan<float>)[0, 180])
            {
                var half = firework.Add(new SceneObject("Stars", new ParticleEmitter(Stars[i % Stars.Length], 32) { Burst = 32, BurstDelay = i * .3f }));
                half.Transform.LocalPosition = place;
                half.Transform.LocalAngles = new Vector3(0, 0, roll);
            }
        }
        return firework;
    }
}
