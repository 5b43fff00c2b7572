/*
 * Maps the key of a game event to the calls that the publisher gets for it. AnalyticsController
 * asks Find for the calls, then runs Of on each, which reads the arguments from the SentEvent and
 * formats the log line. Find searches Always first, and only for a key that is absent there the
 * table for play with or without missions. Rows hold reader functions instead of values, so a
 * missing or wrongly typed parameter shows only when an event is sent. Arguments and calls go out
 * in the order in which a row lists them.
 */
using System.Globalization;
using Keepshore.Game.Services.Remote;
using Newtonsoft.Json.Linq;
using Argument = System.Func<Keepshore.Game.Services.Analytics.SentEvent, object?>;

namespace Keepshore.Game.Services.Analytics;

/// <summary>
/// The events that reach the publisher, and their parameters. The publisher counts levels: with missions, each mission is one. Without them, each new
/// building, each upgrade and each journey is one, and their number is the virtual level. Four names begin with a space, on which existing evaluations rely.
/// </summary>
internal static class TrackedEvents
{
    private const string Tutorial = "DefaultTutorial";
    private const string StepStarted = "step started";
    /// <summary>
    /// The placeholders are positions in a call's argument list, so a call that logs with this
    /// format needs at least three arguments, and four with the extra.
    /// </summary>
    private const string LevelTrace = " tag = {0}; level = {1}; score = {2}";
    private const string LevelTraceWithExtra = LevelTrace + "; extra = {3} ";

    /// <summary>
    /// Static fields are initialized from top to bottom. These readers must stay above the tables,
    /// which would otherwise store null in place of a reader.
    /// </summary>
    private static readonly Argument Key = static sent => sent.Key;
    private static readonly Argument IslandNumber = static sent => sent.IslandNumber;
    private static readonly Argument Empty = Constant("");
    private static readonly Argument Zero = Constant(0);
    private static readonly Argument VirtualLevel = Int("level_player_virtual");
    /// <summary>
    /// The event carries the number of the level that begins, so the one that has just ended is one
    /// lower: 8 in the event means that level 7 ended.
    /// </summary>
    private static readonly Argument PreviousVirtualLevel = static sent => sent.Int("level_player_virtual") - 1;
    private static readonly Argument Offer = static sent => sent.Json(["offer_name", "product_id"]);
    private static readonly Argument OfferAndSource = static sent => sent.Json(["offer_name", "product_id", "source"]);
    /// <summary>
    /// Turns the number back into its name, so that a reason of 2 appears in the JSON as
    /// "purchased".
    /// </summary>
    private static readonly Argument OfferAndReason = static sent
        => sent.Json(["offer_name", "product_id"], new JProperty("reason", ((AnalyticEvents.Offers.EUnavailableReason)sent.Int("reason")).ToString()));
    /// <summary>
    /// A level_num of 4 gives "Level4_Finished", which is sent as the name of a tutorial step.
    /// </summary>
    private static readonly Argument FinishedLevel = static sent => $"Level{sent.Int("level_num")}_Finished";

    /// <summary>
    /// Starts the level whose number the event carries, with the island number as the score.
    /// </summary>
    private static readonly TrackedCall NextVirtualLevel = Started(Empty, VirtualLevel, IslandNumber, Constant(StepStarted));

    /// <summary>
    /// Applies with and without missions. A key listed here hides the same key in the other two
    /// tables, because Find stops at the first match. The names of one row share its calls, and Key
    /// tells the publisher which of them occurred.
    /// </summary>
    private static readonly Dictionary<string, TrackedCall[]> Always = Table(
        // The game never sends "app_loaded" and "offers". "bb_detected" reports a freeze.
        (["shop_ui_open", "daily_reward_ui_open", "daily_missions_ui_open", "equip_ui_open", "chest_free_claim", "coins_free_claim", "bb_detected"],
            [Event("{0}", Key)]),
        (["app_loaded"], [Event(null, Key)]),
        (["application_loaded"], [new("trackApplicationLoaded", null)]),
        (["ad_interstitial_shown", "ad_rewarded_start", "ad_rewarded_shown"], [Event("{0}; placement = {1}", Key, Text("placement"))]),
        (["equip_received", "equip_wear", "equip_merge", "equip_item_disassemble"], [Event("{0}; itemId = {1}", Key, Text("item_id"))]),
        (["skin_unlocked"], [Event("{0}; skinId = {1}", Key, Text("skin_id"))]),
        ([" daily_missions_claim"], [Event("{0}; missionType = {1}", Key, Text("mission_type"))]),
        (["squad_defeated"], [Event(null, Key, Text("squad_name"))]),
        (["castle_improved"], [Event(null, Key, Text("building_name"))]),
        (["resource_movement"], [Event("{0} param = {1}", Key, static sent => sent.Json())]),
        ([" daily_reward_claim", " daily_reward_chest_claim"], [Event("{0}; day = {1}", Key, Int("day"))]),
        ([" daily_missions_chest_claim"], [Event("{0}; points = {1}", Key, Int("points"))]),
        (["equip_item_upgrade"], [Event("{0}; itemId = {1}; rank = {2}", Key, Text("item_id"), Text("rank"))]),
        (["upgrade_purchased"], [Event("{0}; sequenceID = {1}; level = {2}", Key, Text("sequence_id"), Text("level"))]),
        (["offers"], [Event(null, Key, static sent => sent.Names(), Empty)]),
        (["LevelStarted"], [Event("{0}; levelNum = {1}; levelName = {2}", Key, Int("level_num"), Text("level_name"), Empty)]),
        (["LevelComplete"], [Event("{0}; levelNum = {1}; levelName = {2};", Key, Int("level_num"), Text("level_name"), Empty)]),
        (["LevelFailed"], [Event("{0}; levelNum = {1}; levelName = {2}; cause = {3}", Key, Int("level_num"), Text("level_name"), Text("cause"))]),
        (["custom_ctr"], [Event("{0} count = {1}; place = {2}; actionType = {3}", Key, Int("count"), Text("place"), Text("action_type"))]),
        (["map_buttons_pressed"], [Event(null, Key, Int("island_index"), AnyText("island_name"), AnyText("button_name"))]),
        (["offer_available"], [Event(null, Key, Zero, Offer, Empty)]),
        (["offer_shown", "offer_closed"], [Event(null, Key, Zero, OfferAndSource, Empty)]),
        (["offer_unavailable"], [Event(null, Key, Int("reason"), OfferAndReason, Empty)]),
        (["offer_purchase_attempt", "offer_purchase_success", "offer_purchase_fail"],
            [Event(null, Key, Zero, Int("time_remainder_m"), OfferAndSource, Empty)]),
        (["iap_attempt"], [new("trackTagEvent", null, Key, Text("product_id"), Int("open_type"), Zero, Text("source"), Empty)]),
        (["iap_result"], [new("trackTagEvent", null, Key, Text("product_id"), Int("open_type"), Int("result"), Text("source"), Empty)]),
        (["rewarded_offer"], [new("trackRewardedOffer", null, Text("place"), Empty)]),
        (["tutorial_step"], TutorialStep(Text("step_name"))),
        (["level_complete"], TutorialStep(FinishedLevel)));

    /// <summary>
    /// Consulted only while missions are enabled. The key fail_advanced is also in the table below,
    /// with other calls, so a change to one doesn't affect the other. Here it logs without the
    /// extra, since it has only three arguments.
    /// </summary>
    private static readonly Dictionary<string, TrackedCall[]> WithMissions = Table(
        (["mission_started"], [Started(Text("mission_type"), Int("mission_number"), Int("level_num"), Empty)]),
        // Despite its name, this event reports the end of a mission, whatever its result.
        (["mission_Failed"], [Completed(Text("mission_type"), Int("mission_number"), Int("level_num"), Text("mission_params"))]),
        (["mission_skipped"],
            [new("trackEvent", Cyan("trackEvent {0} tag = {1}; level = {2}; score = {3} "), Key, Text("mission_type"))
            {
                // These fill {2} and {3} of the log line, after the two arguments that are sent.
                // The publisher doesn't get them, yet the event still fails if one is missing.
                LoggedOnly = [Int("mission_number"), Int("level_num")],
            }]),
        (["mission_replaced"],
            [new("trackEvent", Cyan("trackEvent {0}; originalMissionParams = {2}; mockMissionParams = {3}"),
                Key, Zero, Text("mission_type"), Text("mission_type_second"))]),
        (["fail_advanced"], [new("trackLevelFailed", Cyan("trackLevelFailed" + LevelTrace), Text("mission_type"), Int("mission_number"), Int("level_num"))]));

    /// <summary>
    /// Here a level that ends is followed at once by the start of the next. With a
    /// level_player_virtual of 8, fail_advanced sends failed for 7, completed for 7 and started for
    /// 8, in this order.
    /// </summary>
    private static readonly Dictionary<string, TrackedCall[]> WithoutMissions = Table(
        (["fail_advanced"],
            [Failed(Constant("IslandFailed"), PreviousVirtualLevel, IslandNumber, Text("extra")),
                Completed(Constant("IslandFailed"), PreviousVirtualLevel, IslandNumber, Text("extra")), NextVirtualLevel]),
        (["level_complete_advance"], [Completed(AnyText("tag"), PreviousVirtualLevel, IslandNumber, Text("extra")), NextVirtualLevel]),
        (["level_start_advance"], [NextVirtualLevel]));

    /// <summary>Returns the calls of an event; empty for events that the publisher doesn't receive.</summary>
    public static IReadOnlyList<TrackedCall> Find(string key, bool hasMissions)
        => Always.GetValueOrDefault(key) ?? (hasMissions ? WithMissions : WithoutMissions).GetValueOrDefault(key) ?? [];

    /// <summary>
    /// Gives each name of a row its own entry. A name that occurs twice in one table makes
    /// ToDictionary throw, which fails the initialization of the whole class and not just that
    /// event.
    /// </summary>
    private static Dictionary<string, TrackedCall[]> Table(params (string[] Names, TrackedCall[] Calls)[] rows)
        => rows.SelectMany(static row => row.Names.Select(name => (name, row.Calls))).ToDictionary();

    /// <summary>
    /// The placeholders in the trace survive this interpolation and are filled later, in
    /// TrackedCall.Of. Arguments without a placeholder, such as a trailing Empty, are sent but not
    /// logged; a placeholder without an argument makes the formatting throw.
    /// </summary>
    private static TrackedCall Event(string? trace, params Argument[] arguments)
        => new("trackEvent", trace is null ? null : $"[{nameof(AnalyticsController)}] <color=yellow>trackEvent {trace}</color>", arguments);

    /// <summary>
    /// Reports a step twice, as a tutorial step and as a plain event, both with the same tutorial
    /// name and step.
    /// </summary>
    private static TrackedCall[] TutorialStep(Argument step)
        => [new("trackTutorialStep", null, Constant(Tutorial), step), Event(null, Constant(Tutorial), step)];

    private static TrackedCall Started(params Argument[] arguments) => LevelCall("trackLevelStarted", arguments);

    private static TrackedCall Completed(params Argument[] arguments) => LevelCall("trackLevelCompleted", arguments);

    private static TrackedCall Failed(params Argument[] arguments) => LevelCall("trackLevelFailed", arguments);

    /// <summary>
    /// Needs four arguments, for tag, level, score and extra, because the log format refers to {3}.
    /// </summary>
    private static TrackedCall LevelCall(string operation, Argument[] arguments) => new(operation, Cyan(operation + LevelTraceWithExtra), arguments);

    private static string Cyan(string trace) => $"[{nameof(AnalyticsController)}] <color=cyan>{trace}</color>";

    /// <summary>
    /// Ignores the event, so it can't fail on a missing parameter.
    /// </summary>
    private static Argument Constant(object value) => _ => value;

    /// <summary>
    /// Throws if the value isn't a string; AnyText accepts other types and converts them.
    /// </summary>
    private static Argument Text(string name) => sent => sent.Text(name);

    /// <summary>
    /// Accepts only a boxed int: a long or a numeric string throws, even if its value would fit.
    /// </summary>
    private static Argument Int(string name) => sent => sent.Int(name);

    private static Argument AnyText(string name) => sent => sent.AnyText(name);
}

/// <summary>A call to the publisher that results from an event.</summary>
/// <param name="Trace">Format of the log line, for the arguments followed by the values that are only logged; null without a log line.</param>
internal sealed record TrackedCall(string Operation, string? Trace, params Func<SentEvent, object?>[] Arguments)
{
    public Func<SentEvent, object?>[] LoggedOnly { get; init; } = [];

    /// <summary>
    /// Reads the values before it builds anything, so a reader that throws leaves no partial call.
    /// Those that are only logged are read even when there is no log line.
    /// </summary>
    public (PelorinCall Call, string? Line) Of(SentEvent sent)
    {
        object?[] arguments = Array.ConvertAll(Arguments, read => read(sent));
        object?[] loggedOnly = Array.ConvertAll(LoggedOnly, read => read(sent));
        // The invariant culture keeps the log line the same whatever the player's regional
        // settings. Logged values follow the arguments, so their placeholders start at the number
        // of arguments.
        return (new PelorinCall(Operation, arguments),
            Trace is null ? null : string.Format(CultureInfo.InvariantCulture, Trace, [.. arguments, .. loggedOnly]));
    }
}

/// <summary>What completed a virtual level, which <see cref="TrackedEvents"/> explains. Sent as a name.</summary>
public enum ELevelCompleteAdvanceType { Build = 0, Upgrade = 1, IslandComplete = 2 }
