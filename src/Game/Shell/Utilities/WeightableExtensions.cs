namespace Keepshore.Game.Shell.Utilities;

/// <summary>Random choice by weight.</summary>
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
}
