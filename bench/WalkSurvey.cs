using System.Numerics;
using Keepshore.Engine.Navigation;
using Keepshore.Engine.Timing;
using Keepshore.Game.Characters.Tasks;

namespace Keepshore.Bench;

/// <summary>
/// Lets the hero run from places all over the ground in many directions, and finds the walks on which he stops dead although a way ahead is open close
/// beside him, or trembles.
/// </summary>
internal sealed class WalkSurvey
{
    /// <summary>Distance from the hero up to which the ground is surveyed, in metres along each axis.</summary>
    private const float Reach = 110;

    /// <summary>Metres per second, and the length of a walk in seconds.</summary>
    private const float Speed = 10, Duration = 1.5f;

    /// <summary>Number of steps without a move after which he counts as stopped, and of turns back on one walk from which he trembles.</summary>
    private const int MaxRest = 6, MinTurns = 3;

    private readonly NavigationSystem _navigation;
    private readonly Agent _hero;
    private readonly List<(Vector3 Place, Vector3 Heading)> _stops = [], _trembles = [];

    /// <param name="spacing">Distance between two places from which he starts, in metres.</param>
    /// <param name="headings">Number of directions from each place.</param>
    /// <param name="isByKey">Whether they are those of the keys and halfway between them, or others at each place, as with a finger or a stick.</param>
    public WalkSurvey(NavigationSystem navigation, Agent hero, float spacing, int headings, bool isByKey)
    {
        (_navigation, _hero) = (navigation, hero);
        var home = hero.Transform.Position;
        var random = new Random(1);
        for (float x = -Reach; x < Reach; x += spacing)
        {
            for (float z = -Reach; z < Reach; z += spacing)
            {
                var start = new Vector3(home.X + x, 0, home.Z + z);
                if (!IsFree(start) || !navigation.HasPath(home, start, hero.Areas))
                    continue;
                float turn = isByKey ? 0 : random.NextSingle();
                for (int i = 0; i < headings; i++)
                {
                    var (sin, cos) = MathF.SinCos((i + turn) * MathF.Tau / headings);
                    Walk(start, new Vector3(sin, 0, cos));
                    Walks++;
                }
            }
        }
        hero.Transform.Position = home;
    }

    public int Walks { get; private set; }

    /// <summary>Where he stopped dead beside an open way.</summary>
    public IReadOnlyList<(Vector3 Place, Vector3 Heading)> Stops => _stops;

    public IReadOnlyList<(Vector3 Place, Vector3 Heading)> Trembles => _trembles;

    private void Walk(Vector3 start, Vector3 heading)
    {
        _hero.Transform.Position = start;
        var (last, turns, rest) = (Vector3.Zero, 0, 0);
        for (float time = 0; time < Duration && rest < MaxRest && turns < MinTurns; time += Clock.StepLength)
        {
            var before = _hero.Transform.Position;
            rest = _hero.Walk(heading * (Speed * Clock.StepLength), PlayerMoveOnNavMesh.MinSpeed * Clock.StepLength) ? 0 : rest + 1;
            var moved = _hero.Transform.Position - before;
            turns += Vector3.Dot(moved, last) < 0 ? 1 : 0;
            last = moved;
        }
        if (turns == MinTurns)
            _trembles.Add((_hero.Transform.Position, heading));
        else if (rest == MaxRest && IsBesideOpenWay(_hero.Transform.Position, heading))
            _stops.Add((_hero.Transform.Position, heading));
    }

    private bool IsBesideOpenWay(Vector3 place, Vector3 heading)
    {
        // All in metres.
        const float MaxAside = 3, MaxBack = .6f, Ahead = 1.2f, Step = .3f;
        var side = new Vector3(heading.Z, 0, -heading.X);
        for (float aside = -MaxAside; aside <= MaxAside; aside += Step)
        {
            for (float back = 0; back <= MaxBack; back += Step)
            {
                var corner = place + side * aside - heading * back;
                if (IsOpen(place, corner) && IsOpen(corner, place + side * aside + heading * Ahead))
                    return true;
            }
        }
        return false;
    }

    private bool IsOpen(Vector3 from, Vector3 to)
    {
        const float Step = .1f;
        float length = Vector3.Distance(from, to);
        for (float distance = Step; distance < length; distance += Step)
        {
            if (!IsFree(Vector3.Lerp(from, to, distance / length)))
                return false;
        }
        return IsFree(to);
    }

    private bool IsFree(Vector3 place) => _navigation.Nearest(place, .001f, _hero.Areas) is not null;
}
