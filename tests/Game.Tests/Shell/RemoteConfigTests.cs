/*
 * Checks how settings and tables from a JSON file reach GameConfig, and that language and premium
 * state outlast a restart. StartWith stores the text among the fixture's files, restarts the game
 * and waits for the arrival, so the file is there before the game that reads it begins. Config
 * fetches the object at each use, so a check after a restart sees the running game's values.
 */
using System.Text;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Shell;
using Keepshore.Game.Shell.Remote;
using Keepshore.Game.Shell.Scenes;
using Newtonsoft.Json.Linq;
using Xunit;

namespace Keepshore.Game.Tests.Shell;

public sealed class RemoteConfigTests : IDisposable
{
    private readonly GameFixture _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void AFileInThePlayersFolderTunesTheGame()
    {
        // game_data is a string that itself holds JSON, a list of rows with Key and Value. The
        // values are text too: "17" has to arrive as a number and "no" as false.
        const string Rows = """
            [{"Key":"playerStackMaxHeight","Value":"17"},{"Key":"qualityShadowsEnabledAndroid","Value":"no"},{"Key":"qualityFPSMaxAndroid","Value":"30"}]
            """;
        StartWith(new JObject { ["game_settings"] = new JObject { ["camera_preset"] = 1, ["game_data"] = Rows } }.ToString());
        Assert.Equal((true, 17, 1), (Config.useRemoteConfig, Config.playerStackMaxHeight, Config.defaultCameraPreset));
        Assert.Equal((false, 30), (_game.Loop.Quality.HasShadows, _game.Loop.Quality.FrameRate));
    }

    [Fact]
    public void TablesFromOutsideAreTakenOverOnceInARun()
    {
        const string Rows = """[{"Key":"playerStackMaxHeight","Value":"17"}]""";
        StartWith(new JObject { ["game_settings"] = new JObject { ["game_data"] = Rows } }.ToString());
        // The 3 is a marker: if loading a level applied the table again, the value would be 17
        // once more.
        Config.playerStackMaxHeight = 3;
        _game.Get<ISceneController>().LoadGameLevel();
        _game.Arrive();
        Assert.Equal(3, Config.playerStackMaxHeight);
    }

    /// <summary>
    /// The rows cover text that is no JSON, a list as root, a missing section, a section of the
    /// wrong type and a number too large for 64 bits.
    /// </summary>
    [Theory]
    [InlineData("no json")]
    [InlineData("[1]")]
    [InlineData("{}")]
    [InlineData("""{"game_settings":"text"}""")]
    [InlineData("""{"game_settings":{"camera_preset":99999999999999999999999999}}""")]
    public void ABrokenFileChangesNothing(string text)
    {
        int before = Config.playerStackMaxHeight;
        StartWith(text);
        // The camera preset is 2 as long as no usable file changes it.
        Assert.Equal((false, before, 2), (Config.useRemoteConfig, Config.playerStackMaxHeight, Config.defaultCameraPreset));
    }

    [Theory]
    [InlineData("buildings_data", """[{"Id":"Castle","PricesBuild":[null]}]""")]
    [InlineData("buildings_upgrade_data", """[{"Id":"CastleUpgradeData","ResourceLevels":{"2":null}}]""")]
    [InlineData("levels_data", """[{"Level":99999999999999999999999999}]""")]
    [InlineData("characters_data", """[{"CharacterID":null},null]""")]
    [InlineData("islands_data", """{"IslandScene":"x"}""")]
    public void ATableThatMakesNoSenseLeavesTheOthersAlone(string table, string text)
    {
        const string Rows = """[{"Key":"playerStackMaxHeight","Value":"17"}]""";
        StartWith(new JObject { ["game_settings"] = new JObject { [table] = text, ["game_data"] = Rows } }.ToString());
        // The 17 comes from game_data, so that table was applied although the one beside it could
        // not be used.
        Assert.Equal(17, Config.playerStackMaxHeight);
    }

    [Fact]
    public void LanguageAndPremiumStayAndMissingWordsAreInEnglish()
    {
        var pelorin = _game.Get<IPelorin>();
        Assert.Equal(("English", false), (pelorin.Language, pelorin.IsPremium));
        (pelorin.Language, pelorin.IsPremium) = ("German", true);
        _game.Restart();
        pelorin = _game.Get<IPelorin>();
        Assert.Equal(("German", true), (pelorin.Language, pelorin.IsPremium));
        // With German chosen, "hour" still gives "h". An unknown key comes back unchanged, so only
        // HasLocalizedMessage tells whether a text exists.
        Assert.Equal(("h", "no_such_key"), (pelorin.GetLocalizedString("hour"), pelorin.GetLocalizedString("no_such_key")));
        Assert.Equal((true, false), (pelorin.HasLocalizedMessage("hour"), pelorin.HasLocalizedMessage("no_such_key")));
    }

    private GameConfig Config => _game.Get<GameConfig>();

    private void StartWith(string text)
    {
        // The file name depends on the version, so it is built from the fixture's version to match
        // what the game looks for.
        _game.Files.Files[Pelorin.FileNameFor(new PlatformFacts(_game.Version))] = Encoding.UTF8.GetBytes(text);
        _game.Restart();
        _game.Arrive();
    }
}
