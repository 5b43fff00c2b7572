using Keepshore.Desktop.Canvases;
using Xunit;

namespace Keepshore.Desktop.Tests.Canvases;

public sealed class FontTests
{
    /// <summary>Looking for the letter in other fonts must not change the size of the game's own one.</summary>
    [Fact]
    public void ALetterThatNoFontHasIsNamedAndChangesNoOther()
    {
        const string Unknown = "\U000F1234";
        using var fonts = new Fonts();
        float width = fonts.Width("", 20, "ab");
        Assert.True(fonts.Width("", 20, $"a{Unknown}b") > width);
        Assert.Equal(width, fonts.Width("", 20, "ab"));
        Assert.Equal(Unknown, fonts.MissingLetters);
        Assert.Equal(3, fonts.Take("", 20, $"a{Unknown}", out var font));
        Assert.Equal(20, font.Size);
    }
}
