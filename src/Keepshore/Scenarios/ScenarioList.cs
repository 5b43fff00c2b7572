/*
 * Maps a name from the command line to a factory for a scenario and plays that scenario from start
 * to end. Play searches the groups for the name, picks the data folder, builds the scenario, runs
 * its script and then checks the log. Building a scenario already opens its session, so the folder
 * has to be settled before the factory is called. A ScriptException from any of these steps
 * becomes a message and the result false, while other exceptions pass through to the caller. A
 * temporary folder lives only as long as the call.
 */
using Keepshore.Engine.Scripts;
using Keepshore.Scenarios.Battle;
using Keepshore.Scenarios.Monetization;
using Keepshore.Scenarios.Progression;
using Keepshore.Scenarios.Shell;
using Keepshore.Scenarios.Tours;
using Keepshore.Scenarios.Town;
using Keepshore.Scenarios.Ui;

namespace Keepshore.Scenarios;

/// <summary>The scenarios by their names on the command line.</summary>
internal static class ScenarioList
{
    /// <summary>
    /// The group names serve only the printed list; a lookup goes through the groups in this order,
    /// so a name held by two groups would give the scenario of the earlier one. The values are
    /// factories because a constructor opens a session, which must happen for the chosen scenario
    /// alone.
    /// </summary>
    private static readonly (string Folder, Dictionary<string, Func<Options, Scenario>> Makers)[] Groups =
    [
        ("Tours", new()
        {
            ["road"] = static options => new RoadScenario(options),
            ["walk"] = static options => new WalkScenario(options),
        }),
        ("Town", new()
        {
            ["growth"] = static options => new GrowthScenario(options),
            ["machines"] = static options => new MachinesScenario(options),
            ["market"] = static options => new MarketScenario(options),
            ["openings"] = static options => new OpeningsScenario(options),
            ["piles"] = static options => new PilesScenario(options),
            ["signs"] = static options => new SignsScenario(options),
            ["trade"] = static options => new TradeScenario(options),
            ["view"] = static options => new ViewScenario(options),
            ["work"] = static options => new WorkScenario(options),
            ["workers"] = static options => new WorkersScenario(options),
        }),
        ("Battle", new()
        {
            ["army"] = static options => new ArmyScenario(options),
            ["battle"] = static options => new BattleScenario(options),
            ["islands"] = static options => new IslandsScenario(options),
            ["map"] = static options => new MapScenario(options),
            ["siege"] = static options => new SiegeScenario(options),
            ["skirmish"] = static options => new SkirmishScenario(options),
        }),
        ("Progression", new()
        {
            ["days"] = static options => new DaysScenario(options),
            ["gear"] = static options => new GearScenario(options),
            ["missions"] = static options => new MissionsScenario(options),
        }),
        ("Monetization", new()
        {
            ["shop"] = static options => new ShopScenario(options),
            ["surprises"] = static options => new SurprisesScenario(options),
        }),
        ("Ui", new()
        {
            ["effects"] = static options => new EffectsScenario(options),
            ["kit"] = static options => new KitScenario(options),
            ["sheets"] = static options => new SheetsScenario(options),
            ["windows"] = static options => new WindowsScenario(options),
        }),
        ("Shell", new()
        {
            ["arrive"] = static options => new ArriveScenario(options),
            ["debug"] = static options => new DebugScenario(options),
            ["journeys"] = static options => new JourneysScenario(options),
            ["move"] = static options => new MoveScenario(options),
            ["saves"] = static options => new SavesScenario(options),
        }),
    ];

    /// <summary>Plays a scenario. Returns false after a message if it doesn't exist or failed. "help" lists all names.</summary>
    public static bool Play(string name, Options options)
    {
        // GetValueOrDefault gives null for a group without the name, so the first factory that
        // isn't null is the match. For "siege" the first two groups give null and the third gives
        // the factory.
        if (Groups.Select(group => group.Makers.GetValueOrDefault(name)).FirstOrDefault(static make => make is not null) is not { } make)
        {
            foreach (var (folder, makers) in Groups)
                Console.WriteLine($"{folder}: {string.Join(", ", makers.Keys)}");
            // "help" is no key either, so it takes the same way as a misspelt name; only the
            // result differs, true for "help" and false for the other.
            return name == "help";
        }
        // A script spends and sells everything, so by default it gets a folder of its own instead of the player's.
        string? ownFolder = options.Data is null ? Directory.CreateTempSubdirectory("Keepshore-").FullName : null;
        try
        {
            // The copy of the options carries the folder, so a scenario that restarts opens the
            // same one again. The using disposes the session on leaving the try block, also after
            // a throw, and thus before the finally below deletes the folder.
            using var scenario = make(options with { Data = ownFolder ?? options.Data });
            scenario.Play();
            scenario.CheckLog();
            return true;
        }
        catch (ScriptException e)
        {
            Console.Error.WriteLine($"{name}: {e.Message}");
            return false;
        }
        finally
        {
            // Null means that the caller named a folder, which has to outlive the run. A folder
            // made here goes with all its content, whether the script passed or failed.
            if (ownFolder is not null)
                Directory.Delete(ownFolder, recursive: true);
        }
    }
}
