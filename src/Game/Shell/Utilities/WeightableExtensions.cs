namespace Keepshore.Game.Shell.Utilities;

/// <summary>Choice by chance among things of different weight.</summary>
public static class WeightableExtensions
{
    /// <summary>Each is as likely as its share of all weights; none when they weigh nothing together.</summary>
    public static T? GetRandomByWeight<T>(this IReadOnlyList<T> values, Func<T, int> weightGetter, Random random) where T : class
    {
        int sum = values.Sum(weightGetter);
        if (sum <= 0)
            return null;
        int drawn = random.Next(sum);
        foreach (var value in values)
        {
            drawn -= weightGetter(value);
            if (drawn < 0)
                return value;
        }
        return null;
    }
}
