using System.Numerics;
using Keepshore.Content.Levels.Terrains;
using Keepshore.Content.Models.Nature;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Solids;

namespace Keepshore.Content.Levels;

/// <summary>Plants things on a terrain, the same in every run, where neither path nor yard nor water is.</summary>
public sealed class Meadow(Terrain terrain, IReadOnlyList<(Vector2 Min, Vector2 Max)> yards, int seed)
{
    private readonly Random _random = new(seed);
    private readonly List<(Vector2 Place, float Radius)> _taken = [];

    public SceneObject Root { get; } = new("Nature");

    /// <summary>Where people gather: only small things grow there.</summary>
    public (Vector2 Min, Vector2 Max) Lawn { get; init; }

    /// <summary>A wood, a field or a shoal: its things stand denser in the middle.</summary>
    /// <param name="tag">By which those who work there know it.</param>
    public void Grow(Template<SceneObject> template, Vector2 centre, int count, float spacing, string tag = "")
    {
        const float FromTrail = .9f;
        var grove = Root.Add(new SceneObject(template.Name) { Tag = tag });
        for (int i = 0; i < count; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            var place = centre + new Vector2(cos, sin) * spacing * MathF.Sqrt(i + .3f) + Jitter(spacing * .3f);
            if (IsFree(place, spacing * .34f, FromTrail))
                Put(template.Make(), place, spacing * .34f, .85f + _random.NextSingle() * .35f, grove);
        }
    }

    /// <summary>The flowers of a mild summer.</summary>
    /// <param name="drift">From -2 to 2, and much the same for neighbours.</param>
    /// <param name="chance">From 0 to 1.</param>
    public static Solid? Flowers(float drift, float chance) => drift switch
    {
        > 1.1f => chance < .5f ? Plants.Daisies : chance < .8f ? Plants.Tuft : null,
        > .5f => chance < .2f ? Plants.Bush : chance < .6f ? Plants.Tuft : null,
        < -1.2f => chance < .35f ? Plants.Poppies : chance < .6f ? Plants.Tuft : chance < .65f ? Plants.BerryBush : null,
        < -.6f => chance < .2f ? Plants.Bluebells : chance < .35f ? Rocks.Pebbles : null,
        _ => chance < .35f ? Plants.Tuft : chance < .39f ? Rocks.Pebbles : null,
    };

    /// <summary>What the sea leaves on the sand.</summary>
    /// <param name="shore">Metres to the water, less than zero on land.</param>
    /// <param name="chance">From 0 to 1.</param>
    public static Solid? Flotsam(float shore, float chance) => chance switch
    {
        < .3f => Rocks.Pebbles,
        < .42f => Beach.Starfish,
        < .58f => Beach.Shells,
        < .66f => Beach.Driftwood,
        < .8f when shore > -1.6f => Plants.Reeds,
        _ => null,
    };

    /// <summary>Small things all over the grass.</summary>
    /// <param name="choose">See <see cref="Flowers"/>.</param>
    public void Strew(float spacing, Func<float, float, Solid?> choose)
    {
        var (min, max) = terrain.Reach;
        for (float z = min.Y; z < max.Y; z += spacing)
        {
            for (float x = min.X; x < max.X; x += spacing)
            {
                var place = new Vector2(x, z) + Jitter(spacing * .5f);
                float drift = MathF.Sin(place.X * .21f + 2 * MathF.Sin(place.Y * .13f)) + MathF.Sin(place.Y * .24f + 2 * MathF.Sin(place.X * .11f));
                if (choose(drift, _random.NextSingle()) is { } solid && IsFree(place, .4f, .5f, isSmall: true))
                    Put(new SceneObject(solid.Name, new Model(solid) { IsStill = true }), place, .4f, .8f + _random.NextSingle() * .5f);
            }
        }
    }

    /// <summary>Small things on the sand.</summary>
    /// <param name="choose">See <see cref="Flotsam"/>.</param>
    public void StrewBeach(float spacing, Func<float, float, Solid?> choose)
    {
        var (min, max) = terrain.Reach;
        for (float z = min.Y; z < max.Y; z += spacing)
        {
            for (float x = min.X; x < max.X; x += spacing)
            {
                var place = new Vector2(x, z) + Jitter(spacing * .5f);
                float shore = terrain.ToShore(place), chance = _random.NextSingle();
                if (shore is < -Terrain.Beach + .5f or > -.3f || terrain.ToTrail(place) < 1 || IsInYard(place, .5f))
                    continue;
                if (choose(shore, chance) is { } solid)
                    Put(new SceneObject(solid.Name, new Model(solid) { IsStill = true }), place, .4f, .8f + _random.NextSingle() * .5f);
            }
        }
    }

    /// <summary>Larger things here and there, and never on top of one another.</summary>
    /// <param name="turn">Degrees within which they may be turned.</param>
    public void Scatter(Template<SceneObject> template, int count, float radius, float turn = 360)
    {
        const float FromTrail = 1.2f;
        for (int tries = count * 12; tries > 0 && count > 0; tries--)
        {
            var place = AnyPlace();
            if (!IsFree(place, radius, FromTrail))
                continue;
            Put(template.Make(), place, radius, .85f + _random.NextSingle() * .35f, turn: turn);
            count--;
        }
    }

    /// <summary>The same in the water, not far from the shore.</summary>
    public void ScatterAtSea(Template<SceneObject> template, int count, float radius)
    {
        for (int tries = count * 12; tries > 0 && count > 0; tries--)
        {
            var place = AnyPlace();
            if (terrain.ToShore(place) - radius is < .5f or > 5 || _taken.Exists(other => Vector2.Distance(other.Place, place) < other.Radius + radius))
                continue;
            _taken.Add((place, radius));
            Float(template, place).Transform.LocalAngles = new Vector3(0, _random.NextSingle() * 360, 0);
            count--;
        }
    }

    public SceneObject Float(Template<SceneObject> template, Vector2 place)
    {
        var thing = Root.Add(template.Make());
        thing.Transform.LocalPosition = new Vector3(place.X, Terrain.WaterHeight, place.Y);
        return thing;
    }

    private Vector2 AnyPlace()
    {
        const float OffShore = 7;
        var (min, max) = terrain.Reach;
        return min - new Vector2(OffShore) + (max - min + new Vector2(2 * OffShore)) * new Vector2(_random.NextSingle(), _random.NextSingle());
    }

    private Vector2 Jitter(float far) => new((_random.NextSingle() * 2 - 1) * far, (_random.NextSingle() * 2 - 1) * far);

    private bool IsFree(Vector2 place, float radius, float fromTrail, bool isSmall = false)
    {
        if (terrain.ToShore(place) > -Terrain.Beach - .6f || terrain.ToTrail(place) < fromTrail)
            return false;
        if (IsInYard(place, radius) || !isSmall && IsIn(Lawn, place, radius) || Array.Exists(terrain.Hills, hill => hill.IsCliffAt(place, radius)))
            return false;
        foreach (var (other, far) in _taken)
        {
            if (Vector2.Distance(other, place) < far + radius)
                return false;
        }
        return true;
    }

    private bool IsInYard(Vector2 place, float radius)
    {
        foreach (var yard in yards)
        {
            if (IsIn(yard, place, radius))
                return true;
        }
        return false;
    }

    private static bool IsIn((Vector2 Min, Vector2 Max) yard, Vector2 place, float radius)
        => place.X > yard.Min.X - radius && place.X < yard.Max.X + radius && place.Y > yard.Min.Y - radius && place.Y < yard.Max.Y + radius;

    private void Put(SceneObject thing, Vector2 place, float radius, float scale, SceneObject? grove = null, float turn = 360)
    {
        _taken.Add((place, radius));
        thing.Transform.LocalPosition = new Vector3(place.X, terrain.HeightAt(place), place.Y);
        thing.Transform.LocalScale = new Vector3(scale);
        thing.Transform.LocalAngles = new Vector3(0, (_random.NextSingle() - .5f) * turn, 0);
        (grove ?? Root).Add(thing);
    }
}
