/*
 * Tests what Fonts does with letters that the game's own font lacks, and what it tells the log
 * about a folder of extra fonts. The first test compares widths before and after such a letter;
 * the second fills a temporary folder and compares the messages.
 */
using Keepshore.Desktop.Canvases;
using Keepshore.Engine.Logging;
using R3;
using Xunit;

namespace Keepshore.Desktop.Tests.Canvases;

public sealed class FontTests
{
    /// <summary>Looking for the letter in other fonts must not change the size of the game's own one.</summary>
    [Fact]
    public void ALetterThatNoFontHasIsNamedAndChangesNoOther()
    {
        // A character for private use, to which Unicode gives no letter. It takes two chars in a
        // string.
        const string Unknown = "\U000F1234";
        using var fonts = new Fonts();
        float width = fonts.Width("", 20, "ab");
        Assert.True(fonts.Width("", 20, $"a{Unknown}b") > width);
        Assert.Equal(width, fonts.Width("", 20, "ab"));
        Assert.Equal(Unknown, fonts.MissingLetters);
        // One char for "a" and two for the unknown letter: the whole text is taken in one run.
        Assert.Equal(3, fonts.Take("", 20, $"a{Unknown}", out var font));
        Assert.Equal(20, font.Size);
    }

    /// <summary>Beside each free font lies its licence, which has to be shipped with it.</summary>
    [Fact]
    public void TheLogTellsWhichFontsOfTranslatorsAreUsed()
    {
        var folder = Directory.CreateTempSubdirectory();
        File.WriteAllText(Path.Combine(folder.FullName, "OFL.txt"), "A licence");
        File.WriteAllText(Path.Combine(folder.FullName, "Broken.ttf"), "No font");
        File.Copy(Path.Combine(AppContext.BaseDirectory, "fonts", "OpenSans-ExtraBold.ttf"), Path.Combine(folder.FullName, "Good.ttf"));
        var log = new Log();
        var messages = new List<string>();
        log.Entries.Subscribe(entry => messages.Add(entry.Text));
        // Log is set after the constructor has run, so the message about Broken.ttf has to come
        // later than that.
        using (var fonts = new Fonts(folder.FullName) { Log = log })
        {
            Assert.True(fonts.Width("", 20, "\u3042\U000F1234") > 0);
            fonts.Prefer("Good");
            fonts.Prefer("Missing");
        }
        // Demands exactly these three messages in this order, so the licence must cause none.
        Assert.Collection(messages, static text => Assert.Contains("Broken.ttf", text),
            static text => Assert.Equal("[LocalizationSetter] TryOverrideFont apply fontAssetName = Good", text),
            static text => Assert.Contains("no font Missing", text));
        // Comes after the fonts are disposed, as Windows doesn't delete files that are still open.
        folder.Delete(recursive: true);
    }
}
