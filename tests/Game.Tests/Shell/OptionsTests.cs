/*
 * Checks how Options.Parse turns a command line into settings: one test reads valid arguments, and
 * the other two expect a FormatException whose message tells the player what to correct.
 */
using Xunit;

namespace Keepshore.Game.Tests.Shell;

public sealed class OptionsTests
{
    [Fact]
    public void OptionsAreReadInAnyOrder()
    {
        // The -5 after --seed is taken as its value although it starts with a dash.
        var options = Options.Parse(["--debug", "--size", "800x600", "--seed", "-5", "--data", "here", "--frames", "9", "--help"]);
        Assert.Equal((true, 800, 600, -5, "here", 9, true),
            (options.IsDebug, options.Width, options.Height, options.Seed, options.Data, options.Frames, options.IsHelp));
    }

    [Fact]
    public void AnUnknownLevelBringsTheNamesOfAll()
    {
        // --debug has to be present here, because --level without it is refused with another
        // message.
        string message = Assert.Throws<FormatException>(static () => Options.Parse(["--debug", "--level", "mossfen"])).Message;
        Assert.StartsWith("Unknown level mossfen. These exist: ", message);
        Assert.Contains("island_mossfen", message);
    }

    /// <summary>
    /// The words are split at spaces, so "--data --debug" arrives as two arguments, and the second
    /// is not accepted as a folder.
    /// </summary>
    [Theory]
    [InlineData("--data --debug", "--data needs a folder")]
    [InlineData("--data", "--data needs a folder")]
    [InlineData("--size 12", "--size needs a size from 64x64 to 16384x16384, such as 1280x720")]
    [InlineData("--seed many", "--seed needs a whole number")]
    [InlineData("--frames 0", "--frames needs a whole number above 0")]
    [InlineData("--level ui_develop", "--remote, --set and --level need --debug, which plays on a copy of the save")]
    [InlineData("--speed 3", "Unknown option --speed")]
    [InlineData("here", "Unknown option here")]
    public void InvalidOptionsAreReported(string words, string expected)
        => Assert.Equal(expected, Assert.Throws<FormatException>(() => Options.Parse(words.Split(' '))).Message);
}
