namespace Keepshore.Game.Data.Config.Sheets;

/// <summary>
/// Marks what is said about tables only as advice, because it is a guess or harms nobody. Everything else that is said about them is a fault: the game leaves
/// something out or lacks it, or a player can't go on. Only faults keep new tables out.
/// </summary>
public static class Advice
{
    private const string Mark = " (advice)";

    public static string Of(string text) => text + Mark;

    public static bool Is(string line) => line.EndsWith(Mark, StringComparison.Ordinal);
}
