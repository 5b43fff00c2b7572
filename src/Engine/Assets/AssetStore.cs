namespace Keepshore.Engine.Assets;

/// <summary>Gives the game's code access to its content. Every asset is one shared object, found by its path.</summary>
public sealed class AssetStore
{
    private readonly Dictionary<string, object> _assets = [];
    private readonly List<(string Path, object Asset)> _inOrder = [];

    public void Add(string path, object asset)
    {
        if (!_assets.TryAdd(path, asset))
            throw new ArgumentException($"There is already an asset at {path}");
        _inOrder.Add((path, asset));
    }

    /// <summary>Returns the asset at a path, or null if there is none of this type.</summary>
    public T? Load<T>(string path) where T : class => _assets.GetValueOrDefault(path) as T;

    /// <summary>Returns the asset at a path, which has to exist.</summary>
    public T Require<T>(string path) where T : class => Load<T>(path) ?? throw new InvalidOperationException(
        $"There is no {typeof(T).Name} at {path}, but {(_assets.TryGetValue(path, out object? other) ? $"a {other.GetType().Name}" : "nothing")}");

    /// <summary>Returns all assets of this type below a folder, in the order in which they were added.</summary>
    public IReadOnlyList<T> LoadAll<T>(string folder) where T : class
    {
        string prefix = folder + "/";
        return [.. _inOrder.Where(entry => entry.Path.StartsWith(prefix, StringComparison.Ordinal)).Select(entry => entry.Asset).OfType<T>()];
    }

    /// <summary>Returns the paths of all assets below a folder, relative to it, in the order in which they were added.</summary>
    public IReadOnlyList<string> NamesIn(string folder)
    {
        string prefix = folder + "/";
        return [.. _inOrder.Where(entry => entry.Path.StartsWith(prefix, StringComparison.Ordinal)).Select(entry => entry.Path[prefix.Length..])];
    }
}
