/*
 * Checks how a label breaks, splits and shrinks text, and when it reports overflow. Each test puts
 * a label into a box on the stage's canvas first, as the results depend on the size of that box.
 */
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Solids;
using Xunit;

namespace Keepshore.Engine.Tests.Canvases;

public sealed class LabelTests
{
    private readonly Stage _stage = new();

    /// <summary>Texts of size 20 in a rect of 240 × 100, which holds four lines of 20 letters. Centred lines are made about equally long.</summary>
    [Theory]
    [InlineData("one line", "one line@20")]
    [InlineData("two\nlines", "two@20|lines@20")]
    [InlineData("breaks between words that fit", "breaks between@20|words that fit@20")]
    [InlineData("a <color=#ff0000>red</color> word", "a @20|red@20 red| word@20")]
    [InlineData("<size=25>big</size> small", "big@25| small@20")]
    [InlineData("5 < 6 <b> <size=x>", "5 < 6 <b> <size=x>@20")]
    [InlineData("one single word which is muchlongerthantheline", "one single word which@19|is@19|muchlongerthantheline@19")]
    [InlineData("木を十本あつめて、橋のそばの小さな家をたててください。", "木を十本あつめて、橋のそばの@20|小さな家をたててください。@20")]
    public void TextIsBrokenIntoRuns(string text, string runs)
    {
        var label = new Label(text, 20);
        _stage.Canvas.Add(Stage.Box("Label", 0, 0, 240, 100, label));

        // Line breaks and colour changes both show up as "|", and sizes are rounded. The 21
        // letters of "muchlongerthantheline" need 252 units at size 20, but 239.4 at 19.
        Assert.Equal(runs, string.Join('|', label.Runs.Select(run => $"{run.Text}@{run.Size:0}{(run.Colour == new Colour(0xff0000) ? " red" : "")}")));
    }

    [Fact]
    public void TextThatFitsAtNoSizeOverflows()
    {
        var label = new Label("too long for so small a place", 20) { Wraps = false };
        _stage.Canvas.Add(Stage.Box("Label", 0, 0, 100, 30, label));

        Assert.True(label.Overflows);
        // Nine letters take 108 units at size 20, so they fit into 100 only because the label
        // shrinks them.
        label.Text = "fits well";
        Assert.False(label.Overflows);
    }
}
