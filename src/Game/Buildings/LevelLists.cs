namespace Keepshore.Game.Buildings;

/// <summary>Reads lists that have one entry for each level of a building.</summary>
public static class LevelLists
{
    /// <summary>
    /// Returns the entry for a building's level. The last entry also applies to all higher levels; a building that is not built has none.
    /// </summary>
    public static T? AtLevel<T>(this IReadOnlyList<T> levels, int level) => level > 0 && levels.Count > 0 ? levels[Math.Min(level, levels.Count) - 1] : default;
}
