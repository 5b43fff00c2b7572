namespace Keepshore.Engine.Assets;

/// <summary>The road from the rules to the content: everything with a name is found under its path, as one shared object.</summary>
public sealed class AssetStore
{
    private readonly Dictionary<string, object> _assets = [];
    private readonly List<(string Path, object Asset)> _inOrder = [];

    public void Add(string path, object asset)
    {
        if (!_assets.TryAdd(path, asset))
            throw new ArgumentException($"There already is an asset at {path}");
        _inOrder.Add((path, asset));
    }

    /// <summary>None when the path is empty or holds something else.</summary>
    public T? Load<T>(string path) where T : class => _assets.GetValueOrDefault(path) as T;

    /// <summary>Everything of this kind below a folder, in the order in which it was added.</summary>
    public IReadOnlyList<T> LoadAll<T>(string folder) where T : class
    {
        string prefix = folder + "/";
        return [.. _inOrder.Where(entry => entry.Path.StartsWith(prefix, StringComparison.Ordinal)).Select(entry => entry.Asset).OfType<T>()];
    }

    /// <summary>The names of what lies in a folder, in the order in which it was added.</summary>
    public IReadOnlyList<string> NamesIn(string folder)
    {
        string prefix = folder + "/";
        return [.. _inOrder.Where(entry => entry.Path.StartsWith(prefix, StringComparison.Ordinal)).Select(entry => entry.Path[prefix.Length..])];
    }
}
