using Newtonsoft.Json;

namespace Keepshore.Game.Services.Remote;

/// <summary>The texts of the game by key, with one JSON file per language. A language is read when it is first needed.</summary>
public sealed class Words(string folder)
{
    /// <summary>The language whose texts are shown where another one has none.</summary>
    public const string SourceLanguage = "English";

    private readonly Dictionary<string, IReadOnlyDictionary<string, string>> _languages = [];

    /// <summary>The texts that are shipped with the game.</summary>
    public static Words Shipped => new(Path.Combine(AppContext.BaseDirectory, "content", "languages"));

    /// <summary>Checks that the texts of the source language can be read.</summary>
    /// <exception cref="InvalidDataException">That language is missing or damaged.</exception>
    public void Require()
    {
        if (Of(SourceLanguage).Count == 0)
            throw new InvalidDataException($"The texts in {folder} are missing or damaged");
    }

    public string? Find(string language, string key)
        => Of(language).GetValueOrDefault(key) ?? Of(SourceLanguage).GetValueOrDefault(key);

    private IReadOnlyDictionary<string, string> Of(string language)
    {
        if (_languages.TryGetValue(language, out var texts))
            return texts;
        string file = Path.Combine(folder, language + ".json");
        // The name may come from edited settings, so it must not lead to another folder.
        texts = language.All(char.IsAsciiLetter) && File.Exists(file) ? Read(file) : [];
        _languages.Add(language, texts);
        return texts;
    }

    /// <summary>Returns the texts of a file; none if it is damaged, so that the source language is shown instead.</summary>
    private static Dictionary<string, string> Read(string file)
    {
        try
        {
            // A serializer would take longer to prepare than the whole file to read, and the game needs its texts at once.
            using var reader = new JsonTextReader(File.OpenText(file));
            var texts = new Dictionary<string, string>();
            while (reader.Read())
            {
                if (reader.TokenType == JsonToken.PropertyName)
                    texts[(string)reader.Value!] = reader.ReadAsString() ?? "";
            }
            return texts;
        }
        catch (JsonException)
        {
            return [];
        }
    }
}
