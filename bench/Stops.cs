/*
 * Surveys walks in three prepared towns and on each island of Journeys, and prints how often the
 * hero gets stuck and where. The first Measure begins a new game for each place, the second lets
 * it settle and measures it by key and by finger, and the third runs the WalkSurvey and prints its
 * result.
 */
using Keepshore.Engine.Navigation;
using Keepshore.Playtest.Harness;
using Keepshore.Playtest.Players;

namespace Keepshore.Bench;

/// <summary>Counts the walks on which the hero stops dead beside an open way or trembles, and lists the worst places.</summary>
internal static class Stops
{
    /// <summary>Number of places that are listed for a level.</summary>
    private const int Listed = 8;

    private static readonly (string Name, PreparedGame Stage)[] Towns =
        [("early town", PreparedGame.FirstIsland), ("second chapter", PreparedGame.SecondChapter), ("late town", PreparedGame.LateGame)];

    public static void Measure()
    {
        foreach (var (name, stage) in Towns)
        {
            using var game = stage.Begin(new MemoryFileStore());
            Measure(name, game);
        }
        for (int island = 1; island <= Journeys.Islands; island++)
        {
            // The fixed seed keeps the choice of island the only difference between these games.
            using var game = Journeys.Land(island, seed: 1);
            Measure($"island {island}", game);
        }
    }

    private static void Measure(string name, WindowlessGame game)
    {
        // Waits until everything has its place.
        game.Player.Wait(3);
        Measure($"{name}, by key", game, isByKey: true);
        Measure($"{name}, by finger", game, isByKey: false);
    }

    private static void Measure(string name, WindowlessGame game, bool isByKey)
    {
        var survey = new WalkSurvey(game.Loop.Navigation, game.Player.Hero.Require<Agent>(), spacing: 1.5f, headings: 16, isByKey);
        // The cast comes before the division, which would otherwise cut the share to a whole
        // number: 5 stops on 400 walks give 1.25 %.
        float share = (float)survey.Stops.Count / survey.Walks;
        Console.WriteLine($"{name}: {survey.Walks} walks, {survey.Stops.Count} stops beside an open way ({share:0.00%}), {survey.Trembles.Count} with "
            + "trembling");
        var obstacles = game.Loop.Scene.FindAll<Obstacle>();
        // Rounding puts stops around the same whole coordinates into one place: 3.4, 7.8 and 2.9,
        // 8.2 both fall to 3, 8.
        var places = survey.Stops.Concat(survey.Trembles).GroupBy(static stop => (MathF.Round(stop.Place.X), MathF.Round(stop.Place.Z)));
        foreach (var stops in places.OrderByDescending(static stops => stops.Count()).Take(Listed))
        {
            // Place and heading are those of the first stop in the group, not an average.
            var (place, heading) = stops.First();
            // The place is moved to the height of each obstacle's centre, so that a difference in
            // height doesn't make an obstacle seem farther away.
            var nearest = obstacles.MinBy(item => item.Placed.Distance(place with { Y = item.Placed.Centre.Y }))!.Object;
            string obstacle = $"{nearest.Parent?.Parent?.Name}.{nearest.Parent?.Name}.{nearest.Name}";
            // Measured from the Z axis towards the X axis: a heading along Z gives 0°, one along X
            // gives 90°.
            float angle = float.RadiansToDegrees(MathF.Atan2(heading.X, heading.Z));
            Console.WriteLine($"  {stops.Count(),4} at {place.X:0.0}, {place.Z:0.0}, the first towards {angle:0}°, near {obstacle}");
        }
    }
}
