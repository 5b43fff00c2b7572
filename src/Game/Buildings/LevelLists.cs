namespace Keepshore.Game.Buildings;

public static class LevelLists
{
    /// <summary>What a list says for a level of a building; its last entry holds for all levels above. Nothing for what is not built.</summary>
    public static T? AtLevel<T>(this IReadOnlyList<T> levels, int level) => level > 0 && levels.Count > 0 ? levels[Math.Min(level, levels.Count) - 1] : default;
}
