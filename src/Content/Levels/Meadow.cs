using Keepshore.Content.Levels.Terrains;
using Keepshore.Content.Models.Nature;

namespace Keepshore.Content.Levels;

/// <summary>
/// Plants things on a terrain and in the sea round it. The same seed gives the same result, and another clearing, wood or field changes only what lies there.
/// </summary>
/// <param name="clearings">Areas that stay empty.</param>
public sealed class Meadow(Terrain terrain, IReadOnlyList<(Vector2 Min, Vector2 Max)> clearings, int seed)
{
    /// <summary>Radius of small plants and stones, in metres.</summary>
    private const float SmallRadius = .4f;

    /// <summary>Maximum height of plants without a shadow, in metres.</summary>
    private const float MaxHeightWithoutShadow = .5f;

    /// <summary>Gives each call that scatters things its own random numbers. Those of a grove depend on its place.</summary>
    private readonly Random _seeds = new(seed);
    private readonly List<(Vector2 Place, float Radius)> _taken = [];

    public SceneObject Root { get; } = new("Nature");

    /// <summary>Surroundings of marks, and the ground where squads gather. Only small things are planted there.</summary>
    public IReadOnlyList<(Vector2 Min, Vector2 Max)> Lawns { get; init; } = [];

    /// <summary>Returns the area round a place, for a clearing or a lawn.</summary>
    /// <param name="half">Half of the area's size, in metres.</param>
    /// <param name="inFront">Additional metres on the camera's side.</param>
    public static (Vector2 Min, Vector2 Max) Around(Vector2 place, Vector2 half, float inFront = 0) => (place - half - new Vector2(0, inFront), place + half);

    /// <summary>Puts things of one kind close together, such as a wood or a field.</summary>
    /// <param name="count">Number of places. Those that aren't free stay empty.</param>
    /// <param name="tag">Tag by which workers find the grove.</param>
    public void Grow(Template<SceneObject> template, Vector2 centre, int count, float spacing, string tag = "")
    {
        const float FromTrail = .9f;
        var grove = Root.Add(new SceneObject(template.Name) { Tag = tag });
        var random = new Random(seed + (int)(centre.X * 100) * 1009 + (int)(centre.Y * 100));
        for (int i = 0; i < count; i++)
        {
            // Steps of 2.4 radians, the golden angle, spread the places evenly.
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            var plot = Plot.Near(centre + new Vector2(cos, sin) * spacing * MathF.Sqrt(i + .3f), new(spacing * .3f), random);
            if (IsFree(plot.Place, spacing * .34f, FromTrail))
                PutLarge(template.Make(), plot, spacing * .34f, grove);
        }
    }

    /// <summary>Puts one large thing at a place of its own.</summary>
    public void Plant(Template<SceneObject> template, Vector2 place, float radius)
        => PutLarge(template.Make(), new Plot(place, Chance: 0, Size: .5f, Turn: .5f), radius, Root);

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
        foreach (var plot in AllOver(spacing))
        {
            var place = plot.Place;
            float drift = MathF.Sin(place.X * .21f + 2 * MathF.Sin(place.Y * .13f)) + MathF.Sin(place.Y * .24f + 2 * MathF.Sin(place.X * .11f));
            float density = MathF.Sin(place.X * .7f + 1.5f * MathF.Sin(place.Y * .45f)) * MathF.Sin(place.Y * .65f + 1.5f * MathF.Sin(place.X * .4f));
            float chance = plot.Chance / MathF.Max(1 + 2.5f * density, .1f);
            if (choose(drift, chance) is { } solid && IsFree(place, SmallRadius, .5f, isSmall: true))
                PutSmall(solid, plot);
        }
    }

    /// <summary>Puts small things on the beach.</summary>
    /// <param name="choose">See <see cref="ChooseForBeach"/>.</param>
    public void ScatterOnBeach(float spacing, Func<float, float, Solid?> choose)
    {
        foreach (var plot in AllOver(spacing))
        {
            float shore = terrain.ToShore(plot.Place);
            if (shore is >= -Terrain.Beach + .5f and <= -.3f && terrain.ToTrail(plot.Place) >= 1 && !IsInAny(clearings, plot.Place, .5f)
                && choose(shore, plot.Chance) is { } solid)
                PutSmall(solid, plot);
        }
    }

    /// <summary>Puts larger things at random places where they don't overlap.</summary>
    /// <param name="turn">Range of the random rotation, in degrees.</param>
    public void Scatter(Template<SceneObject> template, int count, float radius, float turn = 360)
    {
        const float FromTrail = 1.2f;
        foreach (var plot in Find(count, place => IsFree(place, radius, FromTrail)))
            PutLarge(template.Make(), plot, radius, Root, turn);
    }

    /// <summary>Puts larger things into the water near the shore.</summary>
    public void ScatterAtSea(Template<SceneObject> template, int count, float radius)
    {
        foreach (var plot in Find(count,
            place => terrain.ToShore(place) - radius is >= .5f and <= 5 && !IsInAny(clearings, place, radius) && !IsTaken(place, radius)))
        {
            _taken.Add((plot.Place, radius));
            Float(template, plot.Place, plot.Turn * 360);
        }
    }

    public void Float(Template<SceneObject> template, Vector2 place, float yaw = 0) => Root.Add(template.Make().At(place.X, Terrain.WaterHeight, place.Y, yaw));

    /// <summary>Returns a random place in each square of a grid over the island.</summary>
    private IEnumerable<Plot> AllOver(float spacing)
    {
        var random = new Random(_seeds.Next());
        var (min, max) = terrain.Reach;
        for (float z = min.Y; z < max.Y; z += spacing)
        {
            for (float x = min.X; x < max.X; x += spacing)
                yield return Plot.Near(new(x, z), new(spacing * .5f), random);
        }
    }

    /// <summary>Returns random places that suit, up to the given number. Gives up after twelve times as many tries.</summary>
    private IEnumerable<Plot> Find(int count, Func<Vector2, bool> suits)
    {
        const float OffShore = 7;
        var random = new Random(_seeds.Next());
        var (min, max) = terrain.Reach;
        for (int tries = count * 12; tries > 0 && count > 0; tries--)
        {
            var plot = Plot.Near((min + max) / 2, (max - min) / 2 + new Vector2(OffShore), random);
            if (!suits(plot.Place))
                continue;
            yield return plot;
            count--;
        }
    }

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

    private void PutLarge(SceneObject thing, Plot plot, float radius, SceneObject parent, float turn = 360)
        => Put(thing, plot, radius, .85f + plot.Size * .35f, parent, turn);

    /// <summary>Low plants throw no shadow. Each shadow would take lawn out of the full sun, where the ground is drawn fastest.</summary>
    private void PutSmall(Solid solid, Plot plot)
        => Put(new SceneObject(solid.Name, new Model(solid) { CastsShadow = solid.Bounds.Max.Y > MaxHeightWithoutShadow }), plot, SmallRadius,
            .8f + plot.Size * .5f, Root, turn: 360);

    private void Put(SceneObject thing, Plot plot, float radius, float scale, SceneObject parent, float turn)
    {
        var place = plot.Place;
        _taken.Add((place, radius));
        thing.Transform.LocalScale = new Vector3(scale);
        parent.Add(thing.At(place.X, terrain.HeightAt(place), place.Y, (plot.Turn - .5f) * turn));
    }

    /// <summary>
    /// A place where something may stand, and random numbers from 0 to 1 for it. They are drawn even if it isn't free, so that the following places don't
    /// depend on that.
    /// </summary>
    private readonly record struct Plot(Vector2 Place, float Chance, float Size, float Turn)
    {
        /// <param name="reach">Maximum distance along each axis, in metres.</param>
        public static Plot Near(Vector2 middle, Vector2 reach, Random random)
            => new(middle + (2 * new Vector2(random.NextSingle(), random.NextSingle()) - Vector2.One) * reach,
                random.NextSingle(), random.NextSingle(), random.NextSingle());
    }
}
