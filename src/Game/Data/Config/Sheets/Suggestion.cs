namespace Keepshore.Game.Data.Config.Sheets;

/// <summary>Finds the name that somebody has probably meant.</summary>
public static class Suggestion
{
    /// <summary>Returns the end of a message about an unknown name: a question with the most similar name, or nothing if none is similar.</summary>
    public static string For(string wrong, IEnumerable<string> names)
    {
        string? nearest = names.MinBy(name => Distance(wrong.ToLowerInvariant(), name.ToLowerInvariant()));
        return nearest is not null && Distance(wrong.ToLowerInvariant(), nearest.ToLowerInvariant()) <= Math.Max(2, wrong.Length / 3)
            ? $"; did you mean {nearest}?" : "";
    }

    /// <summary>Returns how many letters have to be added, removed or replaced to turn one text into the other.</summary>
    private static int Distance(string from, string to)
    {
        int[] row = [.. Enumerable.Range(0, to.Length + 1)];
        for (int i = 0; i < from.Length; i++)
        {
            int diagonal = row[0]++;
            for (int k = 0; k < to.Length; k++)
            {
                int replaced = diagonal + (from[i] == to[k] ? 0 : 1);
                diagonal = row[k + 1];
                row[k + 1] = Math.Min(replaced, Math.Min(row[k], diagonal) + 1);
            }
        }
        return row[^1];
    }
}
