using Newtonsoft.Json;

namespace Keepshore.Game.Shell.Remote;

/// <summary>The texts of the game by key, one JSON file a language. A language is read when its first text is wanted.</summary>
public sealed class Words(string folder)
{
    /// <summary>The language in which texts are written first; it fills the gaps of the others.</summary>
    public const string Source = "English";

    private readonly Dictionary<string, IReadOnlyDictionary<string, string>> _languages = [];

    /// <summary>Those that are shipped with the game.</summary>
    public static Words Shipped => new(Path.Combine(AppContext.BaseDirectory, "content", "languages"));

    public string? Find(string language, string key)
        => Of(language).GetValueOrDefault(key) ?? Of(Source).GetValueOrDefault(key);

    private IReadOnlyDictionary<string, string> Of(string language)
    {
        if (_languages.TryGetValue(language, out var texts))
            return texts;
        // The name may come from edited settings: it is compared with those of the files here, and never becomes part of a path.
        string? file = Directory.EnumerateFiles(folder, "*.json").FirstOrDefault(file => Path.GetFileNameWithoutExtension(file) == language);
        texts = file is null ? [] : JsonConvert.DeserializeObject<Dictionary<string, string>>(File.ReadAllText(file)) ?? [];
        _languages.Add(language, texts);
        return texts;
    }
}
