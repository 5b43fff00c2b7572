/*
 * Restarts the game with remote configuration and checks what reaches GameConfig, the quality
 * settings and the log. The remote input has two parts, a JSON text and a list of key/value
 * settings, which StartWith stores on the fixture before it restarts the game. It then collects
 * errors and warnings in _errors while the game loads. Tests read the outcome through Config,
 * which asks the services again on each access and so follows a restart. Distort supplies damaged
 * copies of the built-in tables for the broadest test.
 */
using System.Reflection;
using Keepshore.Engine.Logging;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Config.Sheets;
using Keepshore.Game.Platform;
using Keepshore.Game.Services.Remote;
using Keepshore.Game.Services.Scenes;
using Newtonsoft.Json.Linq;
using R3;
using Xunit;

namespace Keepshore.Game.Tests.Services;

public sealed class RemoteConfigTests : IDisposable
{
    private readonly GameFixture _game = new();
    /// <summary>
    /// Holds the texts of warnings too, as the subscription in StartWith accepts both kinds.
    /// </summary>
    private readonly List<string> _errors = [];

    public void Dispose() => _game.Dispose();

    [Fact]
    public void ADesignersFileAndSettingsConfigureTheGame()
    {
        // Values arrive as text and are converted to the type of the setting, so "17" becomes 17
        // and "no" becomes false.
        const string Rows = """
            [{"Key":"playerStackMaxHeight","Value":"17"},{"Key":"qualityShadowsEnabledAndroid","Value":"no"},{"Key":"qualityFPSMaxAndroid","Value":"30"},
             {"Key":"playerMaxLevel","Value":"8"}]
            """;
        // playerMaxLevel is given twice, as 8 in the table and as 9 in the settings. The expected
        // 9 shows that a setting wins over a table. The table is a real JSON array here, while
        // other tests pass it as a string that contains JSON.
        StartWith(new JObject { ["game_settings"] = new JObject { ["camera_preset"] = 1, ["game_data"] = JArray.Parse(Rows) } }.ToString(),
            ("playerMaxLevel", "9"), ("outlineFeatureEnabled", "no"));
        Assert.Equal((17, 1, 9), (Config.playerStackMaxHeight, Config.defaultCameraPreset, Config.playerMaxLevel));
        Assert.False(_game.Loop.Quality.HasOutlines);
        Assert.Equal((false, 30), (_game.Loop.Quality.HasShadows, _game.Loop.Quality.FrameRate));
        // Single demands exactly one report about missing tables. It lists their names at its end,
        // and GameData must not be among them because it was supplied. The space in " GameData"
        // keeps longer names that merely end this way from matching.
        string missing = Assert.Single(_errors, static error
            => error.StartsWith("GameSceneInstallers GetActualData error not set data from remote config. Path = ", StringComparison.Ordinal));
        Assert.EndsWith(", UpgradeSequenceData", missing);
        Assert.DoesNotContain(" GameData", missing);
        // One changed setting leaves the languages and the features as they are.
        Assert.True(Config.GetAvailableLanguages().Count > 1 && Config.FeatureUnlockData.ContainsKey("Shop"));
    }

    [Fact]
    public void RemoteTablesAreAppliedOncePerRun()
    {
        const string Rows = """[{"Key":"playerStackMaxHeight","Value":"17"}]""";
        StartWith(new JObject { ["game_settings"] = new JObject { ["game_data"] = Rows } }.ToString());
        (Config.playerStackMaxHeight, _game.Loop.Quality.HasShadows, _game.Loop.Quality.HasOutlines) = (3, false, false);
        // The values set by hand differ from the remote ones. If loading a level applied the
        // tables again, the height would return from 3 to 17.
        _game.Get<ISceneController>().LoadGameLevel();
        _game.Arrive();
        Assert.Equal((3, false, false), (Config.playerStackMaxHeight, _game.Loop.Quality.HasShadows, _game.Loop.Quality.HasOutlines));
    }

    [Fact]
    public void EachNameThatNothingKnowsIsNamed()
    {
        // Two names are near misses of known ones and get a suggestion, while daily_missions_data
        // gets its own explanation. some_param is sent as well but must not be reported as an
        // unknown member, since Equal below compares the complete filtered list in order.
        StartWith("""
            {"game_settings": {"camera_presett": 1, "some_param": 12345, "building_data": [], "daily_missions_data": [],
              "game_data": [{"Key": "playerMaxLevel", "Value": "9"}], "currencies_data": [{"CurrencyID": "Wodo", "BasePrice": 2}]}}
            """);
        string[] expected =
        [
            "[RemoteTables] game_settings has an unknown member camera_presett, which is ignored; did you mean camera_preset?",
            "[RemoteTables] game_settings has an unknown member building_data, which is ignored; did you mean buildings_data?",
            "[RemoteTables] game_settings has an unknown member daily_missions_data, which is ignored. The daily goals can't be replaced",
        ];
        Assert.Equal(expected, _errors.Where(error => error.Contains("unknown member")));
        // Rows are counted from 1 in messages, so the first and only row is row 1.
        Assert.Contains("currencies_data, row 1, column CurrencyID: there is no 'Wodo'; did you mean Wood?", _errors);
    }

    /// <summary>
    /// The cases go from text that isn't JSON, through JSON of the wrong shape, to a number that
    /// overflows a 64-bit integer. Each must leave the defaults in place and still let the game
    /// arrive.
    /// </summary>
    [Theory]
    [InlineData("no json")]
    [InlineData("[1]")]
    [InlineData("{}")]
    [InlineData("""{"game_settings":"text"}""")]
    [InlineData("""{"game_settings":{"camera_preset":99999999999999999999999999}}""")]
    public void ABrokenFileChangesNothing(string text)
    {
        // Read before StartWith restarts the game, so this is the built-in value and the test
        // needn't repeat it as a number.
        int before = Config.playerStackMaxHeight;
        StartWith(text);
        Assert.Equal((before, 2), (Config.playerStackMaxHeight, Config.defaultCameraPreset));
    }

    /// <summary>
    /// Each case breaks a table in another way: a null in a list, a null level, an overflowing
    /// number, a null id next to a null row, and an object where an array is expected.
    /// </summary>
    [Theory]
    [InlineData("buildings_data", """[{"Id":"Castle","PricesBuild":[null]}]""")]
    [InlineData("buildings_upgrade_data", """[{"Id":"CastleUpgradeData","ResourceLevels":{"2":null}}]""")]
    [InlineData("levels_data", """[{"Level":99999999999999999999999999}]""")]
    [InlineData("characters_data", """[{"CharacterID":null},null]""")]
    [InlineData("islands_data", """{"IslandScene":"x"}""")]
    public void AnInvalidTableDoesNotAffectOthers(string table, string text)
    {
        const string Rows = """[{"Key":"playerStackMaxHeight","Value":"17"}]""";
        // The broken table comes before game_data, so the 17 below proves that reading went on
        // after the failure.
        StartWith(new JObject { ["game_settings"] = new JObject { [table] = text, ["game_data"] = Rows } }.ToString());
        Assert.Equal(17, Config.playerStackMaxHeight);
        // One report per table is expected, even for characters_data, which has two faults.
        Assert.Single(_errors, error => error.Contains(table));
    }

    /// <summary>Each table is applied completely or not at all, and no number makes the game unplayable.</summary>
    [Theory]
    [InlineData("doubled")]
    [InlineData("empty")]
    [InlineData("blank")]
    [InlineData("0")]
    [InlineData("-1")]
    [InlineData("NaN")]
    public void TheGameStartsWithAnyRemoteTables(string fault)
    {
        var tables = new JObject();
        // Sheets are found by reflection: the GameConfig methods that return a container, plus the
        // config itself. A new sheet is therefore tested without a change here. Invoke passes no
        // arguments, so such a method must not have parameters.
        foreach (var table in typeof(GameConfig).GetMethods().Where(method => method.ReturnType.IsSubclassOf(typeof(DataContainerBase)))
            .Select(method => method.Invoke(Config, null)).Append(Config))
        {
            foreach (var rows in table!.GetType().GetFields())
            {
                // The attribute holds the name under which the table is sent. The built-in rows
                // serve as the template, so the damaged table keeps its real columns unless the
                // fault removes them.
                if (rows.GetCustomAttribute<RemoteKeyAttribute>() is { } remote)
                    tables[remote.Key] = Distort(JToken.FromObject(rows.GetValue(table)!), fault).ToString();
            }
        }
        // Simple settings get the name of the fault as their value. For "0" or "-1" this is a
        // number, while "doubled" or "blank" is text that can't be read as one.
        tables["game_data"] = new JArray(typeof(GameConfig).GetFields().Where(field => field.FieldType.IsPrimitive && !field.IsStatic)
            .Select(field => new JObject { ["Key"] = field.Name, ["Value"] = fault })).ToString();
        StartWith(new JObject { ["game_settings"] = tables }.ToString());
        _game.Wait(3);
        _game.Get<ISceneController>().LoadTravelLevel(0);
        // Being able to steer on an island is the proof that the game is playable. It takes a
        // complete start at home, a journey and a second level, all with the damaged tables.
        _game.StepUntil(() => _game.Get<ISceneController>().IsTravelLevel && _game.Loop.Input.HasStick, "play on an island");
    }

    [Fact]
    public void LanguageAndPremiumAreKeptAndMissingTextsAreEnglish()
    {
        var pelorin = _game.Get<IPelorin>();
        Assert.Equal(("English", false), (pelorin.Language, pelorin.IsPremium));
        (pelorin.Language, pelorin.IsPremium) = ("German", true);
        // Both values must survive the restart, so they are read from a newly fetched service.
        _game.Restart();
        pelorin = _game.Get<IPelorin>();
        Assert.Equal(("German", true), (pelorin.Language, pelorin.IsPremium));
        // There are no texts in this language.
        pelorin.Language = "Finnish";
        // A text missing in the chosen language is taken from English, which gives "h". A key that
        // English lacks too is returned as it is. HasLocalizedMessage follows the same rule and
        // counts the English text as present.
        Assert.Equal(("h", "no_such_key"), (pelorin.GetLocalizedString("hour"), pelorin.GetLocalizedString("no_such_key")));
        Assert.Equal((true, false), (pelorin.HasLocalizedMessage("hour"), pelorin.HasLocalizedMessage("no_such_key")));
    }

    /// <summary>
    /// Returns the rows damaged as fault says. Faults other than the three words handled first are
    /// written over the numbers, and these are changed in place, so the caller must pass a copy, as
    /// JToken.FromObject makes.
    /// </summary>
    private static JToken Distort(JToken rows, string fault)
    {
        // "empty" gives a list without rows and "blank" one with two rows that lack all columns. A
        // table that isn't a list becomes an object without members in both cases.
        if (fault is "empty" or "blank")
            return rows is JArray ? new JArray(Enumerable.Repeat(0, fault == "empty" ? 0 : 2).Select(_ => new JObject())) : new JObject();
        // Each row occurs twice, [a, b] becoming [a, b, a, b], so that ids repeat. An object has
        // no rows to repeat and stays as it is.
        if (fault == "doubled")
            return rows is JArray ? new JArray(rows.Concat(rows)) : rows;
        // Texts that read as numbers are replaced too, as many columns may hold numbers in quotes.
        // With "-1", the integer 12 becomes the integer -1, whereas 1.5 and "12" become the text
        // "-1". "NaN" is always written as text because int.Parse would throw on it.
        foreach (var number in ((JContainer)rows).Descendants().OfType<JValue>()
            .Where(value => value.Type is JTokenType.Integer or JTokenType.Float || float.TryParse(value.ToString(), out _)).ToList())
            number.Value = number.Type == JTokenType.Integer && fault != "NaN" ? int.Parse(fault) : fault;
        return rows;
    }

    private GameConfig Config => _game.Get<GameConfig>();

    /// <summary>
    /// The order matters. The experiment must be in place before the restart that reads it, the
    /// subscription must use the log of the new run, and it must exist before Arrive to catch what
    /// is logged during loading.
    /// </summary>
    private void StartWith(string? text, params IReadOnlyList<(string, string)> settings)
    {
        _game.Experiment = new Experiment { Remote = text, Settings = settings };
        _game.Restart();
        _game.Loop.Log.Entries.Where(static entry => entry.Kind is LogKind.Error or LogKind.Warning).Subscribe(entry => _errors.Add(entry.Text));
        _game.Arrive();
    }
}
