using System.Collections.Concurrent;
using System.Numerics;

namespace Keepshore.Engine.Navigation;

/// <summary>
/// The outlines of the ground on which people walk, in world coordinates. They never change, so a territory that several levels or several
/// stays in a level share is measured only once.
/// </summary>
public sealed class Territory(params IReadOnlyList<Land> lands)
{
    private readonly ConcurrentDictionary<uint, LandGrid> _grids = new();

    /// <summary>Lakes, which are cut out of all lands.</summary>
    public IReadOnlyList<Outline> Holes { get; init; } = [];

    /// <summary>
    /// Returns the distance from a place to the shore in metres, negative on land. The lands reach up to the shore where it runs outside their outlines,
    /// as in the soft corner between two of them.
    /// </summary>
    public Func<Vector2, float>? Shore { get; init; }

    /// <summary>Returns the distances to the edges of the lands that belong to one of some areas. Any thread may call it.</summary>
    internal LandGrid Measure(uint areas) => _grids.GetOrAdd(areas, Survey);

    private LandGrid Survey(uint areas)
    {
        var min = new Vector2(float.MaxValue);
        var max = new Vector2(float.MinValue);
        foreach (var point in lands.SelectMany(static land => land.Outline.Points))
        {
            min = Vector2.Min(min, point);
            max = Vector2.Max(max, point);
        }
        var grid = new LandGrid(min, max);
        var survey = new LandSurvey(grid);
        foreach (var land in lands.Where(land => (land.Areas & areas) != 0))
            survey.Add(land.Outline.Points);
        if (Shore is not null)
            survey.Widen(Shore);
        foreach (var hole in Holes)
            survey.Cut(hole.Points);
        return grid;
    }
}

/// <summary>
/// A piece of ground and the areas to which it belongs, one bit for each. Agents can walk from one land to another where these overlap by at least a
/// metre.
/// </summary>
public sealed record Land(Outline Outline, uint Areas = Ground.AllAreas);
