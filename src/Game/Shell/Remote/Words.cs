using Newtonsoft.Json;

namespace Keepshore.Game.Shell.Remote;

/// <summary>The texts of the game by key, with one JSON file per language. A language is read when it is first needed.</summary>
public sealed class Words(string folder)
{
    /// <summary>The language whose texts are shown where another one has none.</summary>
    public const string SourceLanguage = "English";

    private readonly Dictionary<string, IReadOnlyDictionary<string, string>> _languages = [];

    /// <summary>The texts that are shipped with the game.</summary>
    public static Words Shipped => new(Path.Combine(AppContext.BaseDirectory, "content", "languages"));

    public string? Find(string language, string key)
        => Of(language).GetValueOrDefault(key) ?? Of(SourceLanguage).GetValueOrDefault(key);

    private IReadOnlyDictionary<string, string> Of(string language)
    {
        if (_languages.TryGetValue(language, out var texts))
            return texts;
        // The name may come from edited settings. It is only compared with the existing files, and never becomes part of a path.
        string? file = Directory.EnumerateFiles(folder, "*.json").FirstOrDefault(file => Path.GetFileNameWithoutExtension(file) == language);
        texts = file is null ? [] : JsonConvert.DeserializeObject<Dictionary<string, string>>(File.ReadAllText(file)) ?? [];
        _languages.Add(language, texts);
        return texts;
    }
}
