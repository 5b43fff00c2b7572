using Keepshore.Content.Levels.Terrains;
using Keepshore.Content.Models.Nature;

namespace Keepshore.Content.Levels;

/// <summary>Plants things on a terrain and in the sea round it. The same seed gives the same result.</summary>
/// <param name="clearings">Areas that stay empty.</param>
public sealed class Meadow(Terrain terrain, IReadOnlyList<(Vector2 Min, Vector2 Max)> clearings, int seed)
{
    /// <summary>Radius of small plants and stones, in metres.</summary>
    private const float SmallRadius = .4f;

    /// <summary>Maximum height of plants without a shadow, in metres.</summary>
    private const float MaxHeightWithoutShadow = .5f;

    private readonly Random _random = new(seed);
    private readonly List<(Vector2 Place, float Radius)> _taken = [];

    public SceneObject Root { get; } = new("Nature");

    /// <summary>Surroundings of marks, and the ground where squads gather. Only small things are planted there.</summary>
    public IReadOnlyList<(Vector2 Min, Vector2 Max)> Lawns { get; init; } = [];

    /// <summary>Puts things of one kind close together, such as a wood or a field.</summary>
    /// <param name="count">Number of places. Those that aren't free stay empty.</param>
    /// <param name="tag">Tag by which workers find the grove.</param>
    public void Grow(Template<SceneObject> template, Vector2 centre, int count, float spacing, string tag = "")
    {
        const float FromTrail = .9f;
        var grove = Root.Add(new SceneObject(template.Name) { Tag = tag });
        for (int i = 0; i < count; i++)
        {
            // Steps of 2.4 radians, the golden angle, spread the places evenly.
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            var place = centre + new Vector2(cos, sin) * spacing * MathF.Sqrt(i + .3f) + Jitter(spacing * .3f);
            if (IsFree(place, spacing * .34f, FromTrail))
                Put(template.Make(), place, spacing * .34f, RandomScale(), grove);
        }
    }

    /// <summary>Returns something small that grows or lies on the grass, or nothing.</summary>
    /// <param name="drift">From -2 to 2. Changes slowly from place to place.</param>
    /// <param name="chance">A random number from 0. It is smaller within a group of plants, and often above 1 between groups, so that little grows
    /// there.</param>
    public static Solid? ChooseForGrass(float drift, float chance) => drift switch
    {
        > 1.1f => chance < .5f ? Plants.Daisies : chance < .8f ? Plants.Tuft : null,
        > .5f => chance < .2f ? Plants.Bush : chance < .6f ? Plants.Tuft : null,
        < -1.2f => chance < .35f ? Plants.Poppies : chance < .6f ? Plants.Tuft : chance < .65f ? Plants.BerryBush : null,
        < -.6f => chance < .2f ? Plants.Bluebells : chance < .35f ? Rocks.Pebbles : null,
        _ => chance < .1f ? Plants.Daisies : chance < .35f ? Plants.Tuft : chance < .39f ? Rocks.Pebbles : null,
    };

    /// <summary>Returns something washed up on the beach, or nothing.</summary>
    /// <param name="shore">Distance to the water in metres, negative on land.</param>
    /// <param name="chance">From 0 to 1.</param>
    public static Solid? ChooseForBeach(float shore, float chance) => chance switch
    {
        < .3f => Rocks.Pebbles,
        < .42f => Beach.Starfish,
        < .58f => Beach.Shells,
        < .66f => Beach.Driftwood,
        < .8f when shore > -1.6f => Plants.Reeds,
        _ => null,
    };

    /// <summary>Plants small things on the grass, in groups with bare lawn between them.</summary>
    /// <param name="choose">See <see cref="ChooseForGrass"/>.</param>
    public void ScatterSmall(float spacing, Func<float, float, Solid?> choose)
    {
        foreach (var place in AllOver(spacing))
        {
            float drift = MathF.Sin(place.X * .21f + 2 * MathF.Sin(place.Y * .13f)) + MathF.Sin(place.Y * .24f + 2 * MathF.Sin(place.X * .11f));
            float density = MathF.Sin(place.X * .7f + 1.5f * MathF.Sin(place.Y * .45f)) * MathF.Sin(place.Y * .65f + 1.5f * MathF.Sin(place.X * .4f));
            float chance = _random.NextSingle() / MathF.Max(1 + 2.5f * density, .1f);
            if (choose(drift, chance) is { } solid && IsFree(place, SmallRadius, .5f, isSmall: true))
                PutSmall(solid, place);
        }
    }

    /// <summary>Puts small things on the beach.</summary>
    /// <param name="choose">See <see cref="ChooseForBeach"/>.</param>
    public void ScatterOnBeach(float spacing, Func<float, float, Solid?> choose)
    {
        foreach (var place in AllOver(spacing))
        {
            float shore = terrain.ToShore(place), chance = _random.NextSingle();
            if (shore is >= -Terrain.Beach + .5f and <= -.3f && terrain.ToTrail(place) >= 1 && !IsInAny(clearings, place, .5f)
                && choose(shore, chance) is { } solid)
                PutSmall(solid, place);
        }
    }

    /// <summary>Puts larger things at random places where they don't overlap.</summary>
    /// <param name="turn">Range of the random rotation, in degrees.</param>
    public void Scatter(Template<SceneObject> template, int count, float radius, float turn = 360)
    {
        const float FromTrail = 1.2f;
        foreach (var place in Find(count, place => IsFree(place, radius, FromTrail)))
            Put(template.Make(), place, radius, RandomScale(), turn: turn);
    }

    /// <summary>Puts larger things into the water near the shore.</summary>
    public void ScatterAtSea(Template<SceneObject> template, int count, float radius)
    {
        foreach (var place in Find(count, place => terrain.ToShore(place) - radius is >= .5f and <= 5 && !IsTaken(place, radius)))
        {
            _taken.Add((place, radius));
            Float(template, place, _random.NextSingle() * 360);
        }
    }

    public void Float(Template<SceneObject> template, Vector2 place, float yaw = 0) => Root.Add(template.Make().At(place.X, Terrain.WaterHeight, place.Y, yaw));

    /// <summary>Returns a random place in each square of a grid over the island.</summary>
    private IEnumerable<Vector2> AllOver(float spacing)
    {
        var (min, max) = terrain.Reach;
        for (float z = min.Y; z < max.Y; z += spacing)
        {
            for (float x = min.X; x < max.X; x += spacing)
                yield return new Vector2(x, z) + Jitter(spacing * .5f);
        }
    }

    /// <summary>Returns random places that suit, up to the given number. Gives up after twelve times as many tries.</summary>
    private IEnumerable<Vector2> Find(int count, Func<Vector2, bool> suits)
    {
        for (int tries = count * 12; tries > 0 && count > 0; tries--)
        {
            var place = RandomPlace();
            if (!suits(place))
                continue;
            yield return place;
            count--;
        }
    }

    private Vector2 RandomPlace()
    {
        const float OffShore = 7;
        var (min, max) = terrain.Reach;
        return min - new Vector2(OffShore) + (max - min + new Vector2(2 * OffShore)) * new Vector2(_random.NextSingle(), _random.NextSingle());
    }

    private Vector2 Jitter(float max) => new((_random.NextSingle() * 2 - 1) * max, (_random.NextSingle() * 2 - 1) * max);

    private bool IsFree(Vector2 place, float radius, float fromTrail, bool isSmall = false)
    {
        if (terrain.ToShore(place) > -Terrain.Beach - .6f || terrain.ToTrail(place) < fromTrail)
            return false;
        if (IsInAny(clearings, place, radius) || !isSmall && IsInAny(Lawns, place, radius)
            || Array.Exists(terrain.Hills, hill => hill.IsCliffAt(place, radius)))
            return false;
        return !IsTaken(place, radius);
    }

    private bool IsTaken(Vector2 place, float radius)
    {
        foreach (var (other, otherRadius) in _taken)
        {
            if (Vector2.Distance(other, place) < otherRadius + radius)
                return true;
        }
        return false;
    }

    private static bool IsInAny(IReadOnlyList<(Vector2 Min, Vector2 Max)> areas, Vector2 place, float radius)
    {
        foreach (var (min, max) in areas)
        {
            if (place.X > min.X - radius && place.X < max.X + radius && place.Y > min.Y - radius && place.Y < max.Y + radius)
                return true;
        }
        return false;
    }

    private float RandomScale() => .85f + _random.NextSingle() * .35f;

    /// <summary>Low plants throw no shadow. Each shadow would take lawn out of the full sun, where the ground is drawn fastest.</summary>
    private void PutSmall(Solid solid, Vector2 place)
        => Put(new SceneObject(solid.Name, new Model(solid) { CastsShadow = solid.Bounds.Max.Y > MaxHeightWithoutShadow }), place, SmallRadius,
            .8f + _random.NextSingle() * .5f);

    private void Put(SceneObject thing, Vector2 place, float radius, float scale, SceneObject? grove = null, float turn = 360)
    {
        _taken.Add((place, radius));
        thing.Transform.LocalScale = new Vector3(scale);
        (grove ?? Root).Add(thing.At(place.X, terrain.HeightAt(place), place.Y, (_random.NextSingle() - .5f) * turn));
    }
}
