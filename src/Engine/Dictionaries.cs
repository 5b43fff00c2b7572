namespace Keepshore.Engine;

/// <summary>What dictionaries lack.</summary>
public static class Dictionaries
{
    /// <summary>Returns the value of a key. If there is none yet, makes it and keeps it.</summary>
    public static TValue GetOrAdd<TKey, TValue>(this Dictionary<TKey, TValue> values, TKey key, Func<TKey, TValue> make) where TKey : notnull
    {
        if (!values.TryGetValue(key, out var value))
            values.Add(key, value = make(key));
        return value;
    }
}
