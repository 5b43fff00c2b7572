/*
 * Defines the particle effects of hits, work and water as templates that build a new object tree
 * on each use. Most are a single emitter made by Burst, which fires all its particles at once;
 * Surge, Sweep and the impacts put several emitters under one root, and Sawdust emits at a steady
 * rate instead. EffectAssets stores many of them under their template names, so a changed name
 * changes the path by which they are found. Puff sprays along its own Z axis, so whoever places it
 * must also turn it.
 */
using Keepshore.Content.Models;
using Keepshore.Engine.Particles;

namespace Keepshore.Content.Effects;

/// <summary>Splinters, dust and splashes of blows, falls and work.</summary>
public static class Strikes
{
    /// <summary>
    /// One impact is 44 particles: 22 of dust, which drag soon slows, and 22 chips, which fly
    /// faster and fall back under strong gravity.
    /// </summary>
    private static readonly (ParticleKind Kind, int Count)[] ImpactParticles =
    [
        (new ParticleKind
        {
            Life = 1.2f, Speed = 7, Spread = 85, Gravity = -.3f, Drag = 3, Radius = 1.2f, StartSize = 1.2f, EndSize = .9f,
            StartTint = Palette.Cream.WithAlpha(.65f), EndTint = Palette.Cream.WithAlpha(0),
        }, 22),
        (new ParticleKind(Bits.StoneChip) { Life = 1.1f, Speed = 11, Spread = 45, Gravity = 20, Radius = .6f, StartSize = 3, EndSize = 1, Spin = 700 }, 14),
        (new ParticleKind(Bits.WoodChip) { Life = 1.1f, Speed = 10, Spread = 40, Gravity = 18, Radius = .5f, StartSize = 3, EndSize = 1, Spin = 800 }, 8),
    ];

    /// <summary>
    /// Used only by FireImpact, on top of the usual impact.
    /// </summary>
    private static readonly ParticleKind Embers = new(Bits.Spark)
    {
        Life = 1.1f, Speed = 9, Spread = 60, Gravity = 12, Radius = .8f, StartSize = 4, EndSize = .5f, Spin = 480,
        StartTint = Palette.Ember.WithAlpha(.9f), EndTint = Palette.Red.WithAlpha(.6f),
    };

    /// <summary>
    /// The second value is a rate and not a count as in ImpactParticles, since work at a site goes
    /// on.
    /// </summary>
    private static readonly (ParticleKind Kind, float Rate)[] SawdustParticles =
    [
        (new ParticleKind
        {
            Life = 1.1f, Speed = 1.2f, Spread = 70, Gravity = -.3f, Drag = 1.5f, Radius = 1.4f, StartSize = .4f, EndSize = .7f,
            StartTint = Palette.Cream.WithAlpha(.5f), EndTint = Palette.Cream.WithAlpha(0),
        }, 5),
        (new ParticleKind(Bits.WoodChip) { Life = .8f, Speed = 3.6f, Spread = 50, Gravity = 12, Radius = 1.2f, StartSize = 1.6f, EndSize = .7f,
            Spin = 600 }, 4),
    ];

    /// <summary>How far the hero's sword sweeps, in metres, and how wide, in degrees.</summary>
    public const float SweepRange = 4.5f, SweepAngle = 150;

    /// <summary>A part of the trail of the hero's blade, which moves from right to left.</summary>
    private static readonly ParticleKind Trail = new()
    {
        Life = .2f, Direction = -Vector3.UnitX, Speed = 8, Spread = 0, Gravity = 0, Radius = 0, StartSize = .22f, EndSize = .05f, Streak = .1f,
        StartTint = Palette.Cream.WithAlpha(.95f), EndTint = Palette.Cream.WithAlpha(0),
    };

    /// <summary>
    /// Strong drag stops the puffs soon after they start, so the dust stays near the feet or the
    /// blow.
    /// </summary>
    public static readonly Template<SceneObject> Dust = Burst("Dust", 14, new ParticleKind
    {
        Life = .75f, Speed = 3.4f, Spread = 80, Gravity = -.5f, Drag = 3.2f, Radius = .5f, StartSize = .6f, EndSize = .25f,
        StartTint = Palette.Cream.WithAlpha(.55f), EndTint = Palette.Cream.WithAlpha(0),
    });

    /// <summary>
    /// Sets only the end tint; the start tint stays at the default of ParticleKind.
    /// </summary>
    public static readonly Template<SceneObject> Sparks = Burst("Sparks", 16, new ParticleKind(Bits.Spark)
    {
        Life = .7f, Speed = 6.5f, Spread = 60, Gravity = 13, Radius = .25f, StartSize = 2.6f, EndSize = .3f, Spin = 720,
        EndTint = Palette.Ember.WithAlpha(.8f),
    });

    public static readonly Template<SceneObject> WoodChips = Burst("WoodChips", 9, new ParticleKind(Bits.WoodChip)
    {
        Life = .7f, Speed = 5, Spread = 55, Gravity = 16, StartSize = 1.9f, EndSize = .7f, Spin = 800,
    });

    public static readonly Template<SceneObject> StoneChips = Burst("StoneChips", 9, new ParticleKind(Bits.StoneChip)
    {
        Life = .65f, Speed = 5, Spread = 60, Gravity = 18, StartSize = 2, EndSize = .7f, Spin = 700,
    });

    /// <summary>
    /// Gravity is far weaker than for chips (2.2 against 16 or more) and life longer, so leaves
    /// float down instead of dropping.
    /// </summary>
    public static readonly Template<SceneObject> Leaves = Burst("Leaves", 12, new ParticleKind(Bits.Leaf)
    {
        Life = 1.3f, Speed = 3, Spread = 75, Gravity = 2.2f, Drag = 1.4f, Radius = .7f, StartSize = 2.2f, EndSize = .7f, Spin = 260,
    });

    /// <summary>
    /// Must stay above Splash, which reads it while the static fields are being set. Surge copies
    /// it only when it is built.
    /// </summary>
    private static readonly ParticleKind Drops = new(Bits.Drop)
    {
        Life = .65f, Speed = 4.6f, Spread = 32, Gravity = 13, Radius = .25f, StartSize = 2.4f, EndSize = .6f, Spin = 90,
    };

    /// <summary>
    /// Uses the drops unchanged, while Surge makes them faster, larger and longer-lived.
    /// </summary>
    public static readonly Template<SceneObject> Splash = Burst("Splash", 16, Drops);

    /// <summary>Water that splashes on both sides of a new pier, where its posts go in.</summary>
    public static readonly Template<SceneObject> Surge = new("Surge", static () =>
    {
        // For each of the four places, so a surge has 72 drops.
        const int Count = 18;
        // A copy, so the drops of Splash keep their own values.
        var kind = Drops with { Life = 1, Speed = 7.5f, Spread = 24, Radius = .5f, StartSize = 4.5f };
        var surge = new SceneObject("");
        // The places lie 2.9 to each side and only at negative Z, so the object belongs at the
        // near end of the pier, with its -Z axis along the pier.
        foreach (float x in (ReadOnlySpan<float>)[-2.9f, 2.9f])
        {
            foreach (float z in (ReadOnlySpan<float>)[-1.6f, -5.2f])
                surge.Add(new SceneObject("Drops", new ParticleEmitter(kind, Count) { Burst = Count }).At(x, 0, z));
        }
        // The root has no emitter of its own; all the water comes from its children.
        return surge;
    });

    /// <summary>The trail of the hero's blade.</summary>
    public static readonly Template<SceneObject> Sweep = new("Sweep", static () =>
    {
        // The arc is drawn by nine single streaks, each fired a little later than the one before.
        const int Parts = 9;
        const float Height = .95f, Duration = .13f;
        var sweep = new SceneObject("");
        for (int i = 0; i < Parts; i++)
        {
            // Takes the middle of each ninth of the arc. The first part has a share of .056 and a
            // yaw of 66.7 degrees, the fifth has 0 and the last -66.7, so the sweep runs from +X
            // to -X.
            float share = (i + .5f) / Parts, yaw = SweepAngle * (.5f - share);
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(yaw));
            // Each streak starts 4.05 metres out, at 90% of the range. Its yaw turns the kind's -X
            // direction along the arc, so the streaks join into a curve. The delays run from about
            // .007 to .123 seconds, in the same order as the angles.
            sweep.Add(new SceneObject("Trail", new ParticleEmitter(Trail, 1) { Burst = 1, BurstDelay = share * Duration })
                .At(sin * SweepRange * .9f, Height, cos * SweepRange * .9f, yaw));
        }
        return sweep;
    });

    /// <summary>Sawdust and chips that fly from a building site.</summary>
    public static readonly Template<SceneObject> Sawdust = new("Sawdust", static () =>
    {
        // Rate without Burst keeps the bits coming, so the effect doesn't end by itself; the owner
        // has to remove it when the work is done.
        var site = new SceneObject("");
        foreach (var (kind, rate) in SawdustParticles)
            site.Add(new SceneObject("Bits", new ParticleEmitter(kind, 12) { Rate = rate }).At(0, 1.4f, 0));
        return site;
    });

    /// <summary>The impact of a ballista's bolt.</summary>
    public static readonly Template<SceneObject> Impact = new("Impact", MakeImpact);

    /// <summary>The impact of a burning bolt.</summary>
    public static readonly Template<SceneObject> FireImpact = new("FireImpact", static () =>
    {
        // MakeImpact returns a new tree on each call, so the embers added here don't show up in
        // Impact.
        var impact = MakeImpact();
        impact.Add(new SceneObject("Embers", new ParticleEmitter(Embers, 24) { Burst = 24 }));
        return impact;
    });

    /// <summary>Splinters where an arrow hits. They are few and small, since many arrows hit at once.</summary>
    public static readonly Template<SceneObject> Puff = Burst("Puff", 4, new ParticleKind(Bits.WoodChip)
    {
        Life = .35f, Direction = Vector3.UnitZ, Speed = 3.2f, Spread = 50, Gravity = 9, StartSize = 1.1f, EndSize = .4f, Spin = 800,
    });

    /// <summary>
    /// Shared by Impact and FireImpact, so a change here or in ImpactParticles alters both.
    /// </summary>
    private static SceneObject MakeImpact()
    {
        var impact = new SceneObject("");
        foreach (var (kind, count) in ImpactParticles)
            impact.Add(new SceneObject("Earth", new ParticleEmitter(kind, count) { Burst = count }));
        return impact;
    }

    /// <summary>
    /// The count is given both to the emitter and to Burst, so the whole supply goes off at once.
    /// The kind is made once and shared by every object of the template.
    /// </summary>
    private static Template<SceneObject> Burst(string name, int count, ParticleKind kind)
        => new(name, () => new SceneObject(name, new ParticleEmitter(kind, count) { Burst = count }));
}
