/*
 * Fires analytics signals in a running game and compares them with the calls that the publisher's
 * services write to an events file. Send puts a signal in, WaitForPublisher lets the services
 * start, and Sent reads the file back as text. Events fired before the start are held back and
 * written afterwards in their order, so a test has to wait before it compares. The game also makes
 * calls of its own, which SentByTest filters out by name and EventsBecomeCalls skips by counting.
 */
using System.Text;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Services.Analytics;
using Keepshore.Game.Services.Remote;
using Newtonsoft.Json.Linq;
using Xunit;

namespace Keepshore.Game.Tests.Services;

public sealed class AnalyticsTests : IDisposable
{
    /// <summary>
    /// xUnit creates the class anew for each test and each row of a theory, so a changed setting or
    /// a written file doesn't reach the next one.
    /// </summary>
    private readonly GameFixture _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void EarlyEventsAreSentLaterInOrder()
    {
        Send("shop_ui_open");
        Send("skin_unlocked", ("skin_id", "Baker"));
        // The publisher doesn't receive this event, so no call follows from it.
        Send("game_start", ("count", 3));
        AnalyticEvents.Iap.Attempt("coins_1", AnalyticEvents.Iap.EOpenType.Self, AnalyticEvents.Iap.EPurchaseSource.shop);
        Assert.Empty(Sent());

        WaitForPublisher();
        // Fired once the services are ready, so it must come after the events held back until
        // then.
        Send("equip_ui_open");
        Assert.Equal(
            ["trackEvent(shop_ui_open)", "trackEvent(skin_unlocked,Baker)", "trackTagEvent(iap_attempt,coins_1,1,0,shop,)", "trackEvent(equip_ui_open)"],
            SentByTest());
    }

    [Fact]
    public void AnInvalidEventIsLoggedAndOthersAreSent()
    {
        _game.ExpectsFaults = true;
        // The first event lacks the skin_id and the second has a text as its count. Each adds one
        // fault, and the valid event behind them still gets through.
        Send("skin_unlocked");
        Send("custom_ctr", ("count", "many"), ("place", "cart"), ("action_type", "show"));
        Send("shop_ui_open");
        WaitForPublisher();
        Assert.Equal(["trackEvent(shop_ui_open)"], SentByTest());
        Assert.Equal(2, _game.Faults.Count);
    }

    [Fact]
    public void NothingIsSentWhileAnalyticsAreOff()
    {
        // Switched off before the first event. One event is fired before the services start and
        // one after, so both the delayed and the direct way are covered.
        _game.Get<GameConfig>().usePelorin = false;
        Send("shop_ui_open");
        WaitForPublisher();
        Send("shop_ui_open");
        Assert.Empty(Sent());
    }

    [Fact]
    public void TheFirstMissionIsReportedWithTheNumberOfTheNextIsland()
    {
        // The game makes this call itself on arrival, so it is read with Sent. SentByTest would
        // drop it.
        _game.Arrive();
        WaitForPublisher();
        // The last arguments are the numbers of the mission and the island, and an empty text.
        Assert.EndsWith(",1,1,)", Sent().First(static call => call.StartsWith("trackLevelStarted", StringComparison.Ordinal)));
    }

    /// <summary>Some event names begin with a space. They differ from those without it.</summary>
    [Theory]
    [InlineData(true, " daily_reward_claim", "{day:2}", "trackEvent( daily_reward_claim,2)")]
    [InlineData(true, "daily_reward_claim", "{day:2}", "")]
    [InlineData(true, "application_loaded", "{}", "trackApplicationLoaded()")]
    [InlineData(true, "level_complete", "{level_num:3}",
        "trackTutorialStep(DefaultTutorial,Level3_Finished) trackEvent(DefaultTutorial,Level3_Finished)")]
    [InlineData(true, "offer_unavailable", "{offer_name:'a',product_id:'b',reason:2}",
        "trackEvent(offer_unavailable,2,{offer_name:a,product_id:b,reason:purchased},)")]
    [InlineData(true, "resource_movement", "{movement:'income',amount:5}", "trackEvent(resource_movement,{movement:income,amount:5})")]
    [InlineData(true, "fail_advanced", "{mission_type:'m',mission_number:4,level_num:1}", "trackLevelFailed(m,4,1)")]
    [InlineData(false, "fail_advanced", "{level_player_virtual:5,extra:'e'}",
        "trackLevelFailed(IslandFailed,4,1,e) trackLevelCompleted(IslandFailed,4,1,e) trackLevelStarted(,5,1,step started)")]
    [InlineData(true, "mission_skipped", "{mission_type:'m',mission_number:4,level_num:1}", "trackEvent(mission_skipped,m)")]
    [InlineData(false, "mission_skipped", "{mission_type:'m',mission_number:4,level_num:1}", "")]
    [InlineData(true, "level_start_advance", "{level_player_virtual:5}", "")]
    [InlineData(false, "level_start_advance", "{level_player_virtual:5}", "trackLevelStarted(,5,1,step started)")]
    public void EventsBecomeCalls(bool hasMissions, string name, string parameters, string calls)
    {
        // This setting changes the mapping. With missions, fail_advanced gives a single
        // trackLevelFailed. Without them, a level_player_virtual of 5 gives three calls: level 4
        // failed, level 4 completed and level 5 started.
        _game.Get<GameConfig>().missionsEnable = hasMissions;
        WaitForPublisher();
        // Calls already in the file are skipped, so only those that follow from the event are
        // compared. An empty expected text means that there are none.
        int before = Sent().Count();
        // Whole numbers are passed as int, since Json.NET would hold them as long, and all other
        // values as text.
        Send(name, [.. JObject.Parse(parameters).Properties()
            .Select(static each => (each.Name, each.Value.Type == JTokenType.Integer ? (object)(int)each.Value : (string)each.Value!))]);
        Assert.Equal(calls, string.Join(' ', Sent().Skip(before)));
    }

    private void WaitForPublisher() => _game.StepUntil(() => _game.Get<IPelorin>().IsInitialized, "the publisher's services");

    /// <summary>
    /// An event without parameters carries null and not an empty dictionary.
    /// </summary>
    private void Send(string name, params (string Key, object Value)[] parameters)
        => _game.Fire(new SignalAnalyticsCustomSend(name,
            parameters.Length == 0 ? null : parameters.ToDictionary(static each => each.Key, static each => each.Value)));

    /// <summary>Returns the calls for events of the test, without those of the running game.</summary>
    private IEnumerable<string> SentByTest()
        => Sent().Where(static call => !call.StartsWith("trackLevelStarted", StringComparison.Ordinal) && call != "trackApplicationLoaded()"
            && !call.Contains("DefaultTutorial"));

    /// <summary>Returns the calls in the publisher's file, as in "trackEvent(skin_unlocked,Baker)".</summary>
    private IEnumerable<string> Sent()
        => _game.Files.Files.TryGetValue(Pelorin.EventsFile, out byte[]? bytes)
            ? Encoding.UTF8.GetString(bytes).Split('\n', StringSplitOptions.RemoveEmptyEntries).Select(JObject.Parse).Select(Write)
            : [];

    /// <summary>
    /// An empty argument still gets its comma, which is why some expected calls end in ",)".
    /// </summary>
    private static string Write(JObject line) => $"{line["call"]}({string.Join(',', line["arguments"]!.Select(static each => Plain((string)each!)))})";

    /// <summary>
    /// A JSON argument loses its quotes, so the expected text can be written as
    /// {movement:income,amount:5}.
    /// </summary>
    private static string Plain(string text) => text.StartsWith('{') ? JObject.Parse(text).ToString(Newtonsoft.Json.Formatting.None).Replace("\"", "") : text;
}
