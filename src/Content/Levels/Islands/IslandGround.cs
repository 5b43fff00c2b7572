using Keepshore.Content.Levels.Terrains;
using Keepshore.Engine.Navigation;

namespace Keepshore.Content.Levels.Islands;

/// <summary>Lays out an island from the landing onwards: the camps, one behind the other, then the court and the keep.</summary>
internal sealed class IslandGround
{
    /// <summary>Distance from one camp to the next, in metres.</summary>
    private const float CampSpacing = 18;

    /// <summary>The z of the first camp's middle.</summary>
    private const float FirstCamp = -8;

    /// <summary>Length of the ramp from the landing up to the rock of the first camp, in metres.</summary>
    private const float RampLength = 5.5f;

    /// <summary>Distance from the middle of a camp to the edges of its rock, in metres.</summary>
    private static readonly Vector2 Plateau = new(14.5f, 7.3f);

    private readonly Lazy<IReadOnlyList<Solid>> _solids;
    private readonly Territory _walkable;

    public IslandGround(IslandPlan plan)
    {
        var look = plan.Look;
        Camps = [.. plan.Camps.Select(static (_, i) => FirstCamp + i * CampSpacing)];
        float last = Camps[^1];
        (Court, Keep) = (last + 15, last + 22);
        // Rocks need a beach on all sides.
        float beach = look.Cliffs is null ? 0 : 3.5f;
        Round[] grounds =
        [
            new(new(0, -30), new(21.5f, 18), .03f, plan.Number),
            .. Camps.Select((camp, i) => new Round(new(i % 2 == 0 ? 1 : -1, camp), new(20 + beach, 15 + beach / 2), .04f, plan.Number + i)),
            new(new(0, last + 19), new(19 + beach, 15 + beach), .04f, plan.Number + 5),
        ];
        Round[] rocks = look.Cliffs is null ? [] :
        [
            .. Camps.Select(static z => new Round(new(0, z), Plateau, IsRectangle: true)),
            new(new(0, last + CampSpacing + 1.5f), Plateau + new Vector2(0, 1.5f), IsRectangle: true),
        ];
        Map = new Terrain
        {
            Lands = [new Region(grounds[0], look.Ground, look.Patch)],
            Necks = grounds[1..],
            Lakes = look.Ponds,
            ShoreSoftness = 9,
            Hills = look.Cliffs is { } cliffs
                ? [.. rocks.Select(rock => new Hill(rock, .5f, cliffs.Height, cliffs.Side) { Cap = cliffs.Top }), MakeRamp(cliffs.Height)] : [],
            Trails =
            [
                new Trail(2.8f, [new(0, -46), new(.8f, -30), new(-.7f, -20),
                    .. Camps.Select(static (camp, i) => new Vector2(i % 2 == 0 ? .6f : -.6f, camp)), new(0, Court - 1)]),
                .. Camps.Select(static camp => new Trail(8.5f, new(-3.5f, camp), new(3.5f, camp))),
            ],
            Sand = look.Sand, WetSand = look.WetSand, Path = look.Path, Water = look.Water,
        };
        _walkable = rocks.Length == 0 ? Map.MakeWalkable() : new Territory(
        [
            new Land(EndAt(grounds[0].Inner(Terrain.Surf), rocks[0].Centre.Y - rocks[0].HalfAxes.Y)),
            // On the last rock, the walls of the court leave only a narrow way along the edge, so the ground reaches almost to it.
            .. rocks[..^1].Select(static rock => new Land(LeadToBridges(rock))), new Land(rocks[^1].Inner(.1f)),
            .. WaysOnto(rocks).Select(static way => new Land(Outline.Box(way.Middle, new(RopeBridge.Width, way.Length + 3)))),
        ])
        {
            Holes = Map.Waters,
        };
        // The first way is the ramp.
        Bridges = [.. WaysOnto(rocks).Skip(1).Select(way => new Vector3(way.Middle.X, look.Cliffs!.Value.Height, way.Middle.Y))];
        _solids = new(() => new TerrainPainter(Map).Paint());
    }

    public Terrain Map { get; }

    /// <summary>The z of each camp's middle.</summary>
    public IReadOnlyList<float> Camps { get; }

    /// <summary>The z of the court's middle.</summary>
    public float Court { get; }

    /// <summary>The z of the keep's middle.</summary>
    public float Keep { get; }

    /// <summary>The middles of the bridges; empty on islands without cliffs.</summary>
    public IReadOnlyList<Vector3> Bridges { get; }

    public SceneObject Make()
    {
        var ground = TerrainGround.Make(Map, _solids.Value, _walkable);
        foreach (var place in Bridges)
            ground.Add(RopeBridge.Make().At(place));
        return ground;
    }

    private static Hill MakeRamp(float height) => new(new Round(new(0, FirstCamp - Plateau.Y), new(2.4f, 1.4f), IsRectangle: true), RampLength, height);

    /// <summary>Cuts off what lies beyond the foot of a cliff, so that nobody climbs it beside the ramp.</summary>
    private static Outline EndAt(Outline ground, float foot) => new([.. ground.Points.Select(point => point with { Y = MathF.Min(point.Y, foot) })]);

    /// <summary>Returns the ground on a rock. It narrows towards its ends, so that a hero who misses a bridge slides along the cliff onto it.</summary>
    private static Outline LeadToBridges(Round rock) => new([.. rock.Inner(.5f).Points.Select(point =>
    {
        const float Narrowing = .16f;
        var offset = point - rock.Centre;
        return rock.Centre + offset with { Y = offset.Y * (1 - Narrowing * MathF.Abs(offset.X) / rock.HalfAxes.X) };
    })]);

    /// <summary>Returns the way onto each rock, from the one before it or from the landing.</summary>
    private static IEnumerable<(Vector2 Middle, float Length)> WaysOnto(Round[] rocks)
    {
        for (int i = 0; i < rocks.Length; i++)
        {
            float to = rocks[i].Centre.Y - rocks[i].HalfAxes.Y, from = i == 0 ? to - RampLength - 1.5f : rocks[i - 1].Centre.Y + rocks[i - 1].HalfAxes.Y;
            yield return (new Vector2(0, (from + to) / 2), to - from);
        }
    }
}
