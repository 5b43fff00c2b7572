/*
 * Maps the names of scenarios to functions that make them, grouped by folder. Groups is the single
 * table behind both public members: Names turns it into one line of text for each folder, and Make
 * searches it for one name. No scenario is constructed while the table is built or listed; that
 * happens when Make invokes the function it has found, so each call gives a fresh object. The
 * lookup is case-sensitive, because the dictionaries use the default comparison of strings.
 */
using Keepshore.Playtest.Scenarios.Battle;
using Keepshore.Playtest.Scenarios.Monetization;
using Keepshore.Playtest.Scenarios.Progression;
using Keepshore.Playtest.Scenarios.Shell;
using Keepshore.Playtest.Scenarios.Tours;
using Keepshore.Playtest.Scenarios.Town;
using Keepshore.Playtest.Scenarios.Ui;

namespace Keepshore.Playtest.Scenarios;

/// <summary>The scenarios by their names on the command line.</summary>
public static class ScenarioList
{
    /// <summary>
    /// A name must be unique over all groups, not just within its own. Make asks the groups in this
    /// order and takes the first match, so a second "map" in a later group could be listed but not
    /// made. Within one group a repeated key replaces the earlier entry without an error. For
    /// example, "gear" gives null for Tours, Town and Battle, then finds its maker in Progression,
    /// and the later groups are not searched.
    /// </summary>
    private static readonly (string Folder, Dictionary<string, Func<Scenario>> Makers)[] Groups =
    [
        ("Tours", new()
        {
            ["road"] = static () => new RoadScenario(),
            ["walk"] = static () => new WalkScenario(),
        }),
        ("Town", new()
        {
            ["growth"] = static () => new GrowthScenario(),
            ["machines"] = static () => new MachinesScenario(),
            ["market"] = static () => new MarketScenario(),
            ["openings"] = static () => new OpeningsScenario(),
            ["piles"] = static () => new PilesScenario(),
            ["signs"] = static () => new SignsScenario(),
            ["trade"] = static () => new TradeScenario(),
            ["view"] = static () => new ViewScenario(),
            ["work"] = static () => new WorkScenario(),
            ["workers"] = static () => new WorkersScenario(),
        }),
        ("Battle", new()
        {
            ["army"] = static () => new ArmyScenario(),
            ["battle"] = static () => new BattleScenario(),
            ["islands"] = static () => new IslandsScenario(),
            ["map"] = static () => new MapScenario(),
            ["siege"] = static () => new SiegeScenario(),
            ["skirmish"] = static () => new SkirmishScenario(),
        }),
        ("Progression", new()
        {
            ["days"] = static () => new DaysScenario(),
            ["gear"] = static () => new GearScenario(),
            ["missions"] = static () => new MissionsScenario(),
        }),
        ("Monetization", new()
        {
            ["shop"] = static () => new ShopScenario(),
            ["surprises"] = static () => new SurprisesScenario(),
        }),
        ("Ui", new()
        {
            ["effects"] = static () => new EffectsScenario(),
            ["kit"] = static () => new KitScenario(),
            ["sheets"] = static () => new SheetsScenario(),
            ["windows"] = static () => new WindowsScenario(),
        }),
        ("Shell", new()
        {
            ["arrive"] = static () => new ArriveScenario(),
            ["debug"] = static () => new DebugScenario(),
            ["journeys"] = static () => new JourneysScenario(),
            ["move"] = static () => new MoveScenario(),
            ["saves"] = static () => new SavesScenario(),
            ["stages"] = static () => new StagesScenario(),
        }),
    ];

    /// <summary>The names of all scenarios, one line for each folder.</summary>
    public static IEnumerable<string> Names => Groups.Select(static group => $"{group.Folder}: {string.Join(", ", group.Makers.Keys)}");

    /// <summary>Returns a new scenario, or null if there is none with this name.</summary>
    public static Scenario? Make(string name)
        => Groups.Select(group => group.Makers.GetValueOrDefault(name)).FirstOrDefault(static make => make is not null)?.Invoke();
}
