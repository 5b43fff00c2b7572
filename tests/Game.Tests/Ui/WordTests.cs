using System.Text.RegularExpressions;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Services.Remote;
using Keepshore.Game.Tests.Data.Config;
using Newtonsoft.Json;
using Xunit;

namespace Keepshore.Game.Tests.Ui;

/// <summary>The language files beside the program.</summary>
public sealed partial class WordTests
{
    private static readonly string Folder = Path.Combine(AppContext.BaseDirectory, "content", "languages");

    private readonly GameConfig _config = new ShippedConfig().Config;

    [Fact]
    public void EveryLanguageHasAllTextsWithTheSameArguments()
    {
        var source = Read(Words.SourceLanguage);
        Assert.Equal(Directory.EnumerateFiles(Folder).Select(Path.GetFileNameWithoutExtension).Order(), _config.GetAvailableLanguages().Order());
        foreach (string language in _config.GetAvailableLanguages())
        {
            var words = Read(language);
            Assert.Equal(source.Keys.Order(), words.Keys.Order());
            Assert.NotEqual("", _config.GetLanguageTitle(language));
            Assert.Matches("^1.234.5$", words["number_example"]);
            foreach (var (key, text) in words)
                Assert.True(Arguments(text) == Arguments(source[key]) && text.Trim().Length > 0, $"{language}: {key}");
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
        Assert.NotEqual(words.Find(Words.SourceLanguage, "general_free"), words.Find("German", "general_free"));
        Assert.Equal(words.Find(Words.SourceLanguage, "general_free"), words.Find("../languages/German", "general_free"));
    }

    /// <summary>Without the source language, the game refuses to start.</summary>
    [Fact]
    public void ADamagedLanguageIsReplacedByTheSourceLanguage()
    {
        var folder = Directory.CreateTempSubdirectory();
        File.WriteAllText(Path.Combine(folder.FullName, "German.json"), "{\"general_ok\": \"G");
        Assert.Throws<InvalidDataException>(() => new Words(folder.FullName).Require());

        File.WriteAllText(Path.Combine(folder.FullName, Words.SourceLanguage + ".json"), "{\"general_ok\": \"OK\"}");
        var words = new Words(folder.FullName);
        words.Require();
        Assert.Equal("OK", words.Find("German", "general_ok"));
        folder.Delete(recursive: true);
    }

    private static Dictionary<string, string> Read(string language)
        => JsonConvert.DeserializeObject<Dictionary<string, string>>(File.ReadAllText(Path.Combine(Folder, language + ".json")))!;

    private static string Arguments(string text) => string.Concat(Argument().Matches(text).Select(static match => match.Value).Order());

    [GeneratedRegex(@"\{\d\}")]
    private static partial Regex Argument();
}
