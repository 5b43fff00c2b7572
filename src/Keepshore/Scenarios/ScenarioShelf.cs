/*
 * Finds a scenario by its name in one flat table and plays it in the folder that the given options
 * lead to. Play builds the scenario, which opens its session, then runs the script, checks the log
 * and disposes the session on the way out. A ScriptException on this path is printed to the error
 * stream and turned into false; other exceptions reach the caller. The options are handed on
 * unchanged, so what a script spends or builds is done to the game in that folder.
 */
using Keepshore.Engine.Scripts;

namespace Keepshore.Scenarios;

/// <summary>The scenarios by the names they have on the command line.</summary>
internal static class ScenarioShelf
{
    /// <summary>
    /// The factories delay construction until a name is chosen, because a constructor already opens
    /// the session. A key written twice would not fail here: the later entry would silently replace
    /// the earlier one.
    /// </summary>
    private static readonly Dictionary<string, Func<Options, Scenario>> Makers = new()
    {
        ["army"] = static options => new ArmyScenario(options),
        ["arrive"] = static options => new ArriveScenario(options),
        ["battle"] = static options => new BattleScenario(options),
        ["days"] = static options => new DaysScenario(options),
        ["debug"] = static options => new DebugScenario(options),
        ["effects"] = static options => new EffectsScenario(options),
        ["islands"] = static options => new IslandsScenario(options),
        ["gear"] = static options => new GearScenario(options),
        ["journeys"] = static options => new JourneysScenario(options),
        ["kit"] = static options => new KitScenario(options),
        ["machines"] = static options => new MachinesScenario(options),
        ["map"] = static options => new MapScenario(options),
        ["market"] = static options => new MarketScenario(options),
        ["missions"] = static options => new MissionsScenario(options),
        ["piles"] = static options => new PilesScenario(options),
        ["openings"] = static options => new OpeningsScenario(options),
        ["shop"] = static options => new ShopScenario(options),
        ["siege"] = static options => new SiegeScenario(options),
        ["skirmish"] = static options => new SkirmishScenario(options),
        ["start"] = static options => new StartScenario(options),
        ["surprises"] = static options => new SurprisesScenario(options),
        ["town"] = static options => new TownScenario(options),
        ["trade"] = static options => new TradeScenario(options),
        ["travel"] = static options => new TravelScenario(options),
        ["walk"] = static options => new WalkScenario(options),
        ["windows"] = static options => new WindowsScenario(options),
        ["workers"] = static options => new WorkersScenario(options),
        ["work"] = static options => new WorkScenario(options),
    };

    /// <summary>False when there is no such scenario or it did not reach its end; then it has said why. "help" names them all.</summary>
    public static bool Play(string name, Options options)
    {
        // "help" is not in the table, so it comes in here like an unknown name and gets the same
        // list, but counts as a success.
        if (!Makers.TryGetValue(name, out var make))
        {
            Console.WriteLine($"The scenarios are: {string.Join(", ", Makers.Keys)}");
            return name == "help";
        }
        try
        {
            // The session is closed when this block is left, so after a failure it is already
            // disposed when the message below is printed.
            using var scenario = make(options);
            scenario.Play();
            // Exceptions that were only logged don't stop the script, so without this call such a
            // run would count as passed.
            scenario.CheckLog();
            return true;
        }
        catch (ScriptException e)
        {
            Console.Error.WriteLine($"{name}: {e.Message}");
            return false;
        }
    }
}
