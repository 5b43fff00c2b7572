namespace Keepshore.Game.Services.Utilities;

/// <summary>Random choices from lists.</summary>
public static class WeightableExtensions
{
    /// <summary>Chooses one of the values, each with a probability in proportion to its weight. Returns null when the sum of the weights is 0.</summary>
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

    /// <summary>
    /// Chooses one of several candidates while they are counted. Called for each of them, it returns whether this one replaces the previous
    /// choice: the nth does so with a probability of 1/n, so that in the end each was equally likely to be chosen.
    /// </summary>
    /// <param name="count">Number of candidates so far; 0 before the first call.</param>
    public static bool TakesNext(this Random random, ref int count) => random.Next(++count) == 0;
}
