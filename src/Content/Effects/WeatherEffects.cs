/*
 * Defines weather as particle templates. Make wraps an emitter in a parent that follows the camera
 * focus, so rain, snow, embers and mist move with the view, while CourtMist builds its emitter
 * directly and stays put. Static fields initialise from top to bottom, so the colour and solids
 * must stay above the templates that use them.
 */
using Keepshore.Content.Models;
using Keepshore.Engine.Particles;
using Keepshore.Game.Visuals.Effects;

namespace Keepshore.Content.Effects;

/// <summary>The weather of an island, which follows the camera.</summary>
public static class WeatherEffects
{
    private const float AreaRadius = 17;

    private static readonly Colour Fog = 0xD3E8B8;

    /// <summary>
    /// The roll matches the slant of Rain's Direction: .14 sideways for 1 down is about 8 degrees.
    /// Change both together, or the drops fall askew to their own length.
    /// </summary>
    private static readonly Solid Streak = new SolidBuilder().At(0, 0, 0, roll: -8).Box(.045f, 1.1f, .045f, 0xD3E2EF).Build("RainStreak");

    private static readonly Solid Flake = new SolidBuilder().At(0, -.05f, 0).Box(.09f, .09f, .09f, Colour.White).Build("Snowflake");

    /// <summary>
    /// Rate times Life gives about 286 drops alive at once (260 × 1.1), which fits the capacity of
    /// 300. Without a random angle or spin, the streaks keep their tilt.
    /// </summary>
    public static readonly Template<SceneObject> Rain = Make("Rain", 260, 300, new ParticleKind(Streak)
    {
        Life = 1.1f, Direction = new Vector3(-.14f, -1, 0), Spread = 1, Speed = 19, Gravity = 0, Radius = AreaRadius, EndSize = 1, Spin = 0,
        HasRandomAngle = false,
    });

    /// <summary>
    /// Slow flakes live long, so a low rate suffices: 32 × 6.5 is 208, within 210.
    /// </summary>
    public static readonly Template<SceneObject> Snow = Make("Snow", 32, 210, new ParticleKind(Flake)
    {
        Life = 6.5f, Direction = new Vector3(-.4f, -1, .1f), Spread = 22, Speed = 1.9f, Gravity = 0, Radius = AreaRadius, EndSize = .9f, Spin = 90,
    });

    public static readonly Template<SceneObject> Embers = Make("Embers", 11, 50, new ParticleKind(Bits.Spark)
    {
        Life = 4.5f, Speed = 1.3f, Spread = 40, Gravity = -.15f, Radius = AreaRadius, StartSize = 1.1f, EndSize = .2f,
        StartTint = Palette.Ember.WithAlpha(.7f), EndTint = Palette.Red.WithAlpha(.8f),
    });

    /// <summary>
    /// Both tints share one colour and only alpha falls to 0, so patches fade out as they grow
    /// instead of vanishing abruptly.
    /// </summary>
    public static readonly Template<SceneObject> Mist = Make("Mist", 2.6f, 28, new ParticleKind
    {
        Life = 11, Direction = new Vector3(1, .05f, .2f), Speed = .7f, Spread = 15, Gravity = 0, Radius = AreaRadius, HeightShare = .2f,
        StartSize = 3.4f, EndSize = 5.5f, Spin = 0,
        StartTint = Fog.WithAlpha(.12f), EndTint = Fog.WithAlpha(0),
    });

    /// <summary>Mist that stays where it is placed.</summary>
    public static readonly Template<SceneObject> CourtMist = new("CourtMist", static () => new SceneObject("", new ParticleEmitter(new ParticleKind
    {
        Life = 7, Direction = new Vector3(1, .05f, .2f), Speed = .4f, Spread = 15, Gravity = 0, Radius = 6, HeightShare = .1f, StartSize = 2.6f, EndSize = 4,
        Spin = 0, StartTint = Palette.Cloud.WithAlpha(.22f), EndTint = Palette.Cloud.WithAlpha(0),
    }, 14) { Rate = 2 }));

    /// <summary>
    /// The kind is created once and captured, so all instances of a template share it; the scene
    /// objects are new for each.
    /// </summary>
    private static Template<SceneObject> Make(string name, float rate, int capacity, ParticleKind kind) => new(name, () =>
    {
        var weather = new SceneObject("", new FollowCameraFocus());
        // The camera sees further beyond its focus than in front of it.
        weather.Add(new SceneObject("Air", new ParticleEmitter(kind, capacity) { Rate = rate }).At(0, 6, 5));
        return weather;
    });
}
