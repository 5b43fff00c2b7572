using System.Text.RegularExpressions;
using Keepshore.Game.Data.Config.Sheets;
using Newtonsoft.Json;

namespace Keepshore.Game.Services.Remote;

/// <summary>
/// The texts of the game by key, with a JSON file for each language. A language is read when it is first needed. A text that can't be used is named in
/// the log, and shown in the source language.
/// </summary>
public sealed partial class Words(string folder, Log? log = null)
{
    /// <summary>The language whose texts are shown where another one has none.</summary>
    public const string SourceLanguage = "English";

    private readonly Dictionary<string, IReadOnlyDictionary<string, string>> _languages = [];

    /// <summary>The folder with the texts that are shipped with the game.</summary>
    public static string ShippedFolder => Path.Combine(AppContext.BaseDirectory, "content", "languages");

    public static Words Shipped => new(ShippedFolder);

    /// <summary>Checks that the texts of the source language can be read.</summary>
    /// <exception cref="InvalidDataException">That language is missing or damaged.</exception>
    public void Require()
    {
        string file = FileOf(SourceLanguage);
        if (!File.Exists(file))
            throw new InvalidDataException($"There is no file {file}");
        List<string> faults = [];
        var entries = Read(file, faults);
        if (faults is [var fault, ..])
            throw new InvalidDataException(fault);
        _languages[SourceLanguage] = Use(SourceLanguage, entries, null, faults);
    }

    public string? Find(string language, string key)
        => Of(language).GetValueOrDefault(key) ?? Of(SourceLanguage).GetValueOrDefault(key);

    /// <summary>Returns the texts that a language has itself.</summary>
    public IReadOnlyDictionary<string, string> Of(string language)
    {
        if (_languages.TryGetValue(language, out var texts))
            return texts;
        texts = new Dictionary<string, string>();
        // The name may come from edited settings, so it must not lead to another folder.
        if (Path.GetFileName(language) != language || language.StartsWith('.'))
            log?.Warning($"'{language}' can't be the name of a language");
        else if (File.Exists(FileOf(language)))
        {
            List<string> faults = [];
            var entries = Read(FileOf(language), faults);
            texts = Use(language, entries, language == SourceLanguage ? null : Of(SourceLanguage), faults);
        }
        else if (language.Length > 0)
        {
            var others = Directory.Exists(folder) ? Directory.GetFiles(folder, "*.json").Select(static file => Path.GetFileNameWithoutExtension(file)) : [];
            log?.Warning($"There is no {language}.json in {folder}{Suggestion.For(language, others)}");
        }
        _languages.Add(language, texts);
        return texts;
    }

    private string FileOf(string language) => Path.Combine(folder, language + ".json");

    /// <summary>Returns the texts that can be shown. The log names the others.</summary>
    /// <param name="source">The texts of the source language; null for that language itself.</param>
    /// <param name="faults">What is wrong with the form of the file.</param>
    private Dictionary<string, string> Use(string language, List<Entry> entries, IReadOnlyDictionary<string, string>? source, List<string> faults)
    {
        var limit = new FaultLimit(text => log?.Warning(text));
        foreach (string form in faults)
            limit.Add(language + ".json", form);
        var texts = new Dictionary<string, string>(entries.Count);
        int unreadable = 0;
        foreach (var (key, text, line) in entries)
        {
            string? fault = null;
            if (text.Contains(SheetImporter.ForeignLetter))
                fault = unreadable++ == 0 ? "has letters that are not UTF-8. Save the file with this encoding" : "";
            else if (source is not null && !source.ContainsKey(key))
                fault = $"has a text '{key}', which {SourceLanguage}.json lacks{Suggestion.For(key, source.Keys)}";
            else if (source is not null && text.Length > 0 && ArgumentsOf(text) != ArgumentsOf(source[key]))
                fault = $"'{key}' has other signs in braces than in {SourceLanguage}: '{source[key]}'";
            else if (text.Contains('\\') || text.Contains("/n") && source?[key].Contains('\n') == true)
                fault = $"'{key}' has a sign that players would read. A new line is \\n";
            // An empty text isn't translated yet.
            else if (text.Length > 0 && !texts.TryAdd(key, text))
                fault = $"has '{key}' a second time, which is ignored";
            if (fault is { Length: > 0 })
                limit.Add(language + ".json", $"{language}.json, line {line} {fault}");
        }
        if (unreadable > 1)
            limit.Add(language + ".json", $"{language}.json has such letters in {unreadable} texts");
        limit.End();
        return texts;
    }

    /// <summary>Returns the signs that stand for numbers and names, such as {0}, each once and in order, and braces that stand for nothing.</summary>
    private static string ArgumentsOf(string text)
        => text.Contains('{') || text.Contains('}') ? string.Concat(Argument().Matches(text).Select(static match => match.Value).Distinct().Order()) : "";

    [GeneratedRegex(@"\{\d\}|[{}]")]
    private static partial Regex Argument();

    /// <summary>Returns all texts of a file, and adds what is wrong with its form.</summary>
    private static List<Entry> Read(string file, List<string> faults)
    {
        try
        {
            var entries = new List<Entry>();
            using var reader = File.OpenText(file);
            Parse(reader, entries);
            if (entries.Count == 0)
                faults.Add($"{Path.GetFileName(file)} has no texts");
            return entries;
        }
        catch (JsonException e)
        {
            var entries = ReadLines(file, faults);
            if (faults.Count == 0)
                faults.Add($"{Path.GetFileName(file)}: {e.Message}");
            return entries;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            faults.Add($"{Path.GetFileName(file)} can't be read: {e.Message}");
            return [];
        }
    }

    /// <summary>Reads a file with faults line by line, since each text has a line of its own, so that a forgotten comma costs no other text.</summary>
    private static List<Entry> ReadLines(string file, List<string> faults)
    {
        var entries = new List<Entry>();
        int number = 0, open = 0;
        foreach (string line in File.ReadLines(file).Select(static line => line.Trim()))
        {
            number++;
            if (line is "" or "{" or "}")
                continue;
            if (open > 0)
                faults.Add($"{Path.GetFileName(file)}, line {open} has no comma at its end");
            open = line.EndsWith(',') ? 0 : number;
            try
            {
                var found = new List<Entry>();
                Parse(new StringReader($"{{{line.TrimEnd(',')}}}"), found);
                entries.AddRange(found.Select(entry => entry with { Line = number }));
            }
            catch (JsonException)
            {
                faults.Add($"{Path.GetFileName(file)}, line {number} should look like \"key\": \"text\", with \\\" for a quotation mark inside the text");
            }
        }
        return entries;
    }

    private static void Parse(TextReader text, List<Entry> entries)
    {
        // A serializer would take longer to prepare than the whole file to read, and the game needs its texts at once.
        using var reader = new JsonTextReader(text);
        while (reader.Read())
        {
            if (reader.TokenType == JsonToken.PropertyName)
                entries.Add(new Entry((string)reader.Value!, reader.ReadAsString() ?? "", reader.LineNumber));
        }
    }

    private readonly record struct Entry(string Key, string Text, int Line);
}
