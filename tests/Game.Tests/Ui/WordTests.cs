/*
 * Checks the shipped language files and how Words copes with damaged ones. Open builds a Words
 * over a folder and collects what it logs, so a test can compare both the texts and the reported
 * faults. Damaged files are written to a temporary folder, where a broken translation falls back
 * to the source language text by text, while a broken source language makes Require throw.
 */
using Keepshore.Engine.Logging;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Services.Remote;
using Keepshore.Game.Tests.Data.Config;
using R3;
using Xunit;

namespace Keepshore.Game.Tests.Ui;

/// <summary>The language files beside the program.</summary>
public sealed class WordTests
{
    private readonly GameConfig _config = new ShippedConfig().Config;

    [Fact]
    public void EveryLanguageHasAllTextsWithTheSameArguments()
    {
        var (words, faults) = Open(Words.ShippedFolder);
        // Both sides are sorted, since the file system guarantees no order. A file without a
        // language in the config fails as much as a language without a file.
        Assert.Equal(Directory.EnumerateFiles(Words.ShippedFolder).Select(Path.GetFileNameWithoutExtension).Order(), _config.GetAvailableLanguages().Order());
        foreach (string language in _config.GetAvailableLanguages())
        {
            var texts = words.Of(language);
            // The list keeps growing as Words logs, so it is checked again after each language has
            // been read.
            Assert.Empty(faults);
            // Finds only keys that the translation lacks. Each becomes a message, so a failure
            // names the language and the key.
            Assert.Empty(words.Of(Words.SourceLanguage).Keys.Except(texts.Keys).Select(key => $"{language}: {key} isn't translated"));
            Assert.NotEqual("", _config.GetLanguageTitle(language));
            // The dots match any character, so each language may choose its separators: "1,234.5"
            // and "1.234,5" both pass.
            Assert.Matches("^1.234.5$", texts["number_example"]);
            Assert.All(texts, static text => Assert.NotEqual("", text.Value.Trim()));
        }
    }

    [Theory]
    [InlineData("de_AT.UTF-8", "German")]
    [InlineData("ja", "Japanese")]
    [InlineData("zh-Hans-CN", "ChineseSimplified")]
    [InlineData("zh_TW.UTF-8", "ChineseTraditional")]
    [InlineData("C", "English")]
    public void ASystemsCodeNamesItsLanguage(string code, string language) => Assert.Equal(language, SystemLanguage.NameOf(code));

    /// <summary>The language's name comes from the preferences, which the player can edit.</summary>
    [Fact]
    public void ALanguageNameIsNotUsedAsAPath()
    {
        var words = Words.Shipped;
        // Makes sure that the two texts differ. Otherwise the next check would pass even if the
        // German file were read through the path.
        Assert.NotEqual(words.Find(Words.SourceLanguage, "general_free"), words.Find("German", "general_free"));
        Assert.Equal(words.Find(Words.SourceLanguage, "general_free"), words.Find("../languages/German", "general_free"));
    }

    /// <summary>Only what is wrong is shown in the source language, and the translator reads where it stands.</summary>
    [Theory]
    [InlineData("{\n\"a\": \"A\"\n\"b\": \"B {0}\",\n\"c\": \"C\"\n}", "A B {0} C", "German.json, line 2 has no comma at its end")]
    [InlineData("{\n\"a\": \"A\",\n\"b\": \"\"B\" {0}\",\n\"c\": \"C\"\n}", "A b {0} C", "German.json, line 3 should look like")]
    [InlineData("{\n\"a\": \"A\",\n\"b\": \"B {1}\",\n\"c\": \"\"\n}", "A b {0} c", "German.json, line 3 'b' has other signs in braces")]
    [InlineData("{\n\"a\": \"A\",\n\"a\": \"B\",\n\"cc\": \"C\"\n}", "A b {0} c", "German.json, line 3 has 'a' a second time",
        "German.json, line 4 has a text 'cc', which English.json lacks; did you mean c?")]
    [InlineData("{\n\"a\": \"A\\\\nA\",\n\"b\": \"B {0}\"\n}", "a B {0} c", "German.json, line 2 'a' has a sign that players would read. A new line is \\n")]
    [InlineData("{\n\"a\": \"\uFFFD\",\n\"b\": \"B {0}\"\n}", "a B {0} c", "German.json, line 2 has letters that are not UTF-8")]
    [InlineData("{\"a\": \"G", "a b {0} c", "German.json, line 1 should look like")]
    [InlineData("", "a b {0} c", "German.json has no texts")]
    [InlineData(null, "a b {0} c", "There is no German.json")]
    public void AWrongTextIsNamedAndReplacedByThatOfTheSourceLanguage(string? german, string shown, params string[] named)
    {
        using var folder = new Folder();
        // The source texts are in lower case and the German ones in upper case, so the shown
        // string tells where each came from: "A b {0} c" took only the first from German.
        folder.Write(Words.SourceLanguage, "{\"a\": \"a\", \"b\": \"b {0}\", \"c\": \"c\"}");
        if (german is not null)
            folder.Write("German", german);
        var (words, faults) = Open(folder.Path);
        // Must not throw, because the source language is complete, whatever state the German file
        // is in.
        words.Require();
        Assert.Equal(shown, $"{words.Find("German", "a")} {words.Find("German", "b")} {words.Find("German", "c")}");
        // The exact count rules out extra messages. Texts that are merely missing add none: the
        // case with 'a' twice also lacks b and c, but names just two faults.
        Assert.Equal(named.Length, faults.Count);
        // Faults are expected in the order of the file's lines. Comparing only the start leaves
        // the rest of a message free.
        Assert.All(named, (start, i) => Assert.StartsWith(start, faults[i]));
    }

    /// <summary>The source language has every text, so the game refuses to start without a part of it.</summary>
    [Fact]
    public void ADamagedSourceLanguageEndsTheStartWithItsLine()
    {
        using var folder = new Folder();
        // Open runs before Throws gets the method, so creating Words over an empty folder has to
        // succeed and only Require may fail.
        Assert.Contains("English.json", Assert.Throws<InvalidDataException>(Open(folder.Path).Words.Require).Message);
        folder.Write(Words.SourceLanguage, "{\n\"a\": \"A\"\n\"b\": \"B\"\n}");
        // The same missing comma in a translation is only logged and the text still used, but here
        // it is fatal.
        Assert.Equal("English.json, line 2 has no comma at its end", Assert.Throws<InvalidDataException>(Open(folder.Path).Words.Require).Message);
    }

    private static (Words Words, List<string> Faults) Open(string folder)
    {
        var log = new Log();
        List<string> faults = [];
        // Subscribed before Words is created, so faults logged during its construction are caught
        // too.
        log.Entries.Subscribe(entry => faults.Add(entry.Text));
        return (new Words(folder, log), faults);
    }

    /// <summary>A folder of languages that is deleted in the end.</summary>
    private sealed class Folder : IDisposable
    {
        public string Path { get; } = Directory.CreateTempSubdirectory().FullName;

        /// <summary>
        /// The namespace is written out because Path alone means the property of this class.
        /// </summary>
        public void Write(string language, string text) => File.WriteAllText(System.IO.Path.Combine(Path, language + ".json"), text);

        public void Dispose() => Directory.Delete(Path, recursive: true);
    }
}
